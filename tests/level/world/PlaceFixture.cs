namespace Noxel.Tests.Level.World;

/// <summary>A bare room that the player enters when it stands.</summary>
public abstract class PlaceFixture : LevelFixture
{
    /// <param name="house">What else is in the room.</param>
    protected PlaceFixture(string house)
        : base($"""<object name="Floor" layer="12" tag="Ground"><BoxCollider center="0 -0.1 0" size="40 0.2 40"/></object>{house}""")
    {
        var player = LocationObject.LocationObjectBuilder.Create().SetPosition(new Position(0, 0, 0)).Build();
        Get<LocationObjectCreateService>().InitObject(Assets.Get<Template>("Embeded/World/Player/Prefab/pfPlayer")!, player);
    }

    protected static PlayerController Player => House.Player!;

    protected static bool IsHeld => Player.IsMovementLocked || Player.IsRotationLocked;

    /// <summary>The monster raises its hand.</summary>
    protected static void Strike() => House.Dispatch(new HitEvent(HitEvent.BEFORE_HIT));
}
