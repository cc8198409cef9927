namespace Noxel.Monster;

/// <summary>The monster's body: walks, looks, strikes, is held and stunned. The monster's brain decides what it does.</summary>
public sealed class MonsterController : WorldObjectController<MonsterModel>, ILocked, ISpawnObject, IBulletHitTarget, IMonsterController
{
    /// <summary>The spawn place at which the monster begins each day.</summary>
    private const string Bed = "monsterLair";

    private const float DistanceToMoveAfterLocked = 1;
    /// <summary>Metres from its destination at which the monster has arrived: anywhere, and at the door of a hiding place.</summary>
    private const float Arrived = 1, AtDoor = 0.5f;

    /// <summary>In a hunt the monster walks its way to the very end, since a player in a corner may stand beyond it.</summary>
    private const float Cornered = 0.2f;

    /// <summary>Metres from a destination within which the monster looks for floor that it can walk on.</summary>
    private const float NearMesh = 1;

    /// <summary>Seconds after the start of an attack by which its blow must have hit. Otherwise the attack is broken off.</summary>
    private const float LongestAttack = 2.4f;

    /// <summary>Seconds after the start of an attack at which the monster throws itself upon the player, how fast, and the distance that it keeps.</summary>
    private const float LungeAfter = 0.3f, LungeSpeed = 4, LungeDistance = 1.1f;

    /// <summary>The monster's build in metres: heights of knees and chest, half its width, and how far its arms reach to the side.</summary>
    private const float Knee = 0.45f, Chest = 1.2f, Girth = 0.28f, Arm = 0.8f;

    /// <summary>Metres from the player within which the monster strikes even where its arms have no room.</summary>
    private const float CloseBy = 1.4f;

    /// <summary>Seconds for which the monster stands still when it has heard something.</summary>
    private const float ListenTime = 1.5f;

    /// <summary>Seconds in which the monster turns to a player whom it has seen behind itself.</summary>
    private const float TurnTime = 0.7f;

    /// <summary>Metres from a sound, on a shelf or behind furniture, within which the monster looks for floor to stand on.</summary>
    private const float NearSound = 2;

    /// <summary>The player fits into corners where the monster can't walk. Its arms reach so many metres into them.</summary>
    private const float IntoCorners = 1.2f;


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
    private readonly RayHit[] _hits = new RayHit[1];
    private NavObstacle? _bulk;
    private Vector3? _seen, _noise, _step, _lastSeen, _heldAt, _destination;
    private Promise<bool>? _trapStunPromise;
    private float _attackStartTime = -1, _listensUntil, _turnsUntil, _viewAngle, _nearEnough;
    private bool _grabs;

    /// <summary>The cone in which the monster sees at present, in degrees. 0 until it first looks around: each day begins quietly.</summary>
    public float ViewAngle => Clock.Time < _turnsUntil ? Model.ExtendedViewAngle : _viewAngle;
    public bool Stunned { get; set; }

    /// <summary>When the stun began, in game time.</summary>
    public float StunStartTime { get; set; }
    public float StunDuration { get; set; }

    /// <summary>The monster's blow has hit the player.</summary>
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

    /// <summary>Where the monster is going; null while it stands.</summary>
    public Vector3? Destination => _destination;

    /// <summary>The place where the monster's day began, and near which it stays in the morning.</summary>
    public Vector3? Home { get; set; }
    public bool Moving => _destination != null;

    /// <summary>The monster has heard something, and stands still to listen.</summary>
    public bool Listens => Clock.Time < _listensUntil;

    /// <summary>Where the monster last saw or heard the player, or heard a thing.</summary>
    public Vector3? Lead { get; private set; }

    /// <summary>When the monster got its last lead, in game time.</summary>
    public float LeadTime { get; private set; }

    /// <summary>True from when the monster goes after the player until it walks its rounds again.</summary>
    public bool Hunts { get; set; }

    /// <summary>Where the monster was when the game was left in the middle of its hunt.</summary>
    public Vector3? LeftAt { get; private set; }

    /// <summary>True from the start of the monster's blow until it hits or is broken off.</summary>
    public bool Attacking => _attackStartTime >= 0;

