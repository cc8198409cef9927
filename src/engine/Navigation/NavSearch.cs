using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>Finds short ways over the rectangles by A*, and pulls them tight (string pulling, by a funnel).</summary>
internal sealed class NavSearch(NavField field, NavGraph graph, List<NavBridge> bridges)
{
    private const int None = NavField.None;

    // Compiles these methods well from the start. The runtime would do so only after many calls, and until then each of the
    // monster's searches would take several milliseconds.
    private const MethodImplOptions Hot = MethodImplOptions.AggressiveOptimization;

    private struct Node
    {
        public float Cost, Estimate;
        public Vector3 Entry;
        public int Parent, Search;

        /// <summary>The join that leads here, or a bridge: -2 - 2 × its number, one less when it is walked backwards.</summary>
        public int Way;
    }

    /// <summary>A border that the path must pass. It is measured in cells from the origin: such numbers are exact, so corners in one line stay in one line.</summary>
    private readonly struct Gate(Vector2 left, Vector2 right, int patch)
    {
        public readonly Vector2 Left = left, Right = right;
        public readonly int Patch = patch;
    }

    // A path that is hardly longer than the straight line needs no second search from the other end.
    private const float StraightEnough = 1.25f;

    // The path that the second search has found is taken if it is shorter by this many metres.
    private const float Noticeable = 0.1f;

    // Places this many metres apart in height are on different floors.
    private const float OtherFloor = 1;

    private readonly NavPath _back = new();
    private readonly PriorityQueue<int, float> _open = new(256);
    private readonly List<int> _route = [];
    private readonly List<Gate> _gates = [];
    private readonly List<NavSpot> _pulled = [];
    private Node[] _nodes = new Node[graph.Capacity];
    private int _search;

    /// <summary>Where a path begins or ends: on the mesh, or on a bridge.</summary>
    public readonly record struct End(NavSpot Spot, Vector3 Point, NavBridge? Bridge);

    public void Find(in End from, in End to, int areas, NavPath path)
    {
        if (from.Bridge != null && from.Bridge == to.Bridge)
        {
            path.Clear();
            path.Status = PathStatus.Complete;
            path.Add(from.Point, from.Bridge);
            path.Add(to.Point);
            return;
        }

        var cost = Search(from, to, areas, float.MaxValue, path);
        if (path.Status != PathStatus.Complete || from.Bridge != null || to.Bridge != null) return;
        // Where a way enters each rectangle is a guess that leans towards the target. The search from the other end
        // guesses otherwise, and may find the shorter of two staircases.
        var length = path.Length;
        if (length < Vector3.Distance(from.Point, to.Point) * StraightEnough) return;
        Search(to, from, areas, cost, _back);
        if (_back.Status == PathStatus.Complete && _back.Length < length - Noticeable) path.TakeReversed(_back);
    }

    /// <summary>Returns the estimated length of the path that it has found. It gives up when that would be more than <paramref name="most"/>.</summary>
    [MethodImpl(Hot)]
    private float Search(in End from, in End to, int areas, float most, NavPath path)
    {
        path.Clear();
        if (_nodes.Length < graph.Capacity) _nodes = new Node[graph.Capacity];
        _search++;
        _open.Clear();
        var goal = to.Bridge == null ? PatchAt(to.Spot) : None;
        var (goalStart, goalEnd) = to.Bridge == null ? (None, None) : (PatchAt(to.Bridge.StartSpot), PatchAt(to.Bridge.EndSpot));
        if (from.Bridge == null) Reach(PatchAt(from.Spot), None, -1, from.Point, 0, to.Point);
        else
        {
            var (start, end) = (field.Point(from.Bridge.StartSpot), field.Point(from.Bridge.EndSpot));
            Reach(PatchAt(from.Bridge.StartSpot), None, -1, start, Vector3.Distance(from.Point, start), to.Point);
            Reach(PatchAt(from.Bridge.EndSpot), None, -1, end, Vector3.Distance(from.Point, end), to.Point);
        }

        var (reached, cost) = (None, 0f);
        while (_open.TryDequeue(out var patch, out cost))
        {
            ref readonly var node = ref _nodes[patch];
            if (cost > node.Estimate) continue;
            if (cost > most) return cost;
            if (patch == goal || patch == goalStart || patch == goalEnd)
            {
                reached = patch;
                break;
            }
            Expand(patch, areas, to.Point);
        }

        var complete = reached >= 0;
        var last = to.Spot;
        if (!complete) reached = Nearest(to.Point, out last);
        else if (to.Bridge != null) last = reached == goalStart ? to.Bridge.StartSpot : to.Bridge.EndSpot;
        if (reached < 0) return cost;
        path.Status = complete ? PathStatus.Complete : PathStatus.Partial;
        Trace(from, reached, last, areas, path);
        if (complete && to.Bridge != null) path.EndOn(to.Bridge, to.Point);
        return cost;
    }

