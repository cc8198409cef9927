namespace Noxel.Monster;

/// <summary>The monster's body: walks, looks, strikes, is held and stunned. Its brain decides, this carries out.</summary>
public sealed class MonsterController : WorldObjectController<MonsterModel>, ILocked, ISpawnObject, IBulletHitTarget, IMonsterController
{
    private const float DISTANCE_TO_MOVE_AFTER_LOCKED = 1;
    private const float Arrived = 1;
    private const float NearMesh = 1;

    /// <summary>From the start of an attack to the latest moment of its blow.</summary>
    private const float LongestAttack = 2.4f;

    /// <summary>From the start of an attack until it throws itself upon its victim, how fast, and how near.</summary>
    private const float LungeAfter = 0.3f, LungeSpeed = 4, LungeDistance = 1.1f;

    /// <summary>Seconds that it stands still when it has heard something.</summary>
    private const float ListenTime = 1;

    private readonly NavPath _path = new();
    private (Vector3 From, Vector3 To, int Frame) _question;
    private bool _leads;
    [InjectComponent] private NavAgent _navMeshAgent = null!;
    [InjectComponent] private AgentLinkMover _agentLinkMover = null!;
    [Inject] private IoCProvider<MonsterSensorManager> _monsterSensorManager = null!;
    [Inject] private PlayerService _playerService = null!;
    [Inject] private WaypointService _waypointService = null!;
    [Inject] private IoCProvider<NoxelWorld> _noxelWorld = null!;
    private MonsterAnimationController _animationController = null!;
    private Vector3 _lastVisionPoint, _noizeLocationPoint, _lastPlayerSpottedPosition, _lockedPosition;
    private Vector3? _destination;
    private Promise<bool>? _trapStunPromise;
    private float _attackStartTime = -1, _listensUntil;

    /// <summary>The cone in force, in degrees. 0 until the monster first looks around: the night begins quietly.</summary>
    public float ViewAngle { get; private set; }
    public bool Stunned { get; set; }

    /// <summary>In game time.</summary>
    public float StunStartTime { get; set; }
    public float StunDuration { get; set; }

    /// <summary>The blow has hit.</summary>
    public bool PlayerAttacked { get; set; }
    public WaypointController? CurrentWaypoint { get; set; }
    public NavFilter NavFilter { get; } = new() { Agent = NavMeshService.MONSTER_AGENT_NAME };
    public SceneObject MonsterHead => Model.MonsterHead;
    public Position Position => new(Transform);
    public float ViewDistance => Model.ViewDistance;
    public float HearingPlayerDistance => Model.HearingPlayerDistance;
    public float HearingObjectsDistance => Model.HearingObjectsDistance;
    public float HeartbeatDistance => Model.HeartbeatDistance;
    public bool CanBeLocked => Model.CanBeLocked;
    public int LockMovementsCounter { get; set; }
    public int LockRotationCounter { get; set; }
    public bool IsMovementLocked => LockMovementsCounter != 0;
    public bool IsRotationLocked => LockRotationCounter != 0;

    /// <summary>Where it goes; none when it stands.</summary>
    public Vector3? Destination => _destination;
    public bool Moving => _destination != null;

    /// <summary>Between the start of a blow and its hit.</summary>
    public bool Attacking => _attackStartTime >= 0;

    /// <summary>Feet and throat.</summary>
    public bool AudioEnabled
    {
        set => Object.AllInChildren<SoundSource>(inactive: true).ForEach(source => source.Enabled = value);
    }

    public override void Init(MonsterModel model)
    {
        base.Init(model);
        this.InjectComponents();
        _navMeshAgent.Speed = model.MoveSpeed;
        _animationController = Object.Add<MonsterAnimationController>();
    }

    /// <summary>The start of a day.</summary>
    public void Spawn(Position position)
    {
        _navMeshAgent.Enabled = true;
        ReleaseMonsterFromStun();
        _attackStartTime = -1;
        (Transform.Position, Transform.Rotation) = (position.Coords, position.Rotation);
        _navMeshAgent.Warp(position.Coords);
    }

    public void LockMovement() => LockMovementsCounter++;

    public void UnlockMovement() => LockMovementsCounter--;

    public void LockRotation() => LockRotationCounter++;

    public void UnlockRotation() => LockRotationCounter--;

    /// <summary>Walks there if a way leads near it. Where none does, an old walk goes on.</summary>
    public void Move(Vector3 destination)
    {
        if (!HasPath(destination))
        {
            if (!Nav.Nearest(destination, NearMesh, NavFilter, out var near) || !HasPath(near)) return;
            destination = near;
        }
        _destination = destination;
    }

