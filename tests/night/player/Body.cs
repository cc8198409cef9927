namespace Noxel.Night;

/// <summary>The simulated player's body: walks, looks and acts in the house by keys and mouse alone.</summary>
public sealed class Body(IHands hands)
{
    private const float Arrived = 0.22f;

    /// <summary>Metres from one side of a narrow place to the other, and metres that a short cut has to save.</summary>
    private const float Passage = 2.2f, Detour = 4;

    /// <summary>Seconds that the player loses in a low passage, and at a latched door.</summary>
    private const float CrawlTime = 1.2f, DoorTime = 1.4f;

    /// <summary>Finds ways around everything that stands in the way.</summary>
    private static readonly NavFilter _upright = new() { Agent = "Humanoid" };

    /// <summary>Finds ways up ladders and through low places, too, but also through things that stand in the way.</summary>
    private static readonly NavFilter _anyhow = new() { Agent = "Suggest" };

    private static (NoxelWorld House, List<DoorController> Doors, List<PlayerObstacleController> LowPlaces)? _fixtures;

    private readonly NavPath _whole = new(), _first = new(), _cut = new(), _approach = new();
    private NavPath _path = new();
    private readonly HashSet<Key> _held = [];

    /// <summary>Degrees for each pixel of the mouse.</summary>
    private Vector2 _turn = new(0.1f, 0.1f);

    /// <summary>Runs after each frame. An exception from it ends what the body is doing.</summary>
    public Action? Watch { get; set; }

    /// <summary>Whether the player creeps, so that the monster doesn't hear him.</summary>
    public bool Creeps { get; set; }

    /// <summary>The traps that the player knows and steps around.</summary>
    public Func<IEnumerable<Vector3>> Traps { get; set; } = () => [];

    /// <summary>In a hurry the player crawls where that is shorter, and tries doors that are latched on their other side.</summary>
    public bool Hurries { get; set; }

    /// <summary>Whether the player has seen a low passage.</summary>
    public Predicate<PlayerObstacleController> Knows { get; set; } = static _ => true;

    /// <summary>Asked in each frame of a walk. True ends it before its goal.</summary>
    public Func<bool>? Turns { get; set; }

    public static NoxelWorld House => AppContext.Resolve<NoxelWorld>();
    public static PlayerController Player => House.Player!;
    public static Transform Eyes => Player.MainCameraContainer.Transform;
    public static Vector3 Feet => Player.Transform.Position;
    public static ISelectable? Selected => AppContext.Resolve<SelectService>().Selected;

    /// <summary>The doors and low places of the house, which stay the same during a game.</summary>
    private static (NoxelWorld House, List<DoorController> Doors, List<PlayerObstacleController> LowPlaces) Fixtures =>
        _fixtures is { } known && known.House == House ? known : (_fixtures = (House, House.GetControllers<DoorController>(), House.PlayerObstacles)).Value;

    /// <summary>The actions that the buttons at the right offer.</summary>
    public static IEnumerable<MenuItemType> Offers =>
        Scenes.FindAll<MenuItemViewModel>().Where(item => item.Object.ActiveInScene).Select(item => item.MenuItemType);

    /// <summary>Seconds that the player loses at narrow places on the way that was asked for last.</summary>
    public float Delay { get; private set; }

    /// <summary>The way that was asked for last, as far as the player gets before he has to climb, crouch or open a door.</summary>
    public IReadOnlyList<Vector3> Path => _path.Corners;

    /// <summary>The way that was asked for last, to its very end.</summary>
    public IReadOnlyList<Vector3> WholePath => _whole.Corners;

    public async Task Frame()
    {
        await Frames.Next();
        Watch?.Invoke();
    }

    public async Task Wait(float seconds)
    {
        for (var end = Clock.RealTime + seconds; Clock.RealTime < end;) await Frame();
    }

    public async Task<bool> Until(Func<bool> done, float seconds)
    {
        for (var end = Clock.RealTime + seconds; !done(); await Frame())
            if (Clock.RealTime > end)
                return false;
        return true;
    }

    public void Hold(Key key, bool down)
    {
        if (down ? _held.Add(key) : _held.Remove(key)) hands.Hold(key, down);
    }

    public void LetGo()
    {
        foreach (var key in _held.ToList()) Hold(key, false);
    }

    public async Task Strike(Key key, float seconds = 0.08f)
    {
        Hold(key, true);
        await Wait(seconds);
        Hold(key, false);
        await Wait(0.08f);
    }

    public async Task Click(SceneObject control)
    {
        var middle = ((RectTransform)control.Transform).Center;
        hands.Point(new Vector2(middle.X, middle.Y));
        await Wait(0.3f);
        await Strike(Key.MouseLeft);
    }

