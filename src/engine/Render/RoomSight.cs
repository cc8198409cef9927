namespace Engine;

/// <summary>Finds out which rooms a camera sees through open doors, and in which part of its picture: portal culling.</summary>
internal sealed class RoomSight
{
    // How far an opening may stand from the rooms that it joins, in metres.
    private const float Gap = 0.15f;

    // An opening nearer to the eye than this, in metres, counts as filling the picture.
    private const float Close = 0.4f;

    // Edges of an opening are cut off at this depth in metres: what lies behind the eye has no place in the picture.
    private const float Nearest = 0.05f;
    private const int MostRoomsAway = 8;

    private readonly List<RoomShape> _rooms = [];
    private readonly List<RoomOpening> _openings = [];
    private readonly Dictionary<RoomShape, List<Way>> _ways = [];
    private readonly Dictionary<RoomShape, View> _seen = [];
    private CameraPose _pose;
    private readonly List<RoomShape> _path = [];
    private bool _joined;

    /// <param name="Shows">False where one of the rooms only touches the opening with its ceiling or floor: light passes, but one can't see through.</param>
    private readonly record struct Way(RoomOpening Opening, RoomShape Beyond, bool Shows);

    /// <summary>A part of the picture, from -1 to 1.</summary>
    private readonly record struct View(Vector2 Min, Vector2 Max)
    {
        public static readonly View Whole = new(-Vector2.One, Vector2.One);

        public bool Empty => Min.X >= Max.X || Min.Y >= Max.Y;

        public View Within(View other) => new(Vector2.Max(Min, other.Min), Vector2.Min(Max, other.Max));

        public View With(View other) => new(Vector2.Min(Min, other.Min), Vector2.Max(Max, other.Max));

        /// <summary>Whether a box may lie in this part of the picture.</summary>
        public bool Holds(in Bounds box, in CameraPose pose)
        {
            Span<Plane> edges = stackalloc Plane[4];
            Edges(pose, edges);
            return CameraPose.Sees(edges, box);
        }

        public void Edges(in CameraPose pose, Span<Plane> edges)
        {
            var slope = pose.Slope;
            edges[0] = pose.Through(pose.Position, new Vector3(1, 0, -Min.X * slope.X));
            edges[1] = pose.Through(pose.Position, new Vector3(-1, 0, Max.X * slope.X));
            edges[2] = pose.Through(pose.Position, new Vector3(0, 1, -Min.Y * slope.Y));
            edges[3] = pose.Through(pose.Position, new Vector3(0, -1, Max.Y * slope.Y));
        }
    }

    /// <summary>False when the camera stands in no room: then everything may be seen.</summary>
    public bool Limited { get; private set; }

    public void Change(RoomShape room, bool running)
    {
        if (running) _rooms.Add(room);
        else _rooms.Remove(room);
        _joined = false;
    }

    public void Change(RoomOpening opening, bool running)
    {
        if (running) _openings.Add(opening);
        else _openings.Remove(opening);
        _joined = false;
    }

    public void Look(in CameraPose pose)
    {
        if (!_joined) Join();
        _seen.Clear();
        _pose = pose;
        // The camera may be in two rooms at once: they overlap below a flight of stairs.
        Limited = false;
        foreach (var room in _rooms)
        {
            if (!room.Contains(pose.Position)) continue;
            Limited = true;
            Look(room, View.Whole, pose);
        }
        if (!Limited) Limited = LookFromThreshold(pose);
    }

    /// <summary>In a doorway, within the thickness of the wall, the camera stands in neither room and sees both.</summary>
    private bool LookFromThreshold(in CameraPose pose)
    {
        var between = false;
        foreach (var room in _rooms)
        {
            foreach (var (opening, _, _) in _ways[room])
            {
                if (!Widened(opening.Box).Contains(pose.Position)) continue;
                Look(room, View.Whole, pose);
                between = true;
                break;
            }
        }
        return between;
    }

    public RoomShape? RoomAt(Vector3 point)
    {
        foreach (var room in _rooms)
        {
            if (room.Contains(point)) return room;
        }
        return null;
    }

    /// <summary>The room that the object belongs to in the tree. Null for what moves from room to room, such as the monster.</summary>
    public RoomShape? RoomOf(SceneObject o)
    {
        if (_rooms.Count == 0) return null;
        for (var at = o; at is not null; at = at.Parent)
        {
            foreach (var component in at.Components)
            {
                if (component is RoomShape room) return room;
            }
        }
        return null;
    }

    /// <summary>Whether lamps of one room light the other: only through an open doorway, never through a wall.</summary>
    public bool Joined(RoomShape? a, RoomShape? b)
    {
        if (a is null || b is null || ReferenceEquals(a, b)) return true;
        if (!_ways.TryGetValue(a, out var ways)) return false;
        foreach (var (opening, beyond, _) in ways)
        {
            if (ReferenceEquals(beyond, b) && opening.Open) return true;
        }
        return false;
    }

