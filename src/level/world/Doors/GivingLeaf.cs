namespace Noxel.Location;

/// <summary>The leaf of an open door gives way to player and monster, and swings back behind them.</summary>
public sealed class GivingLeaf : SceneComponent
{
    private const float Length = 0.96f;

    /// <summary>Metres from the leaf to the middle of somebody who touches it.</summary>
    private const float Girth = 0.3f;

    /// <summary>Seconds in which about two thirds of a turn are done.</summary>
    private const float GiveTime = 0.04f, ReturnTime = 0.25f;

    /// <summary>The leaf turns no farther than this, in degrees.</summary>
    private const float Widest = 170;
    private const float Unseen = 0.3f;

    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    private DoorController? _door;
    private Animator _animator = null!;
    private MonsterController? _monster;
    private float _open;
    private bool _wasOpen, _given;

    /// <summary>Whether the door stands open. A leaf that still swings gives no way.</summary>
    public bool Open => _door is { Opened: true, DoorMoving: false };

    private float Angle
    {
        get
        {
            var along = Vector3.Transform(Vector3.UnitZ, Transform.LocalRotation);
            return float.RadiansToDegrees(MathF.Atan2(along.X, along.Z));
        }
        set => Transform.LocalRotation = Angles.FromEuler(0, value, 0);
    }

    protected override void OnStarted()
    {
        AppContext.Inject(this);
        _animator = Object.Parent!.RequireComponent<Animator>();
    }

    // After the animator, which holds the leaf while nobody touches it.
    protected override void OnLateUpdate()
    {
        _door ??= Object.InParents<DoorController>();
        if (!Open || _world.Get() is not { } world)
        {
            _wasOpen = _given = false;
            return;
        }
        if (!_wasOpen) (_wasOpen, _monster) = (true, world.FindComponent<MonsterController>());
        var angle = Angle;
        if (!_given) _open = angle;
        var (least, most) = (-Widest, Widest);
        if (world.Player is { } player) MakeRoom(Cover(player.Transform.Position), angle, ref least, ref most);
        var its = _monster is { Alive: true, Object.ActiveInScene: true } monster ? Cover(monster.Transform.Position) : null;
        MakeRoom(its, angle, ref least, ref most);
        // Between the two there is no room for the leaf, so it swings to the monster's other side.
        if (least > most && its is var (from, to)) least = most = angle < (from + to) / 2 ? to : from;
        var goal = Math.Clamp(_open, least, MathF.Max(least, most));
        if (!_given && goal == _open) return;
        var touched = angle < least || angle > most;
        angle += (goal - angle) * (1 - MathF.Exp(-Clock.Delta / (touched ? GiveTime : ReturnTime)));
        _given = MathF.Abs(angle - _open) > Unseen || goal != _open;
        _animator.Enabled = !_given;
        Angle = _given ? angle : _open;
    }

    /// <summary>Keeps the leaf on the side of a body where it is.</summary>
    private static void MakeRoom((float From, float To)? body, float angle, ref float least, ref float most)
    {
        if (body is not var (from, to)) return;
        if (angle < (from + to) / 2) most = MathF.Min(most, from);
        else least = MathF.Max(least, to);
    }

    /// <summary>The angles at which the leaf would touch the body; null when it is out of reach.</summary>
    private (float From, float To)? Cover(Vector3 body)
    {
        var place = Transform.Parent!.ToLocal(body) - Transform.LocalPosition;
        var distance = new Vector2(place.X, place.Z).Length();
        if (MathF.Abs(place.Y) > 1 || distance > Length + Girth) return null;
        // Near the door's end only its edge touches the body.
        var half = distance * distance - Girth * Girth < Length * Length
            ? MathF.Asin(MathF.Min(1, Girth / distance))
            : MathF.Acos((distance * distance + Length * Length - Girth * Girth) / (2 * distance * Length));
        var (towards, room) = (float.RadiansToDegrees(MathF.Atan2(place.X, place.Z)), float.RadiansToDegrees(half));
        return (towards - room, towards + room);
    }
}
