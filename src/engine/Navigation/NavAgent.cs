namespace Engine;

/// <summary>
/// Keeps its object on a mesh and walks it to a destination. Other code may write the object's position at any time: the
/// agent then moves there along the surface, as far as the walls allow.
/// </summary>
public class NavAgent : SceneComponent, IMover
{
    private const float Acceleration = 8;
    private const float DegreesPerSecond = 360;

    // A corner of the path counts as reached at this distance, in metres.
    private const float AtCorner = 0.01f;

    // An agent walks slower while it turns, or its feet would slide sideways. It enters a link only when it nearly faces the far end.
    private const float LeastShareOfSpeed = 0.15f;
    private const float DegreesOffLink = 30;

    // How far an agent looks for the mesh, in metres: when it is switched on, and when it is warped.
    private const float ReachOfSwitch = 1;
    private const float ReachOfWarp = 0.3f;

    private readonly NavPath _path = new();
    private NavKind _kind = NavKind.All[0];
    private NavMesh? _mesh;
    private NavSpot _spot = NavSpot.None;
    private Vector3 _placed;
    private bool _held;
    private float? _reach = ReachOfSwitch;
    private Vector3? _destination;
    private int _areas = -1;
    private int _corner, _plannedVersion;
    private float _pace, _degreesOff;
    private bool _planStale;

    /// <summary>Name of the kind of walker whose mesh the agent uses.</summary>
    public string Agent
    {
        get => _kind.Name;
        set
        {
            _kind = NavKind.Of(value);
            (_mesh, _held, _reach) = (null, false, ReachOfSwitch);
        }
    }

    /// <summary>Metres a second.</summary>
    public float Speed { get; set; } = 3.5f;

    /// <summary>Metres a second at which the agent really walks now: fewer while it turns, 0 while it waits.</summary>
    public float Pace => OnLink ? Speed : _pace;

    /// <summary>Height of the body. Where the agent fits depends on its mesh, not on this.</summary>
    public float Height { get; set; } = 2;

    /// <summary>Height of the object's position above the floor.</summary>
    public float BaseOffset { get; set; }

    /// <summary>The areas that the agent may walk on, as bits. Without any it doesn't walk, but is still kept on the mesh.</summary>
    public int Areas
    {
        get => _areas;
        set
        {
            _planStale |= _areas != value;
            _areas = value;
        }
    }

    /// <summary>When off, the agent doesn't cross links by itself: other code must move the object across and call <see cref="FinishLink"/>.</summary>
    public bool CrossLinks { get; set; } = true;

    /// <summary>Whether mesh lies under the object.</summary>
    public bool OnMesh => (_held && !OnLink) || (Mesh is { } mesh && mesh.Find(Feet, ReachOfWarp, NavMesh.Upwards).Exists);

    public bool OnLink { get; private set; }

    /// <summary>The far end of the link that the agent is crossing.</summary>
    public Vector3 LinkEnd { get; private set; }

    /// <summary>May be written every frame; the same point changes nothing. Where no way leads there, the agent goes as near as it can.</summary>
    public Vector3 Destination
    {
        get => _destination ?? Transform.Position;
        set
        {
            if (_destination is { } old && Angles.Same(old, value)) return;
            _destination = value;
            _planStale = true;
        }
    }

    private NavMesh? Mesh => NavigationSystem.Current?.MeshOf(_kind);

    private Vector3 Feet => Transform.Position - new Vector3(0, BaseOffset, 0);

    /// <summary>Puts the object on the mesh near the point. When no mesh is near, the object stays exactly at the point until it is moved.</summary>
    public void Warp(Vector3 p)
    {
        Stop();
        OnLink = false;
        Transform.Position = p;
        (_held, _reach) = (false, Enabled ? ReachOfWarp : ReachOfSwitch);
        if (Running) Bind();
    }

    /// <summary>Halts at once, until a destination is written again.</summary>
    public void Stop()
    {
        _destination = null;
        _pace = 0;
        _path.Clear();
    }

    /// <summary>Puts the agent at the far end of the link that it is crossing. From there it walks on.</summary>
    public void FinishLink()
    {
        if (!OnLink) return;
        OnLink = false;
        Transform.Position = LinkEnd + new Vector3(0, BaseOffset, 0);
        (_held, _reach, _planStale) = (false, ReachOfSwitch, true);
        Bind();
    }

    internal override void OnRunning(bool running)
    {
        if (running)
        {
            NavigationSystem.Current?.Agents.Add(this);
            return;
        }
        NavigationSystem.Current?.Agents.Remove(this);
        // When only the object was switched off, the agent will go on as it was.
        if (Enabled) return;
        Stop();
        OnLink = false;
        (_held, _reach) = (false, ReachOfSwitch);
    }

    /// <summary>Keeps the object on the mesh after other code has moved it, or an obstacle has closed over it.</summary>
    internal void Hold()
    {
        if (OnLink || !Bind()) return;
        var at = Transform.Position;
        if (at == _placed && _mesh!.HasRoom(_spot)) return;
        _mesh!.Move(ref _spot, at.X - _placed.X, at.Z - _placed.Z);
        _planStale = true;
        Place();
    }

