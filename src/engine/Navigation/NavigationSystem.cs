namespace Engine;

/// <summary>Keeps the meshes, and moves agents, links and obstacles in each frame.</summary>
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

    /// <summary>Builds the meshes at once, each on a thread of its own.</summary>
    public void Build(IReadOnlyList<NavSurface> surfaces)
    {
        var drafts = Draft(surfaces);
        Parallel.ForEach(drafts, static draft => draft.Make());
        drafts.ForEach(Take);
    }

    public async Task BuildBeside(IReadOnlyList<NavSurface> surfaces)
    {
        var drafts = Draft(surfaces);
        var made = new TaskCompletionSource();
        PendingCalls.Add(Task.Run(() =>
        {
            try
            {
                Parallel.ForEach(drafts, static draft => draft.Make());
                MainQueue.Post(made.SetResult);
            }
            catch (Exception error)
            {
                MainQueue.Post(() => made.SetException(error));
            }
        }));
        await made.Task;
        drafts.ForEach(Take);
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

    /// <summary>Collects what stands in the level now, for each kind of walker that has one of the surfaces.</summary>
    private List<NavDraft> Draft(IReadOnlyList<NavSurface> surfaces)
    {
        foreach (var surface in surfaces)
            if (!_built.Contains(surface)) _built.Add(surface);
        foreach (var link in Links.ToArray()) link.Follow();
        return [.. surfaces.Select(surface => NavKind.Of(surface.Agent)).Distinct().Select(kind =>
        {
            var solids = new NavSolids();
            foreach (var one in SurfacesOf(kind)) NavSources.Add(one, Shapes, solids);
            return new NavDraft(kind, solids, BridgesOf(kind));
        })];
    }

    /// <summary>
    /// Puts a finished mesh into use. Links and obstacles may have come or gone while it was made, and even the whole level may
    /// be gone.
    /// </summary>
    private void Take(NavDraft draft)
    {
        if (!SurfacesOf(draft.Kind).Any()) return;
        var mesh = draft.Mesh!;
        mesh.Join(BridgesOf(draft.Kind));
        foreach (var obstacle in Obstacles)
            if (obstacle.Cut is { } cut && obstacle.Blocks(draft.Kind)) mesh.Add(cut);
        // Otherwise the first search for a path would have to do this.
        mesh.Refresh();
        _meshes[Index(draft.Kind)] = mesh;
    }

    private IEnumerable<NavSurface> SurfacesOf(NavKind kind) => _built.Where(surface => NavKind.Of(surface.Agent) == kind && !NavSources.IsLeaving(surface.Object));

    private List<NavBridge> BridgesOf(NavKind kind) =>
        [.. Links.Where(link => link.Kind == kind && !NavSources.IsLeaving(link.Object)).Select(link => link.Bridge!)];

    private static int Index(NavKind kind)
    {
        for (var i = 0; i < NavKind.All.Count; i++)
            if (NavKind.All[i] == kind) return i;
        return 0;
    }
}
