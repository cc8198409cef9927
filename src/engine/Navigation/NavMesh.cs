namespace Engine;

/// <summary>The navigation mesh of one kind of walker: all floor that it can stand on, with links and obstacles.</summary>
internal sealed class NavMesh
{
    /// <summary>How far the end of a path or link may lie from the mesh, in metres.</summary>
    public const float Sideways = 0.5f;
    public const float Upwards = 1;

    // In square metres. Smaller pieces of floor are table tops and the like.
    private const float MinIsland = 3;

    private readonly NavHold _hold;
    private readonly NavFinder _finder;
    private readonly NavSearch _search;
    private readonly List<NavBridge> _bridges;
    private readonly List<NavCut> _cuts = [];
    private readonly List<NavCut> _near = [];
    private int _version;
    private bool _bridgesCame = true;

    public NavMesh(NavSolids solids, NavKind kind, IEnumerable<NavBridge>? bridges = null)
    {
        Field = NavFieldBuilder.Build(solids, kind);
        Field.WallDistance.CopyTo(Field.Distance, 0);
        _bridges = [.. bridges ?? []];
        _hold = new(Field);
        _finder = new(Field, _hold);
        NavIslands.Drop(Field, MinIsland, _bridges, _finder);
        Graph = new(Field);
        _search = new(Field, Graph, _bridges);
        foreach (var area in Field.Area) Areas |= 1 << area;
    }

    public NavField Field { get; }
    public NavGraph Graph { get; }
    public NavKind Kind => Field.Kind;
    public IReadOnlyList<NavBridge> Bridges => _bridges;

    /// <summary>The kinds of floor that occur, as bits.</summary>
    public int Areas { get; }

    /// <summary>Changes whenever paths may lead elsewhere.</summary>
    public int Version
    {
        get
        {
            Refresh();
            return _version;
        }
    }

    public void Add(NavCut cut)
    {
        _cuts.Add(cut);
        MeasureAround(cut);
    }

    public void Remove(NavCut cut)
    {
        if (_cuts.Remove(cut)) MeasureAround(cut);
    }

    /// <summary>Replaces all links by these.</summary>
    public void Join(List<NavBridge> bridges)
    {
        _bridges.Clear();
        _bridges.AddRange(bridges);
        _bridgesCame = true;
    }

    public void Add(NavBridge bridge)
    {
        _bridges.Add(bridge);
        _bridgesCame = true;
    }

    public void Remove(NavBridge bridge)
    {
        if (_bridges.Remove(bridge)) _version++;
    }

    public void BridgeChanged() => _version++;

    public NavSpot Find(Vector3 point, float sideways, float height, int areas = -1) => _finder.Find(point, sideways, height, areas);

    /// <summary>The nearest point on the mesh within a ball.</summary>
    public bool Nearest(Vector3 point, float radius, int areas, out Vector3 nearest)
    {
        var spot = _finder.Find(point, radius, radius, areas);
        nearest = spot.Exists ? Field.Point(spot) : default;
        return spot.Exists && Vector3.DistanceSquared(nearest, point) <= radius * radius;
    }

    /// <summary>Moves a spot over the mesh; it slides along walls. A spot that an obstacle has closed over is pushed out instead.</summary>
    public void Move(ref NavSpot spot, float dx, float dz) => _hold.Move(ref spot, dx, dz);

    public bool HasRoom(NavSpot spot) => Field.HasRoom(spot);

    /// <summary>False when there is no mesh near one of the ends.</summary>
    public bool Path(Vector3 from, Vector3 to, int areas, NavPath path)
    {
        path.Clear();
        Refresh();
        if (!TryEnd(from, areas, out var start) || !TryEnd(to, areas, out var end)) return false;
        _search.Find(start, end, areas, path);
        return path.Status != PathStatus.Invalid;
    }

    private bool TryEnd(Vector3 point, int areas, out NavSearch.End end)
    {
        var spot = _finder.Find(point, Sideways, Upwards, areas);
        end = new(spot, spot.Exists ? Field.Point(spot) : point, null);
        if (spot.Exists) return true;
        foreach (var bridge in _bridges)
        {
            if (!bridge.Usable(areas) || !bridge.Carries(point, out var onLink)) continue;
            end = new(spot, onLink, bridge);
            return true;
        }
        return false;
    }

    /// <summary>Brings the search for paths up to date after obstacles or links have come or gone.</summary>
    public void Refresh()
    {
        if (!Graph.Refresh() && !_bridgesCame) return;
        _version++;
        _bridgesCame = false;
        foreach (var bridge in _bridges)
        {
            bridge.StartSpot = Attach(bridge.Start);
            bridge.EndSpot = Attach(bridge.End);
        }

        NavSpot Attach(Vector3 point)
        {
            var spot = _finder.Find(point, Sideways, Upwards);
            var cell = spot.Exists ? Field.FreeCellAt(spot, Field.Distance) : NavField.None;
            if (cell < 0) return NavSpot.None;
            Graph.MarkBridge(Graph.PatchOf[cell]);
            return spot;
        }
    }

    /// <summary>Measures distances anew around an obstacle that has come or gone. Other obstacles nearby count, too.</summary>
    private void MeasureAround(NavCut changed)
    {
        var (min, max) = (changed.Min - new Vector2(Field.Reach), changed.Max + new Vector2(Field.Reach));
        _near.Clear();
        foreach (var cut in _cuts)
        {
            var apart = Vector2.Max(cut.Min - max, min - cut.Max);
            if (MathF.Max(apart.X, apart.Y) < Field.Reach) _near.Add(cut);
        }
        var (x0, x1) = (Math.Max(Field.ColumnX(min.X), 0), Math.Min(Field.ColumnX(max.X), Field.Width - 1));
        var (z0, z1) = (Math.Max(Field.ColumnZ(min.Y), 0), Math.Min(Field.ColumnZ(max.Y), Field.Depth - 1));
        if (x0 > x1) return;
        for (var z = z0; z <= z1; z++)
            for (var cell = Field.First[z * Field.Width + x0]; cell < Field.First[z * Field.Width + x1 + 1]; cell++)
                Measure(cell);
    }

    private void Measure(int cell)
    {
        var wasFree = Field.IsFree(cell);
        var distance = Field.WallDistance[cell];
        var (bottom, top) = (Field.Floor[cell] + NavField.Tolerance, Field.Floor[cell] + Kind.Clearance);
        foreach (var cut in _near)
            if (cut.Bottom < top && cut.Top > bottom) distance = MathF.Min(distance, cut.Distance(Field.MiddleX(cell), Field.MiddleZ(cell)));
        Field.Distance[cell] = distance;
        if (wasFree != Field.IsFree(cell)) Graph.CellChanged(cell);
    }
}
