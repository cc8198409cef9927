namespace Noxel.Location;

/// <summary>A vase. It tips over when the player brushes against it, and the monster hears it break. Some vases stand up again later.</summary>
public sealed class DroppingObjectController : WorldObjectController<DroppingObjectModel>
{
    private const int Solid = 1 << (int)WorldLayers.GEOMETRY | 1 << (int)WorldLayers.FLOOR_FURNITURE;
    private const float Reach = 0.55f, Lift = 0.3f, Tumble = 5, Radius = 0.2f, Scatter = 0.4f;

    /// <summary>The vase breaks if its fall slows down by this much in one step, in metres per second.</summary>
    private const float BreakingImpact = 1.5f;

    /// <summary>The vase is stuck if it stays below this speed, in metres per second, for this time, in seconds.</summary>
    private const float StuckSpeed = 0.3f, StuckTime = 0.2f;

    [InjectComponent] private Body _rigidbody = null!;
    [InjectComponent] private SoundExtensionComponent _soundExtensionComponent = null!;
    [Inject] private TimerService _timerService = null!;
    private readonly RayHit[] _nearest = new RayHit[1];
    private Vector3 _defaultPosition;
    private Quaternion _defaultRotation;
    private float _speed, _still;
    private bool _dropped, _broken, _restored;

    /// <summary>Whether the vase has been tipped over. A saved game sets this, too; then the time until the vase stands up again starts anew.</summary>
    public bool Dropped
    {
        get => _dropped;
        set
        {
            _dropped = _restored = value;
            if (!value) return;
            // A vase that was saved in mid-air continues to fall.
            (_rigidbody.Kinematic, _rigidbody.Gravity) = (false, true);
            if (Model.RestoreDefault) Restore();
        }
    }

    public override void Init(DroppingObjectModel model)
    {
        base.Init(model);
        this.InjectComponents();
        SaltName();
        _rigidbody.Kinematic = true;
        (_defaultPosition, _defaultRotation) = (Transform.Position, Transform.Rotation);
        ShowPieces(false);
    }

    public void Drop(SceneObject player)
    {
        var way = FindRightDirection(player);
        _rigidbody.Gravity = true;
        _rigidbody.AddForce((way + new Vector3(0, Lift, 0)) * Model.DroppingPower);
        _rigidbody.Spin = Vector3.Cross(Vector3.UnitY, way) * Tumble;
    }

    /// <summary>The direction in which the vase falls: away from the player, or where it falls deepest, since most vases stand in front of a wall.</summary>
    public Vector3 FindRightDirection(SceneObject player)
    {
        var way = (Transform.Position - player.Transform.Position) with { Y = 0 };
        var away = way.Length() > 0.01f ? Vector3.Normalize(way) : Vector3.UnitZ;
        return new[] { 0, 1, -1, 2, -2, 3, -3, 4 }
            .Select(eighth => Vector3.Transform(away, Quaternion.CreateFromAxisAngle(Vector3.UnitY, eighth * MathF.PI / 4)))
            .MaxBy(Depth);
    }

    public void Restore() => _timerService.Wait(Model.RestoreTime).Done(() =>
    {
        if (!Alive) return;
        ShowPieces(false);
        _rigidbody.Kinematic = true;
        (Transform.Position, Transform.Rotation) = (_defaultPosition, _defaultRotation);
        _dropped = false;
    });

    protected override void OnTriggerEnter(Collider other)
    {
        if (_broken || other.Object.Get<PlayerController>() == null) return;
        _rigidbody.Kinematic = false;
        Drop(other.Object);
        if (_dropped) return;
        Dropped = true;
        _restored = false;
    }

    protected override void OnPhysicsStep()
    {
        if (!_dropped || _broken) return;
        var (before, speed) = (_speed, -_rigidbody.Velocity.Y);
        _speed = speed;
        // If a saved game puts the vase on the ground, it was already broken.
        if (_restored && Below(Transform.Position) < 0.05f) ShowPieces(true);
        else if (before > BreakingImpact && before - speed > BreakingImpact) Break();
        else SlipThrough();
        _restored = false;
    }