    /// <summary>Whoever chooses a goal asks, and so does the walk there in the same frame: it looks once.</summary>
    public bool HasPath(Vector3 destination)
    {
        var question = (Transform.Position, destination, Clock.Frame);
        if (question != _question) (_question, _leads) = (question, Nav.Path(Transform.Position, destination, NavFilter, _path) && _path.Status == PathStatus.Complete);
        return _leads;
    }

    public void StopMoving()
    {
        if (_destination == null) return;
        _destination = null;
        _navMeshAgent.Destination = Transform.Position;
    }

    /// <summary>True also for one that goes nowhere.</summary>
    public bool ReachedDestination() => _destination is not { } goal || IsNear(goal, Arrived);

    public bool IsNear(Vector3 point, float distance) => Vector3.Distance(Transform.Position, point) < distance;

    public void MoveToWaypoint(WaypointController waypoint)
    {
        _waypointService.SetWaypointCurrent(waypoint);
        CurrentWaypoint = waypoint;
        Move(waypoint.Transform.Position);
    }

    public void StopMovingToWaypoint()
    {
        StopMoving();
        CurrentWaypoint = null;
        _waypointService.ClearAllWaypointsStatus();
    }

    public void MoveToHeardPosition()
    {
        if (_waypointService.FindNearestWaypointToPosition(_noizeLocationPoint) is { } waypoint) MoveToWaypoint(waypoint);
    }

    public void MoveToFootStepPosition()
    {
        _noizeLocationPoint = _noxelWorld.Require().Player!.Transform.Position;
        MoveToHeardPosition();
    }

    public void StopInvestigateNoize()
    {
        CurrentWaypoint = null;
        _noizeLocationPoint = Vector3.Zero;
    }

    /// <summary>Wherever it is sent now, it first stands and listens. Whoever knows the sound has a moment left.</summary>
    public void Listen()
    {
        Idle();
        _listensUntil = Clock.Time + ListenTime;
    }

    public void Chase()
    {
        _listensUntil = 0;
        Move(_lastVisionPoint);
        _lastPlayerSpottedPosition = _lastVisionPoint;
    }

    public void MoveToLastPlayerPosition() => Move(_lastPlayerSpottedPosition);

    public void Idle()
    {
        StopMoving();
        _animationController.PlayAnimation(MonsterAnimationType.IDLE);
    }

    public void Rotate(Vector3 point)
    {
        var way = Angles.Look(point - Transform.Position);
        var turned = Angles.Lerp(Transform.Rotation, way, Clock.Delta * Model.XRotateSpeed);
        Transform.Rotation = Angles.FromEuler(0, Angles.ToEuler(turned).Y, 0);
    }

    public IPromise SetAnimation(MonsterAnimationType type)
    {
        _animationController.PlayAnimation(type);
        return Promise.Resolved();
    }

    public void ResetMonsterController()
    {
        PlayerAttacked = false;
        StopMoving();
        CurrentWaypoint = null;
    }

    public void RestrictViewAngle() => ViewAngle = Model.ViewAngle;

    public void ExtendViewAngle() => ViewAngle = Model.ExtendedViewAngle;

    /// <summary>Remembers where it saw the player.</summary>
    public bool IsPlayerSpotted()
    {
        if (_playerService.HasBarrierAbovePlayer()) return false;
        _lastVisionPoint = Sense(SensorType.VISION);
        return !Angles.IsZero(_lastVisionPoint);
    }

    public bool IsNoizeHeard()
    {
        if (Angles.IsZero(_noizeLocationPoint)) _noizeLocationPoint = Sense(SensorType.HEARING);
        return !Angles.IsZero(_noizeLocationPoint);
    }

    /// <summary>Another noise than the one that it follows.</summary>
    public bool IsNewNoizeHeard()
    {
        var heard = Sense(SensorType.HEARING);
        if (Angles.IsZero(heard) || Vector3.Distance(heard, _noizeLocationPoint) < 1) return false;
        _noizeLocationPoint = heard;
        return true;
    }

    public bool IsFootstepsHeard() => !Angles.IsZero(Sense(SensorType.FOOTSTEPS));

    public bool IsPlayerAlive() => _playerService.IsPlayerAlive() && !PlayerAttacked;

    public bool CanAttack() => _playerService.IsPlayerAlive() && !IsMovementLocked && !_playerService.AnimationPlaying && IsPlayerSpotted()
        && Vector3.Distance(_lastVisionPoint, Transform.Position) <= Model.AttackDistance;

    public void PrepareHitPlayer()
    {
        Dispatch(new HitEvent(HitEvent.BEFORE_HIT));
        StopMoving();
        (_navMeshAgent.Enabled, _agentLinkMover.Enabled) = (false, false);
        var way = _noxelWorld.Require().Player!.Transform.Position - Transform.Position;
        if (!Angles.IsZero(way with { Y = 0 })) Transform.Rotation = Angles.Look(way with { Y = 0 });
        _animationController.PlayAnimation(MonsterAnimationType.ATTACK);
        _attackStartTime = Clock.Time;
        _playerService.PrepareHit(MonsterHead).Done();
    }

