namespace Engine;

/// <summary>Builds the navigation meshes, and finds paths and places on them.</summary>
public static class Nav
{
    public static IReadOnlyList<string> Agents => [.. NavKind.All.Select(kind => kind.Name)];

    /// <summary>All running surfaces, in the order in which they became active.</summary>
    public static IReadOnlyList<NavSurface> Surfaces => NavigationSystem.Current?.Surfaces ?? [];

    /// <summary>Builds the meshes of all running surfaces from the level as it stands now.</summary>
    public static void Build() => NavigationSystem.Current?.Build(Surfaces);

    /// <summary>Builds the meshes of all running surfaces on other threads, while the game goes on. Until they are done, agents walk on the old meshes.</summary>
    public static Task BuildBeside() => NavigationSystem.Current?.BuildBeside(Surfaces) ?? Task.CompletedTask;

    /// <summary>The bit of an area in a filter; -1 for an unknown name.</summary>
    public static int AreaNumber(string name) => NavAreas.Number(name);

    /// <summary>False when one of the ends has no mesh within 0.5 m sideways and 1 m in height, and lies on no link.</summary>
    public static bool Path(Vector3 from, Vector3 to, NavFilter filter, NavPath result)
    {
        result.Clear();
        return MeshFor(filter)?.Path(from, to, filter.Areas, result) ?? false;
    }

    public static bool Nearest(Vector3 p, float radius, NavFilter filter, out Vector3 point)
    {
        point = default;
        return MeshFor(filter)?.Nearest(p, radius, filter.Areas, out point) ?? false;
    }

    private static NavMesh? MeshFor(NavFilter filter)
    {
        if (NavigationSystem.Current is not { } system) return null;
        if (filter.Agent != null) return system.MeshOf(NavKind.Of(filter.Agent));
        // Where the widest kind of agent fits, all do.
        if (With(NavKind.Widest) is { } widest) return widest;
        for (var i = 0; i < NavKind.All.Count; i++)
            if (With(NavKind.All[i]) is { } mesh) return mesh;
        return null;

        NavMesh? With(NavKind kind) => system.MeshOf(kind) is { } known && (known.Areas & filter.Areas) != 0 ? known : null;
    }
}