    /// <summary>Closes all dialogs, also a pause that the player opened by mistake.</summary>
    public async Task CloseDialogs()
    {
        while (AppContext.Resolve<DialogManager>().HasAnyDialog())
        {
            await Strike(Key.Escape);
            await Wait(0.8f);
        }
    }

    /// <summary>Moves the mouse once to learn how far it turns the view.</summary>
    public async Task MeasureMouse()
    {
        var mark = Eyes.Position + Eyes.Forward * 5;
        hands.Push(new Vector2(100, -60));
        await Wait(1);
        var off = Off(mark);
        if (MathF.Abs(off.X) > 0.5f && MathF.Abs(off.Y) > 0.5f) _turn = Vector2.Abs(off) / new Vector2(100, 60);
    }

    public async Task Crouch(bool on)
    {
        for (var i = 0; i < 3 && Player.Mode == PlayerMode.SIT != on; i++)
        {
            if (!Player.CanChangeMode()) return;
            await Strike(Key.LeftShift);
        }
    }

    public async Task<bool> Face(Vector3 point, float seconds = 1.5f)
    {
        var end = Clock.RealTime + seconds;
        for (var frame = 0; Off(point).Length() > 1.5f; frame++)
        {
            if (Clock.RealTime > end) return false;
            Turn(point, frame);
            await Frame();
        }
        return true;
    }

    /// <summary>Metres to walk; null where no way leads.</summary>
    public float? Way(Vector3 goal)
    {
        var around = Way(Feet, goal);
        Delay = 0;
        return (Hurries ? FindShortCut(goal, around ?? float.MaxValue) : null) ?? around;
    }

    public float? Way(Vector3 from, Vector3 goal)
    {
        _path = _whole;
        if (Leads(from, goal, _upright, _whole)) return NavMeshPathExtension.Length(_whole);
        if (!Leads(from, goal, _anyhow, _whole) || FindNarrowPlace(from, _whole.Corners) is not { } narrow) return null;
        if (Flat(narrow - from) > 1 && Leads(from, narrow, _upright, _first)) _path = _first;
        return NavMeshPathExtension.Length(_whole);
    }

    /// <summary>Metres through a low passage or a latched door; null unless that is much shorter than the way around.</summary>
    private float? FindShortCut(Vector3 goal, float around)
    {
        if (!Leads(Feet, goal, _anyhow, _cut)) return null;
        var (way, length) = (_cut.Corners, NavMeshPathExtension.Length(_cut));
        var crawls = Fixtures.LowPlaces.Exists(low => Knows(low) && Passes(way, low.Transform.Position));
        if (length + Detour > around || !crawls && !Fixtures.Doors.Exists(door => door.Blocked && Crosses(way, door.Transform))) return null;
        // Nothing else may bar the way behind the narrow place.
        if (FindNarrowPlace(Feet, way) is not { } narrow || !Leads(Behind(way, narrow), goal, _upright, _approach)) return null;
        _path = Flat(narrow - Feet) > 1 && Leads(Feet, narrow, _upright, _approach) ? _approach : _cut;
        Delay = crawls ? CrawlTime : DoorTime;
        return length;
    }

    /// <summary>Where the player stands when he has come through a narrow place.</summary>
    private static Vector3 Behind(IReadOnlyList<Vector3> way, Vector3 narrow)
    {
        var i = 1;
        while (i < way.Count - 1 && Vector3.Distance(way[i - 1], narrow) + Vector3.Distance(narrow, way[i]) > Vector3.Distance(way[i - 1], way[i]) + 0.05f) i++;
        var (at, left) = (narrow, Passage);
        for (; i < way.Count; at = way[i++])
        {
            var length = Vector3.Distance(at, way[i]);
            if (length >= left) return Vector3.Lerp(at, way[i], left / length);
            left -= length;
        }
        return way[^1];
    }