    /// <summary>Called by the attack's animation when the claws are there.</summary>
    public void OnAttacked()
    {
        if (_attackStartTime < 0) return;
        _attackStartTime = -1;
        PlayerAttacked = true;
    }

    public void CriticalHit() => Dispatch(new HitEvent(HitEvent.CRITICAL_HIT));

    public void Lock()
    {
        StopMoving();
        LockMonster();
        _animationController.PlayAnimation(MonsterAnimationType.LOCK);
    }

    public void ReleaseLocked()
    {
        UnlockMonster();
        _animationController.ResetAllAnimatorParams();
    }

    public void Stun()
    {
        StopMoving();
        LockMonster();
        _animationController.PlayAnimation(MonsterAnimationType.STUNNED);
    }

    public void ReleaseMonsterFromStun()
    {
        Stunned = false;
        ReleaseLocked();
        var trap = _trapStunPromise;
        _trapStunPromise = null;
        trap?.Resolve(true);
    }

    /// <summary>Answers when the stun is over; false at once when it can't be stunned.</summary>
    public IPromise<bool> HitByTrap(int stunTime)
    {
        var answer = new Promise<bool>();
        if (Stunned || !CanBeLocked) answer.Resolve(false);
        else
        {
            BeginStun(stunTime);
            _trapStunPromise = answer;
        }
        return answer;
    }

    public void HitByBullet(BulletType bulletType, int stunTime)
    {
        if (bulletType == BulletType.STUN_BULLET && !Stunned && CanBeLocked) BeginStun(stunTime);
    }

    public void SetTrap()
    {
        StopMoving();
        _animationController.PlayAnimation(MonsterAnimationType.SETTING_TRAP);
    }

    public IPromise SetTrapCharged()
    {
        Model.TrapsCount--;
        return _animationController.ResetAllAnimatorParams();
    }

    public bool HasTrapsCount() => Model.TrapsCount > 0;

    protected override void OnUpdate()
    {
        if (_attackStartTime >= 0 && Clock.Time > _attackStartTime + LongestAttack) BreakOffAttack();
        if (_attackStartTime >= 0 && Clock.Time > _attackStartTime + LungeAfter) Lunge();
        if (!Angles.IsZero(_lockedPosition) && !IsNear(_lockedPosition, DISTANCE_TO_MOVE_AFTER_LOCKED))
        {
            // Whoever was pushed away while held must not walk on from there.
            _navMeshAgent.Areas = 0;
            _lockedPosition = Vector3.Zero;
        }
        if (ReachedDestination()) StopMoving();
        else if (!IsMovementLocked && Clock.Time >= _listensUntil) Walk(_destination!.Value);
    }

    protected override void OnDisabled() => BreakOffAttack();

    private void Walk(Vector3 destination)
    {
        _navMeshAgent.Destination = destination;
        _navMeshAgent.Speed = Model.MoveSpeed;
        // It waits for a door to open.
        if (_navMeshAgent.Pace == 0) _animationController.PlayAnimation(MonsterAnimationType.IDLE);
        else _animationController.Walk(_navMeshAgent.Pace);
    }

    private void Lunge()
    {
        var way = _noxelWorld.Require().Player!.Transform.Position - Transform.Position;
        var free = way.Length() - LungeDistance;
        if (free <= 0) return;
        var next = Transform.Position + Vector3.Normalize(way) * MathF.Min(free, LungeSpeed * Clock.Delta);
        // Not over a table.
        if (Nav.Nearest(next, 0.1f, NavFilter, out var floor)) Transform.Position = floor;
    }

    /// <summary>The player waits for a blow that will not come.</summary>
    private void BreakOffAttack()
    {
        if (_attackStartTime < 0) return;
        _attackStartTime = -1;
        (_navMeshAgent.Enabled, _agentLinkMover.Enabled) = (true, true);
        if (_noxelWorld.Get().OrNull() is { Player: not null }) _playerService.CancelHit();
    }

    private void BeginStun(int seconds) => (Stunned, StunStartTime, StunDuration) = (true, Clock.Time, seconds);

    private void LockMonster()
    {
        _navMeshAgent.Stop();
        _agentLinkMover.Enabled = false;
        _lockedPosition = Transform.Position;
    }

    private void UnlockMonster()
    {
        _navMeshAgent.Areas = -1;
        _agentLinkMover.Enabled = true;
        _lockedPosition = Vector3.Zero;
    }

    /// <summary>Zero when nothing is perceived.</summary>
    private Vector3 Sense(SensorType type) => _monsterSensorManager.Require().RequireSensor(type)?.Check() ?? Vector3.Zero;
}