    internal void Walk(float seconds)
    {
        if (OnLink)
        {
            if (CrossLinks) Cross(seconds);
            else FollowMover(seconds);
            return;
        }
        if (!_held || _destination is not { } destination) return;
        if (_planStale || _plannedVersion != _mesh!.Version) Plan(destination);

        var share = MathF.Max(LeastShareOfSpeed, MathF.Cos(_degreesOff * MathF.PI / 180));
        _pace = MathF.Min(Speed * share, _pace + Acceleration * seconds);
        var from = _spot;
        var left = _pace * seconds;
        while (left > 0 && !OnLink)
        {
            if (_corner >= _path.Corners.Count)
            {
                _pace = 0;
                break;
            }
            var way = NavSolids.Flat(_path.Corners[_corner]) - new Vector2(_spot.X, _spot.Z);
            var length = way.Length();
            if (length <= AtCorner)
            {
                if (!PassCorner(seconds)) break;
                continue;
            }
            var step = MathF.Min(length, left);
            var before = _spot;
            _mesh!.Move(ref _spot, way.X / length * step, way.Y / length * step);
            left -= step;
            if (MathF.Abs(_spot.X - before.X) + MathF.Abs(_spot.Z - before.Z) > step * 0.1f) continue;
            // An obstacle has come in the way.
            _planStale = true;
            break;
        }
        if (from.X == _spot.X && from.Z == _spot.Z) return;
        Face(_spot.X - from.X, _spot.Z - from.Z, seconds);
        Place();
    }

    /// <summary>Turns to the next corner of the path. False when the agent has to wait, or has come onto a link.</summary>
    private bool PassCorner(float seconds)
    {
        if (_path.BridgeFrom(_corner) is not { } bridge)
        {
            _corner++;
            return true;
        }
        var endsThere = _path.EndsOnLink && _corner == _path.Corners.Count - 2;
        var (start, end) = (_path.Corners[_corner], _path.Corners[_corner + 1]);
        if (!endsThere) Face(end.X - start.X, end.Z - start.Z, seconds);
        if (endsThere || !bridge.Passable)
        {
            _pace = 0;
            return false;
        }
        if (_degreesOff > DegreesOffLink)
        {
            _pace = Speed * LeastShareOfSpeed;
            return false;
        }
        LinkEnd = end;
        OnLink = true;
        return false;
    }

    private void Plan(Vector3 destination)
    {
        (_planStale, _plannedVersion, _corner) = (false, _mesh!.Version, 1);
        _mesh.Path(_mesh.Field.Point(_spot), destination, _areas, _path);
        // When the agent stands at the end of a link, the path can begin with that link.
        if (_path.Corners.Count > 0 && _path.BridgeFrom(0) != null) _corner = 0;
    }

    private void Cross(float seconds)
    {
        var end = LinkEnd + new Vector3(0, BaseOffset, 0);
        var way = end - Transform.Position;
        var step = Speed * seconds;
        Face(way.X, way.Z, seconds);
        if (way.Length() <= step) FinishLink();
        else Transform.Position += Vector3.Normalize(way) * step;
    }

    /// <summary>While other code moves the agent across a link, the agent only turns to where it goes.</summary>
    private void FollowMover(float seconds)
    {
        var at = Transform.Position;
        Face(at.X - _placed.X, at.Z - _placed.Z, seconds);
        _placed = at;
    }

    private void Face(float dx, float dz, float seconds)
    {
        _degreesOff = 0;
        if (dx * dx + dz * dz < 1e-10f) return;
        var yaw = Transform.Euler.Y;
        var off = MathF.IEEERemainder(MathF.Atan2(dx, dz) * 180 / MathF.PI - yaw, 360);
        var most = DegreesPerSecond * seconds;
        Transform.Rotation = Angles.FromEuler(0, yaw + Math.Clamp(off, -most, most), 0);
        _degreesOff = MathF.Max(0, MathF.Abs(off) - most);
    }

    /// <summary>Finds the agent's place on the mesh, also when a new mesh was built. False while the object stands off the mesh.</summary>
    private bool Bind()
    {
        var mesh = Mesh;
        if (_held && mesh == _mesh) return true;
        if (mesh == null)
        {
            if (_held) (_held, _reach) = (false, ReachOfSwitch);
            return false;
        }
        var at = Transform.Position;
        if (_reach == null && !_held && mesh == _mesh && at == _placed) return false;

        // Other code may have moved the object since the last hold. Find the old place on the new mesh; Hold() then makes that move.
        var written = _held ? at - _placed : Vector3.Zero;
        var (reach, height) = _held ? (ReachOfSwitch, NavMesh.Upwards) : _reach is { } asked ? (asked, NavMesh.Upwards) : (0, NavKind.StepHeight);
        _spot = mesh.Find(at - written - new Vector3(0, BaseOffset, 0), reach, height);
        (_mesh, _held, _reach, _planStale, _placed) = (mesh, _spot.Exists, null, true, at);
        if (!_held) return false;
        Place();
        if (written != Vector3.Zero) Transform.Position += written;
        return true;
    }

    private void Place()
    {
        Transform.Position = _mesh!.Field.Point(_spot) + new Vector3(0, BaseOffset, 0);
        _placed = Transform.Position;
    }
}