    /// <param name="own">The room that the thing belongs to, see <see cref="RoomOf"/>.</param>
    public bool Sees(RoomShape? own, in Bounds bounds)
    {
        if (!Limited) return true;
        if (own != null) return _seen.TryGetValue(own, out var view) && view.Holds(bounds, _pose);
        var anywhere = false;
        foreach (var room in _rooms)
        {
            if (!room.Touches(bounds)) continue;
            if (_seen.ContainsKey(room)) return true;
            anywhere = true;
        }
        return !anywhere;
    }

    /// <summary>The planes around the part of the picture in which a room's things may be seen; their normals look inwards.</summary>
    public void EdgesOf(RoomShape? room, Span<Plane> edges)
    {
        var view = Limited && room != null && _seen.TryGetValue(room, out var part) ? part : View.Whole;
        view.Edges(_pose, edges);
    }

    private void Look(RoomShape room, View view, in CameraPose pose)
    {
        _seen[room] = _seen.TryGetValue(room, out var known) ? known.With(view) : view;
        if (_path.Count == MostRoomsAway || !_ways.TryGetValue(room, out var ways)) return;
        _path.Add(room);
        foreach (var (opening, beyond, shows) in ways)
        {
            if (!shows || !opening.Open || _path.Contains(beyond)) continue;
            var part = PartOf(opening.Box, pose).Within(view);
            if (!part.Empty) Look(beyond, part, pose);
        }
        _path.RemoveAt(_path.Count - 1);
    }

    private static View PartOf(in Bounds box, in CameraPose pose)
    {
        if (Vector3.Distance(Vector3.Clamp(pose.Position, box.Min, box.Max), pose.Position) < Close) return View.Whole;
        var slope = pose.Slope;
        var turn = Quaternion.Conjugate(pose.Rotation);
        Span<Vector3> corners = stackalloc Vector3[8];
        for (var i = 0; i < 8; i++)
        {
            var corner = new Vector3((i & 1) == 0 ? box.Min.X : box.Max.X, (i & 2) == 0 ? box.Min.Y : box.Max.Y, (i & 4) == 0 ? box.Min.Z : box.Max.Z);
            corners[i] = Vector3.Transform(corner - pose.Position, turn);
        }
        var part = new View(new Vector2(float.MaxValue), new Vector2(float.MinValue));
        for (var i = 0; i < 8; i++)
        {
            for (var axis = 1; axis < 8; axis *= 2)
            {
                if ((i & axis) == 0) part = part.With(EdgeOf(corners[i], corners[i | axis], slope));
            }
        }
        return part;
    }

    /// <summary>The part of the picture that an edge of a box covers. What lies behind the camera is cut off.</summary>
    private static View EdgeOf(Vector3 a, Vector3 b, Vector2 slope)
    {
        if (a.Z > b.Z) (a, b) = (b, a);
        if (b.Z < Nearest) return new View(new Vector2(float.MaxValue), new Vector2(float.MinValue));
        if (a.Z < Nearest) a = Vector3.Lerp(a, b, (Nearest - a.Z) / (b.Z - a.Z));
        var (from, to) = (new Vector2(a.X, a.Y) / (slope * a.Z), new Vector2(b.X, b.Y) / (slope * b.Z));
        return new View(Vector2.Min(from, to), Vector2.Max(from, to));
    }

    /// <summary>
    /// A room must touch this box to be seen through the opening. The box of a doorway leaves out its lower and upper
    /// end: a doorway stands on the ceiling of the room below, but doesn't show that room.
    /// </summary>
    private static Bounds Reach(in Bounds box)
    {
        var size = box.Size;
        var change = size.Y > MathF.Min(size.X, size.Z) ? new Vector3(Gap, -Gap, Gap) : new Vector3(Gap);
        return new Bounds(box.Min - change, box.Max + change);
    }

    private static Bounds Widened(in Bounds box) => new(box.Min - new Vector3(Gap), box.Max + new Vector3(Gap));

    private void Join()
    {
        _joined = true;
        _ways.Clear();
        foreach (var room in _rooms) _ways[room] = [];
        foreach (var opening in _openings)
        {
            var (near, seen) = (Widened(opening.Box), Reach(opening.Box));
            var joined = _rooms.FindAll(room => room.Touches(near));
            foreach (var room in joined)
            {
                foreach (var beyond in joined)
                {
                    if (room != beyond) _ways[room].Add(new Way(opening, beyond, room.Touches(seen) && beyond.Touches(seen)));
                }
            }
        }
    }
}
