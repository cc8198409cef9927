namespace Noxel.Monster;

/// <summary>A place that the monster visits.</summary>
public sealed class WaypointModel : PrefabModel
{
    /// <summary>The hiding place or door that the monster tries there.</summary>
    public SceneObject? InteractObject { get; private set; }
    public bool InstallTrapEnabled { get; private set; }
    public Material? DefaultMaterial { get; private set; }
    public Material? BusyMaterial { get; private set; }
    public Material? CurrentMaterial { get; private set; }

    /// <summary>Percent of the monster's visits at which it sets a trap here.</summary>
    public int ProbabilityInstallTrap { get; private set; } = 20;

    protected override void OnFieldsSet() => ObjectType = WorldObjectType.WAYPOINT;
}

public enum OffMeshType
{
    FALL = 0,
    JUMP_OFF = 1,
}

/// <summary>An edge over which the player falls or jumps.</summary>
[Needs(typeof(SoundExtensionComponent))]
public sealed class OffMeshModel : PrefabModel
{
    public SceneObject Target { get; private set; } = null!;
    public OffMeshType OffMeshType { get; private set; }
    public string Sound { get; private set; } = "";

    /// <summary>The sound when the edge opens, such as that of breaking boards.</summary>
    public string OpenSound { get; private set; } = "";

    protected override void OnFieldsSet() => ObjectType = WorldObjectType.OFF_MESH;
}