    /// <summary>If the vase is stuck, at an open door for example, or has only rolled over, it falls through all obstacles and breaks on the floor.</summary>
    private void SlipThrough()
    {
        if (_still < StuckTime)
        {
            _still = _rigidbody.Velocity.Length() < StuckSpeed ? _still + Clock.Delta : 0;
            if (_still < StuckTime) return;
            foreach (var collider in Object.GetAll<Collider>()) collider.Enabled = collider.IsTrigger;
        }
        if (Below(Transform.Position) < Radius + MathF.Max(0, _speed) * Clock.Delta) Break();
    }

    private void Break()
    {
        Settle();
        LeaveWalls();
        Settle();
        ShowPieces(true);
        if (Model.HasSound) _soundExtensionComponent.PlaySound(Model.SoundName);
        Dispatch(new NoizeEvent(NoizeEvent.SOUNDED, Model.NoizeLevel, Transform.Position));
    }

    private void Settle() => Transform.Position -= new Vector3(0, Below(Transform.Position) - 0.005f, 0);

    /// <summary>Makes room for the pieces, which would stick in a wall close by.</summary>
    private void LeaveWalls()
    {
        foreach (var way in new[] { Vector3.UnitX, -Vector3.UnitX, Vector3.UnitZ, -Vector3.UnitZ })
        {
            if (Physics.Ray(Transform.Position + new Vector3(0, 0.1f, 0), way, Scatter, _nearest, Solid) > 0)
                Transform.Position -= way * (Scatter - _nearest[0].Distance);
        }
    }

    /// <summary>Shows the vase broken or whole. The pieces are no obstacle for anybody.</summary>
    private void ShowPieces(bool broken)
    {
        (_broken, _speed, _still) = (broken, 0, 0);
        if (broken) (_rigidbody.Kinematic, Transform.Rotation) = (true, Quaternion.Identity);
        foreach (var collider in Object.GetAll<Collider>()) collider.Enabled = !broken;
        if (Object.Get<Animator>() is not { } animator) return;
        animator.SetBool("Whole", !broken);
        animator.SetBool("Broken", broken);
    }

    private float Depth(Vector3 way) =>
        Physics.Ray(Transform.Position, way, Reach + Scatter, _nearest, Solid) > 0 ? 0 : MathF.Round(Below(Transform.Position + way * Reach), 1);

    private float Below(Vector3 place) => Physics.Ray(place, -Vector3.UnitY, 4, _nearest, Solid) > 0 ? _nearest[0].Distance : 4;
}

public sealed class DecorController : WorldObjectController<DecorModel>, ISelectable
{
    private DefaultSelectableDelegate _selectable = null!;

    public float ReactDistance => _selectable.ReactDistance;
    public SceneObject Target => _selectable.Target;
    public bool Selected => _selectable.Selected;

    public override void Init(DecorModel model)
    {
        _selectable = Object.Add<DefaultSelectableDelegate>();
        _selectable.Init(model);
        base.Init(model);
        SaltName();
    }

    public void Select() => _selectable.Select();

    public void Deselect() => _selectable.Deselect();

    public bool IsReachable(float distance) => _selectable.IsReachable(distance);
}

/// <summary>A clown that jumps out of its box once, while the player looks at it. Until then the player only hears it.</summary>
public sealed class JumpingClownController : DistanceStateObjectController
{
    private const float InView = 0.8f;

    protected override bool MayWake(PlayerController player, ObjectState next)
    {
        var eyes = player.MainCameraContainer.Transform;
        return next != ObjectState.SCARING || Vector3.Dot(Vector3.Normalize(Transform.Position - eyes.Position), eyes.Forward) > InView;
    }

    protected override bool CanRestoreDefaultState(PlayerController player) => ObjectState != ObjectState.SCARING && base.CanRestoreDefaultState(player);
}

/// <summary>A head that follows the player with its eyes.</summary>
public sealed class TrackingHeadController : DistanceStateObjectController
{
    private TrackingHeadModel _model = null!;

    public override void Init(StateModel model)
    {
        _model = (TrackingHeadModel)model;
        base.Init(model);
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (_model.TrackingEnable && ObjectState == _model.ReactTrackingState && Player is { } player)
            _model.TrackingObject?.Transform.LookAt(player.MainCameraContainer.Transform.Position);
    }
}