    /// <returns>False when the player gets stuck, or no way leads there.</returns>
    public async Task<bool> WalkTo(Vector3 goal, float near = Arrived)
    {
        var (since, from, stuck) = (Clock.RealTime, Feet, 0);
        var end = since + 20 + Way(goal) * 1.5f;
        for (var frame = 0; Flat(Feet - goal) > near || MathF.Abs(Feet.Y - goal.Y) > 1; frame++)
        {
            if (Turns?.Invoke() == true || Clock.RealTime > end || frame % 4 == 0 && Way(goal) == null)
            {
                Hold(Key.W, false);
                return false;
            }
            var corner = Pitfalls.StepAround(Feet, _path.Corners.FirstOrDefault(corner => Flat(corner - Feet) > 0.3f, goal), Traps());
            if (FindLadder(corner) is { } ladder)
            {
                if (!await Climb(ladder) || Way(goal) == null) return false;
                continue;
            }
            if ((Creeps || IsLow(corner)) != (Player.Mode == PlayerMode.SIT)) await Stoop(Creeps || IsLow(corner));
            var aside = Turn(corner with { Y = Eyes.Position.Y - 0.1f }, frame);
            var dodge = Pitfalls.Dodge(Feet, Player.Transform.Forward, Traps());
            Hold(Key.W, dodge == 0 && MathF.Abs(aside) < (Flat(corner - Feet) < 0.6f ? 10 : 30));
            if (dodge == 0) await Frame();
            else await Strike(dodge < 0 ? Key.A : Key.D, 0.12f);
            if (Selected is DoorController { Opened: false, DoorMoving: false } door && (!door.Blocked || GivesWay(door, Feet)) && Flat(door.Transform.Position - Feet) < 2) await OpenDoor();
            if (Clock.RealTime - since < 1.5f) continue;
            if (Flat(from - Feet) < 0.15f)
            {
                // Beside a trap, the player must not step aside.
                if (++stuck > 5 || Traps().Any(trap => Vector3.Distance(trap, Feet) < 1.2f)) break;
                if (Offers.Contains(MenuItemType.INTERACT_WITH_MOVING_BOARD)) await OpenDoor();
                // The door's leaf stands in the way. From this side it swings to the other.
                if (Selected is DoorController { Opened: true, DoorMoving: false }) await OpenDoor();
                await StepAside(stuck);
            }
            (since, from) = (Clock.RealTime, Feet);
        }
        Hold(Key.W, false);
        return Flat(Feet - goal) <= near;
    }

    /// <summary>Makes the player stand before the thing, with the cross-hair on it.</summary>
    /// <param name="from">The places from which the thing can be used; null allows any.</param>
    public async Task<bool> LookAt(ISelectable thing, Predicate<Position>? from = null)
    {
        HashSet<Vector3> missed = [];
        for (var tries = 0; tries < 3; tries++)
        {
            if (Reach.FindStand(thing, feet => from?.Invoke(new Position(feet.X, feet.Y, feet.Z)) != false && !missed.Contains(feet) && !Pitfalls.IsCaught(feet, Traps()) && Way(feet) != null) is not { } stand) return false;
            var there = await WalkTo(stand.Feet);
            if (Turns?.Invoke() == true) return false;
            if (there) await Crouch(stand.Crouching);
            for (var frame = 0; there && frame < 50; frame++)
            {
                Turn(stand.Aim, frame);
                await Frame();
                if (Selected == thing) return true;
            }
            missed.Add(stand.Feet);
        }
        return false;
    }

    private static float Flat(Vector3 way) => (way with { Y = 0 }).Length();

    /// <summary>Degrees from the middle of the view to the point, to the right and up.</summary>
    private static Vector2 Off(Vector3 point)
    {
        var way = Angles.ToEuler(Angles.Look(point - Eyes.Position)) - Angles.ToEuler(Eyes.Rotation);
        return new Vector2(MathF.IEEERemainder(way.Y, 360), -MathF.IEEERemainder(way.X, 360));
    }

    private static bool Leads(Vector3 from, Vector3 goal, NavFilter ways, NavPath path) =>
        Nav.Path(from, goal, ways, path) && path.Status == PathStatus.Complete && !IsBarred(path);

    /// <summary>The first place on the way where the player has to climb, to crouch, or to open a door.</summary>
    private Vector3? FindNarrowPlace(Vector3 from, IReadOnlyList<Vector3> way)
    {
        for (var i = 1; i < way.Count; i++)
        {
            if (MathF.Abs(way[i].Y - way[i - 1].Y) > 2 && Flat(way[i] - way[i - 1]) < 3) return way[i - 1];
            var ahead = Vector3.Normalize(way[i] - way[i - 1]) * 0.9f;
            foreach (var door in Fixtures.Doors)
                if (Crossing(way[i - 1], way[i], door.Transform) is { } sill && (!door.Opened || !Leads(from, sill + ahead, _upright, _first)))
                    return sill - ahead;
            foreach (var low in Fixtures.LowPlaces)
                if (Passing(way[i - 1], way[i], low.Transform.Position) is { } nearest)
                    return nearest;
        }
        return null;
    }

    /// <summary>Where a leg of the way leads through a low place; null if it doesn't.</summary>
    private static Vector3? Passing(Vector3 from, Vector3 to, Vector3 low)
    {
        var nearest = Vector3.Lerp(from, to, Math.Clamp(Vector3.Dot(low - from, to - from) / Vector3.DistanceSquared(to, from), 0, 1));
        return Flat(nearest - low) < 0.8f && MathF.Abs(nearest.Y - low.Y) < 1.5f ? nearest : null;
    }

