namespace Noxel.Location.Model;

/// <summary>A ladder or a hatch.</summary>
[Needs(typeof(SoundExtensionComponent))]
public sealed class StairsModel : StateModel
{
    /// <summary>The only state in which one can climb.</summary>
    public ObjectState InteractionState { get; private set; }

    /// <summary>Where one stands at the top.</summary>
    public Transform TopExitPoint { get; private set; } = null!;

    /// <summary>What one looks at on the way.</summary>
    public Transform TopInteractPoint { get; private set; } = null!;

    /// <summary>Where one stands at the foot.</summary>
    public Transform BottomEntryPoint { get; private set; } = null!;

    protected override void OnFieldsSet() => ObjectType = WorldObjectType.STAIRS;
}

/// <summary>Rotten floorboards that give way.</summary>
public sealed class RamshackleFloorModel : StateModel
{
    /// <summary>Where one lands.</summary>
    public SceneObject DropTarget { get; private set; } = null!;
    public ObjectState BrokenState { get; private set; }
    public ObjectState FixedState { get; private set; }

    /// <summary>The thing that mends the floor by coming into that state.</summary>
    public string RepairingObjectId { get; private set; } = "";
    public ObjectState RepairingObjectState { get; private set; }

    protected override void OnFieldsSet() => ObjectType = WorldObjectType.RAMSHACKLE_FLOOR;
}