    private int PatchAt(NavSpot spot)
    {
        var cell = field.FreeCellAt(spot, field.Distance);
        return cell < 0 ? None : graph.PatchOf[cell];
    }

    [MethodImpl(Hot)]
    private void Reach(int patch, int parent, int way, Vector3 entry, float cost, Vector3 target)
    {
        if (patch < 0) return;
        ref var node = ref _nodes[patch];
        // Of two ways into this rectangle, keep the one that looks shorter all the way to the target, not only up to here.
        var estimate = cost + Vector3.Distance(entry, target);
        if (node.Search == _search && node.Estimate <= estimate + 1e-3f) return;
        node = new() { Cost = cost, Estimate = estimate, Entry = entry, Parent = parent, Search = _search, Way = way };
        _open.Enqueue(patch, estimate);
    }

    [MethodImpl(Hot)]
    private void Expand(int patch, int areas, Vector3 target)
    {
        var (entry, cost) = (_nodes[patch].Entry, _nodes[patch].Cost);
        for (var join = graph[patch].FirstJoin; join >= 0; join = graph.JoinAt(join).Next)
        {
            ref readonly var way = ref graph.JoinAt(join);
            if ((areas >> graph[way.Other].Kind & 1) == 0) continue;
            // The direction of a target on another floor says nothing about where the stairs are.
            var next = Through(way, entry, MathF.Abs(target.Y - entry.Y) > OtherFloor ? entry : target);
            Reach(way.Other, patch, join, next, cost + Vector3.Distance(entry, next), target);
        }
        if (!graph[patch].HasBridge) return;
        for (var i = 0; i < bridges.Count; i++)
        {
            var bridge = bridges[i];
            if (!bridge.Usable(areas)) continue;
            var (start, end) = (PatchAt(bridge.StartSpot), PatchAt(bridge.EndSpot));
            if (start == patch) Cross(bridge.StartSpot, bridge.EndSpot, end, -2 - 2 * i);
            if (end == patch) Cross(bridge.EndSpot, bridge.StartSpot, start, -3 - 2 * i);
        }

        void Cross(NavSpot near, NavSpot far, int other, int way)
        {
            var (a, b) = (field.Point(near), field.Point(far));
            Reach(other, patch, way, b, cost + Vector3.Distance(entry, a) + Vector3.Distance(a, b), target);
        }
    }

    /// <summary>Where the straight line to the target leaves through a shared border, or the end of the border nearest to it.</summary>
    private static Vector3 Through(in NavGraph.Join join, Vector3 from, Vector3 target)
    {
        return join.Side < 2
            ? new(join.At, join.Height, Math.Clamp(Along(from.X, from.Z, target.X, target.Z, join.At), join.Low, join.High))
            : new(Math.Clamp(Along(from.Z, from.X, target.Z, target.X, join.At), join.Low, join.High), join.Height, join.At);

        static float Along(float from, float fromAlong, float to, float toAlong, float border)
        {
            var t = (border - from) / (to - from);
            return t is > 0 and < 1 ? fromAlong + (toAlong - fromAlong) * t : fromAlong;
        }
    }

    /// <summary>The shared border between the middles of its outer cells, in cells from the origin.</summary>
    private static (Vector2 Low, Vector2 High) Border(in NavGraph.Patch patch, in NavGraph.Join join)
    {
        var at = join.Side switch { 0 => patch.X0, 1 => patch.X1 + 1, 2 => patch.Z0, _ => patch.Z1 + 1 };
        return join.Side < 2
            ? (new(at, join.From + 0.5f), new(at, join.To + 0.5f))
            : (new(join.From + 0.5f, at), new(join.To + 0.5f, at));
    }

    private Vector2 ToWorld(Vector2 cells) => new Vector2(field.OriginX, field.OriginZ) + cells * NavField.CellSize;

    private Vector2 ToCells(NavSpot spot) => new((spot.X - field.OriginX) / NavField.CellSize, (spot.Z - field.OriginZ) / NavField.CellSize);