    private static bool Passes(IReadOnlyList<Vector3> way, Vector3 low)
    {
        for (var i = 1; i < way.Count; i++)
            if (Passing(way[i - 1], way[i], low) != null)
                return true;
        return false;
    }

    public static int ShutDoors(IReadOnlyList<Vector3> way) => Fixtures.Doors.Count(door => !door.Opened && Crosses(way, door.Transform));

    /// <summary>True if a door on the way is held shut and doesn't give way from the player's side.</summary>
    private static bool IsBarred(NavPath path) => Fixtures.Doors.Exists(door => door.Blocked && FindStart(path.Corners, door.Transform) is { } from && !GivesWay(door, from));

    private static bool GivesWay(DoorController door, Vector3 from) => door.GivesWay(new Position(from.X, from.Y, from.Z));

    private static bool Crosses(IReadOnlyList<Vector3> way, Transform door) => FindStart(way, door) != null;

    /// <summary>The corner before a door on the way.</summary>
    private static Vector3? FindStart(IReadOnlyList<Vector3> way, Transform door)
    {
        for (var i = 1; i < way.Count; i++)
            if (Crossing(way[i - 1], way[i], door) != null)
                return way[i - 1];
        return null;
    }

    private static Vector3? Crossing(Vector3 from, Vector3 to, Transform door)
    {
        var (a, b) = (door.ToLocal(from), door.ToLocal(to));
        if (a.X > 0 == b.X > 0 || MathF.Abs(a.Y) > 2 && MathF.Abs(b.Y) > 2) return null;
        var middle = Vector3.Lerp(a, b, a.X / (a.X - b.X));
        return Flat(middle) < 1.2f && MathF.Abs(middle.Y) < 2 ? door.ToWorld(middle) : null;
    }

    /// <summary>The ladder to the next corner; null if the player can walk there.</summary>
    private static StairsController? FindLadder(Vector3 corner) => MathF.Abs(corner.Y - Feet.Y) < 2 || Flat(corner - Feet) > 2
        ? null
        : House.GetControllers<StairsController>().MinBy(stairs => Vector3.Distance(stairs.Transform.Position, corner));

    private static bool IsLow(Vector3 corner) => Fixtures.LowPlaces.Exists(low =>
        Flat(low.Transform.Position - Feet) < 1.6f && MathF.Abs(low.Transform.Position.Y - Feet.Y) < 1.5f
        && Vector3.Dot(low.Transform.Position - Feet, corner - Feet) > 0 || Player.HasBarrierAbovePlayer());

    /// <summary>Moves the mouse towards the point, and waits with the next movement until this one shows on the screen.</summary>
    /// <returns>Degrees by which the point is to the right.</returns>
    private float Turn(Vector3 point, int frame)
    {
        var off = Off(point);
        if (frame % hands.Delay == 0 && off.Length() > 0.3f)
        {
            var step = off.Length() > 25 ? off / off.Length() * 25 : off;
            hands.Push(step / _turn * 0.8f);
        }
        return off.X;
    }

    private async Task Stoop(bool on)
    {
        Hold(Key.W, false);
        await Crouch(on);
    }

    private async Task OpenDoor()
    {
        Hold(Key.W, false);
        await Strike(Key.E);
        await Wait(1.1f);
    }

    private async Task<bool> Climb(StairsController ladder)
    {
        Hold(Key.W, false);
        var from = Feet;
        var stands = Reach.FindStand(ladder, feet => MathF.Abs(feet.Y - from.Y) < 1 && Flat(feet - from) < 3);
        if (stands is not { } stand) return false;
        for (var frame = 0; frame < 100 && !ReferenceEquals(Selected, ladder); frame++)
        {
            var near = Flat(stand.Feet - Feet) < Arrived;
            Turn(near ? stand.Aim : stand.Feet with { Y = Eyes.Position.Y }, frame);
            Hold(Key.W, !near);
            await Frame();
        }
        Hold(Key.W, false);
        if (!ReferenceEquals(Selected, ladder)) return false;
        await Strike(Key.E);
        await Wait(0.5f);
        await Until(() => !ladder.TargetLocked, 10);
        return MathF.Abs(Feet.Y - from.Y) > 1;
    }

    /// <summary>Gets past a door that swung into the way, or a corner of a table.</summary>
    private async Task StepAside(int time)
    {
        Hold(Key.W, false);
        await Strike(Key.S, 0.4f);
        await Strike(time % 2 == 0 ? Key.A : Key.D, 0.5f);
    }
}