    /// <summary>Switches the sound of the monster's steps and voice.</summary>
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
        _bulk = Object.Get<NavObstacle>();
        if (_bulk != null) _bulk.Enabled = false;
    }

    /// <summary>Puts the monster there as at the start of a day: free, and busy with nothing.</summary>
    public void Spawn(Position position)
    {
        _navMeshAgent.Enabled = true;
        ReleaseMonsterFromStun();
        (_attackStartTime, _viewAngle, _turnsUntil, _listensUntil) = (-1, 0, 0, 0);
        Home = position.Coords;
        (Transform.Position, Transform.Rotation) = (position.Coords, position.Rotation);
        _navMeshAgent.Warp(position.Coords);
    }

    /// <summary>Places the monster in a resumed game: at its bed, so that the player can look around first, or where it was if it was held there.</summary>
    /// <param name="lead">Where the monster last noticed the player whom it hunted.</param>
    public void SpawnAgain(Position last, bool held, Vector3? lead)
    {
        var bed = FindBed() is { } lair ? new Position(lair) : last;
        Spawn(held ? last : bed);
        Home = bed.Coords;
        (LeftAt, Lead) = (lead == null ? null : last.Coords, lead);
    }

    public void LockMovement() => LockMovementsCounter++;

    public void UnlockMovement() => LockMovementsCounter--;

    public void LockRotation() => LockRotationCounter++;

    public void UnlockRotation() => LockRotationCounter--;

    /// <summary>Walks there if a way leads near the destination. Otherwise the monster goes on with its old walk.</summary>
    public void Move(Vector3 destination) => TryMove(destination, NearMesh);

    /// <summary>Walks up to the door of a hiding place, closer than elsewhere, so that the monster's nails reach the wood.</summary>
    public void MoveToDoor(Vector3 door)
    {
        if (TryMove(door, NearMesh)) _nearEnough = AtDoor;
    }

    /// <summary>Whether a way leads there. The brain asks first and Move asks again in the same frame, so the answer is kept.</summary>
    public bool HasPath(Vector3 destination)
    {
        var question = (Transform.Position, destination, Clock.Frame);
        if (question != _question) (_question, _leads) = (question, Nav.Path(Transform.Position, destination, NavFilter, _path) && _path.Status == PathStatus.Complete);
        return _leads;
    }

    /// <summary>The way to the player, or to the place from which the monster's arms reach him.</summary>
    public bool FindWayTo(Vector3 player, NavPath way) =>
        Nav.Nearest(player, IntoCorners, NavFilter, out var near) && Nav.Path(Transform.Position, near, NavFilter, way)
        && (way.Status == PathStatus.Complete || Vector3.Distance(way.Corners[^1], player) < IntoCorners);

    public void StopMoving()
    {
        if (_destination == null) return;
        _destination = null;
        _navMeshAgent.Destination = Transform.Position;
    }

    /// <summary>True when the monster has arrived, and when it has no destination.</summary>
    public bool ReachedDestination() => _destination is not { } goal || IsNear(goal, _nearEnough);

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

    /// <summary>Goes to the place of the sound or, where no way leads there, to the nearest waypoint.</summary>
    public void MoveToHeardPosition()
    {
        if (_noise is { } place) MoveToLead(place);
    }

    public void MoveToFootStepPosition()
    {
        if ((Sense(SensorType.FOOTSTEPS) ?? _step) is { } step) MoveToLead(step);
        _step = null;
    }

    public void StopInvestigateNoize()
    {
        CurrentWaypoint = null;
        _noise = null;
    }

    /// <summary>The monster stands and listens before it goes anywhere. A player who knows the sound of that has a moment to hide.</summary>
    public void Listen()
    {
        Idle();
        _listensUntil = Clock.Time + ListenTime;
    }

    public void Chase()
    {
        if (_seen is not { } place) return;
        (_listensUntil, _step) = (0, null);
        Move(place);
        _nearEnough = Cornered;
        (Lead, LeadTime, _lastSeen) = (place, Clock.Time, place);
    }

    /// <summary>The monster has seen the player behind itself, and keeps him in sight while it turns.</summary>
    public void Startle()
    {
        _turnsUntil = Clock.Time + TurnTime;
        RestrictViewAngle();
    }

    /// <summary>True if the monster sees the player and the way to him leads ahead, not back.</summary>
    public bool SeesAhead() => _seen is { } place && HasPath(place) && Vector3.Dot(_path.Corners[1] - Transform.Position, Transform.Forward) > 0;

    public void MoveToLastPlayerPosition()
    {
        if (_lastSeen is { } place) Move(place);
    }

    /// <summary>The player has only just got out of the monster's sight: it guesses where he went and follows.</summary>
    public void GuessWay()
    {
        var player = _noxelWorld.Require().Player!.Transform.Position;
        if (_lastSeen is { } seen && Vector3.Distance(seen, player) < NearSound) MoveToLead(player);
    }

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
        PlayerAttacked = _grabs = Hunts = false;
        Lead = _lastSeen = LeftAt = _step = null;
        StopMoving();
        CurrentWaypoint = null;
    }

    public void RestrictViewAngle() => _viewAngle = Model.ViewAngle;

    public void ExtendViewAngle() => _viewAngle = Model.ExtendedViewAngle;

    /// <summary>Remembers where the monster saw the player. It can't see a player who crouches below something.</summary>
    public bool IsPlayerSpotted()
    {
        if (_playerService.Mode == PlayerMode.SIT && _playerService.HasBarrierAbovePlayer()) return false;
        _seen = Sense(SensorType.VISION);
        return _seen != null;
    }

    public bool IsNoizeHeard() => (_noise ??= Sense(SensorType.HEARING)) != null;

    /// <summary>Where the monster hears a noise, without making it go there.</summary>
    public Vector3? TakeNoise() => Sense(SensorType.HEARING);

    /// <summary>Makes the monster look for the player at that place. Its home is its bed again, even if the tutorial has led it elsewhere.</summary>
    public void Suspect(Vector3 place) => (_noise, Home) = (place, FindBed()?.Position ?? Home);

    /// <summary>True for another noise than the one that the monster is following. It then follows the new one.</summary>
    public bool IsNewNoizeHeard()
    {
        if (Sense(SensorType.HEARING) is not { } heard || _noise is { } known && Vector3.Distance(heard, known) < 1) return false;
        _noise = heard;
        return true;
    }

    public bool IsFootstepsHeard() => (Sense(SensorType.FOOTSTEPS) ?? _step) != null;

    /// <summary>Keeps a step that the monster hears now until it has time to follow it.</summary>
    public void RememberFootstep() => _step = Sense(SensorType.FOOTSTEPS) ?? _step;

    public bool IsPlayerAlive() => _playerService.IsPlayerAlive() && !PlayerAttacked;

    public bool CanAttack() => _playerService.IsPlayerAlive() && !IsMovementLocked && !Stunned && !_playerService.AnimationPlaying
        && (_grabs || IsPlayerSpotted() && IsInReach(_noxelWorld.Require().Player!.Transform.Position));

    /// <summary>The monster has pulled the player out of a hiding place, and may strike wherever he stands.</summary>
    public void Grab() => _grabs = true;

    public void PrepareHitPlayer()
    {
        Dispatch(new HitEvent(HitEvent.BEFORE_HIT));
        StopMoving();
        _grabs = false;
        (_navMeshAgent.Enabled, _agentLinkMover.Enabled) = (false, false);
        var way = _noxelWorld.Require().Player!.Transform.Position - Transform.Position;
        if (!Angles.IsZero(way with { Y = 0 })) Transform.Rotation = Angles.Look(way with { Y = 0 });
        _animationController.PlayAnimation(MonsterAnimationType.ATTACK);
        _attackStartTime = Clock.Time;
        _playerService.PrepareHit(MonsterHead).Done();
    }

    /// <summary>Called by the attack's animation at the moment when the claws hit.</summary>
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
        _animationController.ResetAllAnimatorParams().Done();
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

    /// <summary>Resolves with true when the monster's stun is over, or with false at once if the monster can't be stunned.</summary>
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
        if (_heldAt is { } place && !IsNear(place, DistanceToMoveAfterLocked))
        {
            // A monster that was pushed away while it was held must not walk on from there.
            _navMeshAgent.Areas = 0;
            _heldAt = null;
        }
        if (ReachedDestination()) StopMoving();
        else if (!IsMovementLocked && !Listens) Walk(_destination!.Value);
    }

    protected override void OnDisabled() => BreakOffAttack();

    private void Walk(Vector3 destination)
    {
        _navMeshAgent.Destination = destination;
        _navMeshAgent.Speed = Model.MoveSpeed;
        // The monster waits for a door to open.
        if (_navMeshAgent.Pace == 0) _animationController.PlayAnimation(MonsterAnimationType.IDLE);
        else _animationController.Walk(_navMeshAgent.Pace);
    }

    private bool TryMove(Vector3 destination, float nearMesh)
    {
        if (!HasPath(destination))
        {
            if (!Nav.Nearest(destination, nearMesh, NavFilter, out var near) || !HasPath(near)) return false;
            destination = near;
        }
        (_destination, _nearEnough) = (destination, Arrived);
        return true;
    }

    private void MoveToLead(Vector3 place)
    {
        (Lead, LeadTime) = (place, Clock.Time);
        // The monster is going there already, and searching for a way takes time.
        if (_destination is { } goal && Vector3.Distance(goal, place) < 0.3f) return;
        CurrentWaypoint = null;
        if (!TryMove(place, NearSound) && _waypointService.FindNearestWaypointToPosition(place) is { } waypoint) Move(waypoint.Transform.Position);
    }

    /// <summary>In a narrow doorway the monster's arms would reach through the frame. There it comes nearer before it strikes.</summary>
    private bool IsInReach(Vector3 victim)
    {
        if (!IsNear(victim, Model.AttackDistance)) return false;
        var way = (victim - Transform.Position) with { Y = 0 };
        var length = way.Length();
        if (length <= CloseBy) return true;
        var (chest, ahead) = (Transform.Position + new Vector3(0, Chest, 0), way / length);
        var aside = new Vector3(ahead.Z, 0, -ahead.X);
        return HasRoom(aside) && HasRoom(-aside);

        bool HasRoom(Vector3 arm) => IsFree(chest, arm, Arm) && IsFree(chest + arm * Arm, ahead, length - Girth);
    }

    private bool IsFree(Vector3 from, Vector3 way, float length) =>
        Physics.Ray(from, way, length, _hits, HouseRules.AllButPlayer) == 0 || _hits[0].Object.InParents<MonsterController>() == this;

    /// <summary>Keeps the monster at arm's length, since nearer the player would look at its neck. With no room behind it, it pushes him away instead.</summary>
    private void Lunge()
    {
        var victim = _noxelWorld.Require().Player!.Transform;
        var way = victim.Position - Transform.Position;
        // A player who is dragged out of a hiding place may stand beside the monster.
        if (!Angles.IsZero(way with { Y = 0 })) Transform.Rotation = Angles.Look(way with { Y = 0 });
        var (ahead, knee) = (way.Length() > 0.01f ? Vector3.Normalize(way) : Transform.Forward, new Vector3(0, Knee, 0));
        var step = Math.Clamp(way.Length() - LungeDistance, -LungeSpeed * Clock.Delta, LungeSpeed * Clock.Delta);
        // The way is tested at the height of the monster's knees, so that it lunges through doorways, but not over a table.
        if (IsFree(Transform.Position + knee, ahead * MathF.Sign(step), Girth)) Transform.Position += ahead * step;
        else if (step < 0 && IsFree(victim.Position + knee, ahead, Girth)) victim.Position -= ahead * step;
    }

    /// <summary>Ends an attack that hasn't hit, and releases the player, who was held for the blow.</summary>
    private void BreakOffAttack()
    {
        if (_attackStartTime < 0) return;
        _attackStartTime = -1;
        (_navMeshAgent.Enabled, _agentLinkMover.Enabled) = (true, true);
        if (_noxelWorld.Get().OrNull() is { Player: not null }) _playerService.CancelHit();
    }

    private void BeginStun(int seconds)
    {
        (Stunned, StunStartTime, StunDuration) = (true, Clock.Time, seconds);
        BreakOffAttack();
    }

    private void LockMonster()
    {
        _navMeshAgent.Stop();
        _agentLinkMover.Enabled = false;
        _heldAt = Transform.Position;
        if (_bulk != null) _bulk.Enabled = true;
    }

    private void UnlockMonster()
    {
        _navMeshAgent.Areas = -1;
        _agentLinkMover.Enabled = true;
        _heldAt = null;
        if (_bulk != null) _bulk.Enabled = false;
    }

    private Transform? FindBed() => _noxelWorld.Require().SpawnControllers.Find(static place => place.ContainerSpawnId == Bed)?.Transform;

    private Vector3? Sense(SensorType type) => _monsterSensorManager.Require().RequireSensor(type)?.Check();
}
