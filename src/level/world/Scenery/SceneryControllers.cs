namespace Noxel.Location;

/// <summary>A vase: tips over when the player brushes it, breaks where it hits the ground, and may stand again later. The monster hears it.</summary>
public sealed class DroppingObjectController : WorldObjectController<DroppingObjectModel>
{
    private const int Solid = 1 << (int)WorldLayers.GEOMETRY | 1 << (int)WorldLayers.FLOOR_FURNITURE;
    private const float Bears = 1.5f, Reach = 0.55f, Lift = 0.3f, Tumble = 5, Slow = 0.3f, Held = 0.2f, Radius = 0.2f, Scatter = 0.4f;

    [InjectComponent] private Body _rigidbody = null!;
    [InjectComponent] private SoundExtensionComponent _soundExtensionComponent = null!;
    [Inject] private TimerService _timerService = null!;
    private readonly RayHit[] _nearest = new RayHit[1];
    private Vector3 _defaultPosition;
    private Quaternion _defaultRotation;
    private float _speed, _still;
    private bool _dropped, _broken, _restored;

    /// <summary>Set for a saved game: its time to stand up again begins anew.</summary>
    public bool Dropped
    {
        get => _dropped;
        set
        {
            _dropped = _restored = value;
            if (!value) return;
            // One that was saved in mid-air falls on.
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

    /// <summary>Away from the player, unless it falls deeper elsewhere: most stand before a wall.</summary>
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
        // What a saved game puts on the ground lay there in pieces.
        if (_restored && Below(Transform.Position) < 0.05f) ShowPieces(true);
        else if (before > Bears && before - speed > Bears) Break();
        else SlipThrough();
        _restored = false;
    }

    /// <summary>One that an open door holds at the table, or that has only rolled over, goes on down and breaks there.</summary>
    private void SlipThrough()
    {
        if (_still < Held)
        {
            _still = _rigidbody.Velocity.Length() < Slow ? _still + Clock.Delta : 0;
            if (_still < Held) return;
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

    /// <summary>They lie around its place, and nobody stumbles over them.</summary>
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

/// <summary>Jumps out of its box once, before the player's eyes; until then one only hears it.</summary>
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
