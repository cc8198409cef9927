namespace Engine;

/// <summary>A mesh that is being made, by any thread, of what stood in the level when it was begun.</summary>
internal sealed class NavDraft(NavKind kind, NavSolids solids, List<NavBridge> bridges)
{
    public NavKind Kind { get; } = kind;
    public NavMesh? Mesh { get; private set; }

    public void Make() => Mesh = new NavMesh(solids, Kind, bridges);
}
