namespace Noxel.Location.Model;

/// <summary>A ladder or a hatch.</summary>
[Needs(typeof(SoundExtensionComponent))]
public sealed class StairsModel : StateModel
{
    /// <summary>The only state in which the player can climb.</summary>
    public ObjectState InteractionState { get; private set; }

    /// <summary>Where the player stands at the top.</summary>
    public Transform TopExitPoint { get; private set; } = null!;

    /// <summary>What the player looks at while he climbs.</summary>
    public Transform TopInteractPoint { get; private set; } = null!;

    /// <summary>Where the player stands at the foot.</summary>
    public Transform BottomEntryPoint { get; private set; } = null!;

    protected override void OnFieldsSet() => ObjectType = WorldObjectType.STAIRS;
}

/// <summary>Rotten floorboards that break under the player.</summary>
public sealed class RamshackleFloorModel : StateModel
{
    /// <summary>Where the player lands.</summary>
    public SceneObject DropTarget { get; private set; } = null!;
    public ObjectState BrokenState { get; private set; }
    public ObjectState FixedState { get; private set; }

    /// <summary>The thing that repairs the floor when it reaches <see cref="RepairingObjectState"/>.</summary>
    public string RepairingObjectId { get; private set; } = "";
    public ObjectState RepairingObjectState { get; private set; }

    protected override void OnFieldsSet() => ObjectType = WorldObjectType.RAMSHACKLE_FLOOR;
}
