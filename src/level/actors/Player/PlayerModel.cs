namespace Noxel.Player;

/// <summary>The player's body. What differs from level to level comes from the session.</summary>
public sealed class PlayerModel : PrefabModel
{
    /// <summary>Degrees for each unit of looking around.</summary>
    public float XSensitivity { get; private set; } = 0.2f;
    public float YSensitivity { get; private set; } = 0.1f;

    /// <summary>How far up and down the player can look, in degrees.</summary>
    public float MinXRotation { get; private set; } = -90;
    public float MaxXRotation { get; private set; } = 90;

    /// <summary>Whether the light that the player carries burns at first.</summary>
    public bool Lighting { get; private set; } = true;
    public float LightIntensity { get; private set; } = 0.6f;
    public float LightIntensityStep { get; private set; } = 0.01f;

    /// <summary>Metres after which the faint light around a walking player changes by one step. His feet sound less often.</summary>
    public float StepDistance { get; private set; }
    public HeadBobModel HeadBobModel { get; private set; } = new();
    public HandBobModel HandBobModel { get; private set; } = new();

    public float MoveSpeed { get; private set; }
    public float StrafeSpeed { get; private set; }
    public float CrouchMoveFactor { get; private set; }
    public float DefaultHeight { get; private set; }
    public float CrouchHeight { get; private set; }
    public float DefaultNoizeLevel { get; private set; }
    public float CrouchNoizeLevel { get; private set; }
    public float VisibilityDistance { get; private set; }

    public void Init(PlayerSessionModel player)
    {
        MoveSpeed = StrafeSpeed = player.Speed;
        CrouchMoveFactor = player.CrouchFactor;
        DefaultHeight = player.Height;
        CrouchHeight = player.CrouchHeight;
        DefaultNoizeLevel = player.Noize;
        CrouchNoizeLevel = player.CrouchNoize;
        VisibilityDistance = player.Vision;
    }

    protected override void OnFieldsSet() => ObjectType = WorldObjectType.PLAYER;
}

/// <summary>How the player's head sways while he walks.</summary>
public sealed class HeadBobModel
{
    public bool HeadBobNeeded { get; private set; } = true;
    public float VerticalHorizontalRatioHeadBob { get; private set; } = 5;
    public float HeadBobStepInterval { get; private set; } = 0.1f;
    public float HorizontalBobRange { get; private set; } = 0.1f;
    public float VerticalBobRange { get; private set; } = 0.1f;
    public Curve BobCurveAnimation { get; private set; } = BobCurve.Wave;
}

/// <summary>How the player's hand with the tool sways.</summary>
public sealed class HandBobModel
{
    public bool HandBobNeeded { get; private set; } = true;
    public float VerticalHorizontalHandBobRange { get; private set; } = 0.01f;
    public float HandBobStepInterval { get; private set; } = 0.03f;
    public float StandHandBobFactor { get; private set; } = 0.5f;
    public Curve HandBobCurveAnimation { get; private set; } = BobCurve.Wave;
}

internal static class BobCurve
{
    public static Curve Wave { get; } = new(new(0, 0), new(0.5f, 1), new(1, 0), new(1.5f, -1), new(2, 0));
}
