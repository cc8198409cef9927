namespace Noxel.Location;

/// <summary>How the hand holds a tool and moves it. Positions are in metres to the right, up and forward.</summary>
[Needs(typeof(HandGlide))]
public sealed class HandPose : SceneComponent
{
    private const float TakeTime = 0.28f;
    private const float KickTime = 0.07f;

    /// <summary>Windows with a smaller ratio of width to height show the tool farther inwards.</summary>
    private const float Wide = 1.6f;
    private const float OfferTime = 0.35f;
    private static readonly Vector3 _pocket = new(0.04f, -0.34f, -0.06f), _back = new(0, 0.03f, -0.12f), _there = new(-0.06f, 0.05f, 0.09f);

    private Transform? _hand;
    private float _taken;
    private float _kick;
    private float _offered = OfferTime;

    /// <summary>Relative to the wrist.</summary>
    public Vector3 Position { get; private set; }

    /// <summary>Relative to the wrist, in degrees.</summary>
    public Vector3 Rotation { get; private set; }

    /// <summary>Big tools are held farther away, small ones nearer, so that all fill the same corner of the picture.</summary>
    public float Far { get; private set; } = 1;

    /// <summary>Set by animation clips: how far the wrist has moved.</summary>
    public Vector3 Reach { get; set; }

    /// <summary>Set by animation clips, in degrees. X tilts the tool's top away from the player, Y spins the tool, Z tilts its top to the left.</summary>
    public Vector3 Swing { get; set; }

    /// <summary>The sound of the tool when it touches the thing on which it is used. Empty if that thing has a sound of its own.</summary>
    public string Sound { get; private set; } = "";

    /// <summary>To be called when the tool has been put into the hand, which is then its parent.</summary>
    public void Hold()
    {
        Object.Get<HandGlide>()?.End();
        (_hand, _taken) = (Transform.Parent, 0);
        Follow();
    }

    /// <summary>Called by animation clips. The hand plays the sound, since the tool may be destroyed a moment later.</summary>
    public void OnTouch() => _hand?.Object.Get<SoundExtensionComponent>()?.PlaySound(Sound);

    /// <summary>The recoil of a shot.</summary>
    public void Kick() => _kick = 1;

    /// <summary>Holds the tool out and takes it back, to show that it can do nothing here.</summary>
    public void Offer() => _offered = 0;

    protected override void OnLateUpdate()
    {
        if (_hand is null) return;
        _offered += Clock.Delta;
        _taken += Clock.Delta;
        _kick *= MathF.Exp(-Clock.Delta / KickTime);
        if (Transform.Parent == _hand) Follow();
        else _hand = null;
    }

    private void Follow()
    {
        var below = MathF.Pow(1 - Math.Clamp(_taken / TakeTime, 0, 1), 3);
        var offer = MathF.Sin(MathF.PI * Math.Clamp(_offered / OfferTime, 0, 1));
        var wrist = _hand!.LocalPosition;
        // In a narrow window the tool would be cut off.
        var inwards = new Vector3(MathF.Min(0, (float)Display.Width / Display.Height - Wide) * 0.2f, 0, 0);
        var swing = Angles.FromEuler(Swing.X - 16 * _kick + 14 * offer, 0, 0) * Angles.FromEuler(0, 0, Swing.Z) * Angles.FromEuler(0, Swing.Y, 0);
        Transform.LocalPosition = (wrist + inwards + Reach + _pocket * below + _back * _kick + _there * offer) * Far - wrist + Vector3.Transform(Position, swing);
        Transform.LocalRotation = swing * Angles.FromEuler(Rotation);
    }
}