    /// <summary>Among all searched rectangles, the place nearest to the target.</summary>
    [MethodImpl(Hot)]
    private int Nearest(Vector3 target, out NavSpot spot)
    {
        var (best, bestSquared) = (None, float.MaxValue);
        var cells = ToCells(new(None, target.X, target.Z));
        spot = NavSpot.None;
        for (var i = 0; i < _nodes.Length; i++)
        {
            if (_nodes[i].Search != _search) continue;
            var at = SpotIn(i, Inside(i, cells));
            var (dx, dz, dy) = (at.X - target.X, at.Z - target.Z, field.Height[at.Cell] - target.Y);
            var squared = dx * dx + dz * dz + dy * dy;
            if (squared < bestSquared) (best, bestSquared, spot) = (i, squared, at);
        }
        return best;
    }

    private Vector2 Inside(int patch, Vector2 cells)
    {
        ref readonly var a = ref graph[patch];
        return Vector2.Clamp(cells, new(a.X0 + 0.5f, a.Z0 + 0.5f), new(a.X1 + 0.5f, a.Z1 + 0.5f));
    }

    private NavSpot SpotIn(int patch, Vector2 cells)
    {
        var point = ToWorld(cells);
        return new(graph.CellIn(patch, (int)cells.X, (int)cells.Y), point.X, point.Y);
    }

    private void Trace(in End from, int reached, NavSpot last, int areas, NavPath path)
    {
        _route.Clear();
        for (var patch = reached; patch >= 0; patch = _nodes[patch].Parent) _route.Add(patch);

        var at = from.Spot;
        if (from.Bridge != null)
        {
            at = PatchAt(from.Bridge.StartSpot) == _route[^1] && _nodes[_route[^1]].Entry == field.Point(from.Bridge.StartSpot)
                ? from.Bridge.StartSpot : from.Bridge.EndSpot;
            path.Add(from.Point, from.Bridge);
        }
        StartAt(at);
        for (var i = _route.Count - 2; i >= 0; i--)
        {
            var way = _nodes[_route[i]].Way;
            if (way >= 0)
            {
                AddGates(_route[i + 1], way);
                continue;
            }
            var bridge = bridges[(-2 - way) / 2];
            var backwards = (way & 1) != 0;
            Pull(at, backwards ? bridge.EndSpot : bridge.StartSpot, areas, path, bridge);
            at = backwards ? bridge.StartSpot : bridge.EndSpot;
            StartAt(at);
        }
        Pull(at, last, areas, path, null);
    }

    private void StartAt(NavSpot spot)
    {
        _gates.Clear();
        AddGate(spot);
    }

    /// <summary>
    /// Makes a path that begins or ends close to a wall pass a point with more room: the nearest one between the middles of its
    /// rectangle's outer cells.
    /// </summary>
    private void AddGate(NavSpot spot)
    {
        var patch = field.Distance[spot.Cell] < field.Kind.Radius + NavField.CellSize ? PatchAt(spot) : None;
        if (patch < 0) return;
        var point = Inside(patch, ToCells(spot));
        _gates.Add(new(point, point, patch));
    }

    /// <summary>Makes a path cross a shared border at a right angle, from the outer cells of one rectangle to those of the next.</summary>
    private void AddGates(int patch, int way)
    {
        ref readonly var join = ref graph.JoinAt(way);
        var (low, high) = Border(graph[patch], join);
        var (left, right) = join.Side is 1 or 2 ? (high, low) : (low, high);
        var half = (join.Side < 2 ? Vector2.UnitX : Vector2.UnitY) * ((join.Side & 1) - 0.5f);
        _gates.Add(new(left - half, right - half, patch));
        _gates.Add(new(left + half, right + half, join.Other));
    }

    /// <summary>Adds the shortest line from one place to another through all gates to the path.</summary>
    [MethodImpl(Hot)]
    private void Pull(NavSpot from, NavSpot to, int areas, NavPath path, NavBridge? then)
    {
        AddGate(to);
        _pulled.Clear();
        _pulled.Add(from);
        var (apex, end) = (ToCells(from), ToCells(to));
        var (left, right) = (apex, apex);
        var (leftGate, rightGate) = (-1, -1);
        for (var i = 0; i <= _gates.Count; i++)
        {
            var (newLeft, newRight) = i < _gates.Count ? (_gates[i].Left, _gates[i].Right) : (end, end);
            if (Same(apex, right)) (right, rightGate) = (newRight, i);
            else if (Turn(apex, right, newRight) >= 0)
            {
                if (Same(apex, left) || Turn(apex, left, newRight) >= 0)
                {
                    TurnAt(left, leftGate);
                    continue;
                }
                (right, rightGate) = (newRight, i);
            }
            if (Same(apex, left)) (left, leftGate) = (newLeft, i);
            else if (Turn(apex, left, newLeft) <= 0)
            {
                if (Same(apex, right) || Turn(apex, right, newLeft) <= 0) TurnAt(right, rightGate);
                else (left, leftGate) = (newLeft, i);
            }

            void TurnAt(Vector2 corner, int gate)
            {
                if (gate < _gates.Count && !Same(corner, apex)) _pulled.Add(SpotIn(_gates[gate].Patch, corner));
                (apex, left, right) = (corner, corner, corner);
                (leftGate, rightGate) = (gate, gate);
                i = gate;
            }
        }
        _pulled.Add(to);
        Shorten(areas);
        for (var i = 0; i < _pulled.Count; i++) path.Add(field.Point(_pulled[i]), i == _pulled.Count - 1 ? then : null);
    }

