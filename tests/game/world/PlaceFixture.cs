using Noxel.Location;
using Noxel.Location.Event;
using Noxel.Player;

namespace Noxel.Tests.World;

/// <summary>A bare room with the player in its middle.</summary>
/// <param name="house">What else stands there.</param>
public abstract class PlaceFixture(string house) : LevelFixture($"""
    <object name="Floor" layer="12" tag="Ground"><BoxCollider center="0 -0.1 0" size="40 0.2 40"/></object>
    <use template="World/Player/Prefab/pfPlayer"/>
    {house}
    """)
{
    protected static PlayerController Player => House.Player!;

    protected static bool IsHeld => Player.IsMovementLocked || Player.IsRotationLocked;

    /// <summary>The monster raises its hand.</summary>
    protected static void Strike() => House.Dispatch(new HitEvent(HitEvent.BEFORE_HIT));
}
