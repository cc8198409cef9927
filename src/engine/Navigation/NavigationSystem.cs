namespace Engine;

/// <summary>Keeps the meshes and lets everything that stands on them take its turn.</summary>
internal sealed class NavigationSystem : HostSystem
{
    private readonly NavMesh?[] _meshes = new NavMesh?[NavKind.All.Count];
    private readonly List<NavSurface> _built = [];

    public NavigationSystem() => Current = this;

    public static NavigationSystem? Current { get; private set; }

    public List<NavSurface> Surfaces { get; } = [];
    public List<NavShape> Shapes { get; } = [];
    public List<NavLink> Links { get; } = [];
    public List<NavObstacle> Obstacles { get; } = [];
    public List<NavAgent> Agents { get; } = [];

    public NavMesh? MeshOf(NavKind kind) => _meshes[Index(kind)];

    public void Build(NavSurface surface)
    {
        if (!_built.Contains(surface)) _built.Add(surface);
        var kind = NavKind.Of(surface.Agent);
        var solids = new NavSolids();
        foreach (var one in _built)
            if (NavKind.Of(one.Agent) == kind && !NavSources.IsLeaving(one.Object)) NavSources.Add(one, Shapes, solids);
        foreach (var link in Links.ToArray()) link.Follow();
        var bridges = Links.Where(link => NavKind.Of(link.Agent) == kind && !NavSources.IsLeaving(link.Object)).Select(link => link.Bridge!);
        var mesh = new NavMesh(solids, kind, bridges);
        foreach (var obstacle in Obstacles)
            if (obstacle.Cut is { } cut && obstacle.Blocks(kind)) mesh.Add(cut);
        _meshes[Index(kind)] = mesh;
    }

    public void Forget(NavSurface surface)
    {
        if (!_built.Remove(surface)) return;
        var kind = NavKind.Of(surface.Agent);
        if (!_built.Exists(other => NavKind.Of(other.Agent) == kind)) _meshes[Index(kind)] = null;
    }

    public void Changed(NavObstacle obstacle, Action<NavMesh, NavCut> change)
    {
        foreach (var mesh in _meshes)
            if (mesh != null && obstacle.Blocks(mesh.Kind)) change(mesh, obstacle.Cut!);
    }

    public override void BeforeStep()
    {
        foreach (var obstacle in Obstacles) obstacle.Follow();
        foreach (var agent in Agents) agent.Hold();
    }

    public override void MoveAgents()
    {
        for (var i = 0; i < Links.Count; i++) Links[i].Follow();
        foreach (var obstacle in Obstacles) obstacle.Follow();
        foreach (var agent in Agents)
        {
            agent.Hold();
            if (Clock.Delta > 0 && !Physics.Held) agent.Walk(Clock.Delta);
        }
    }

    public override void End() => Current = null;

    private static int Index(NavKind kind)
    {
        for (var i = 0; i < NavKind.All.Count; i++)
            if (NavKind.All[i] == kind) return i;
        return 0;
    }
}