    private static bool Same(Vector2 a, Vector2 b) => Vector2.DistanceSquared(a, b) < 1e-4f;

    private static float Turn(Vector2 a, Vector2 b, Vector2 c) => (b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X);

    /// <summary>Removes corners that only exist because the floor is divided into rectangles, and cuts the other ones shorter.</summary>
    private void Shorten(int areas)
    {
        for (var i = 1; i + 1 < _pulled.Count;)
        {
            if (IsClear(_pulled[i - 1], _pulled[i + 1], areas)) _pulled.RemoveAt(i);
            else CutOff(i++, areas);
        }
    }

    /// <summary>Moves a corner towards the next one, as far as a straight line from the corner before it is clear.</summary>
    [MethodImpl(Hot)]
    private void CutOff(int corner, int areas)
    {
        var (before, start, next) = (_pulled[corner - 1], _pulled[corner], _pulled[corner + 1]);
        if (!MoveTo(0.1f)) return;
        for (var (seen, step) = (0.1f, 0.45f); step > 0.05f; step /= 2)
            if (MoveTo(seen + step)) seen += step;

        bool MoveTo(float share)
        {
            var (x, z) = (start.X + (next.X - start.X) * share, start.Z + (next.Z - start.Z) * share);
            var spot = new NavSpot(field.Follow(start.Cell, x, z), x, z);
            if (!spot.Exists || !field.HasRoom(spot) || !IsClear(before, spot, areas)) return false;
            _pulled[corner] = spot;
            return true;
        }
    }

    /// <summary>Whether a walker fits along the straight line between two places.</summary>
    [MethodImpl(Hot)]
    private bool IsClear(NavSpot from, NavSpot to, int areas)
    {
        var nearWall = field.Kind.Radius + NavField.CellSize;
        var (first, last) = (field.Column[from.Cell], field.Column[to.Cell]);
        var (x, z) = (first % field.Width, first / field.Width);
        var (leftX, leftZ) = (last % field.Width - x, last / field.Width - z);
        var (nextX, perX) = Crossings(from.X - field.OriginX, to.X - from.X, x, leftX);
        var (nextZ, perZ) = Crossings(from.Z - field.OriginZ, to.Z - from.Z, z, leftZ);
        var (sideX, sideZ) = (leftX > 0 ? 1 : 0, leftZ > 0 ? 3 : 2);
        (leftX, leftZ) = (Math.Abs(leftX), Math.Abs(leftZ));
        var (cell, entered) = (from.Cell, 0f);
        while (leftX + leftZ > 0)
        {
            var alongX = leftZ == 0 || (leftX > 0 && nextX < nextZ);
            var left = alongX ? nextX : nextZ;
            if (field.Distance[cell] < nearWall && !field.HasRoom(At(cell, (entered + left) / 2))) return false;
            entered = left;
            if (alongX) (leftX, nextX) = (leftX - 1, nextX + perX);
            else (leftZ, nextZ) = (leftZ - 1, nextZ + perZ);
            cell = field.Neighbours[cell * 4 + (alongX ? sideX : sideZ)];
            if (cell < 0 || !field.IsFree(cell) || (areas >> field.Area[cell] & 1) == 0) return false;
        }
        return cell == to.Cell;

        NavSpot At(int at, float share) => new(at, from.X + (to.X - from.X) * share, from.Z + (to.Z - from.Z) * share);

        // As shares of the way: the first border between cells, and the way from one to the next.
        static (float First, float Per) Crossings(float at, float way, int cell, int cells)
        {
            var length = MathF.Max(MathF.Abs(way), 1e-6f);
            var toBorder = cells > 0 ? (cell + 1) * NavField.CellSize - at : at - cell * NavField.CellSize;
            return (toBorder / length, NavField.CellSize / length);
        }
    }
}
