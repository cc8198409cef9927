namespace Noxel.Tests.Level.World;

/// <summary>An empty room with a player in it.</summary>
public abstract class PlaceFixture : LevelFixture
{
    /// <param name="house">Templates of the things in the room.</param>
    protected PlaceFixture(string house)
        : base($"""<object name="Floor" layer="12" tag="Ground"><BoxCollider center="0 -0.1 0" size="40 0.2 40"/></object>{house}""")
    {
        var player = LocationObject.LocationObjectBuilder.Create().SetPosition(new Position(0, 0, 0)).Build();
        Get<LocationObjectCreateService>().InitObject(Assets.Get<Template>("Embeded/World/Player/Prefab/pfPlayer")!, player);
    }

    protected static PlayerController Player => House.Player!;

    protected static bool IsHeld => Player.IsMovementLocked || Player.IsRotationLocked;

    /// <summary>The monster is about to hit the player.</summary>
    protected static void Strike() => House.Dispatch(new HitEvent(HitEvent.BEFORE_HIT));
}
