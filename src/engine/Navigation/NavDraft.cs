namespace Engine;

/// <summary>A mesh that is still to be made. It holds all that stood in the level when it was begun, so any thread can make it.</summary>
internal sealed class NavDraft(NavKind kind, NavSolids solids, List<NavBridge> bridges)
{
    public NavKind Kind { get; } = kind;
    public NavMesh? Mesh { get; private set; }

    public void Make() => Mesh = new NavMesh(solids, Kind, bridges);
}
