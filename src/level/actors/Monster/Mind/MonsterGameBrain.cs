namespace Noxel.Monster;

/// <summary>What the monster is able to do on this level.</summary>
public enum MonsterAbility
{
    ATTACK = 0,
    CHASE = 1,
    PURSUIT = 2,
    PATROL_IN_PATH = 3,
    SEARCH_IN_AREA = 4,
    CAN_SEE_PLAYER = 5,
    CAN_HEAR_FOOTSTEPS = 6,
    CAN_HEAR_NOIZE = 7,
    CAN_BE_LOCKED = 8,
    CAN_SET_TRAPS = 9,
    CAN_SEARCH_SAFE_PLACE = 10,
    CAN_BE_STUNNED = 11,
}

/// <summary>
/// The monster's AI, a behaviour tree: strikes, chases, searches, follows noises, and walks its rounds in between. A task
/// that takes longer decides for itself when something more important has come up.
/// </summary>
public sealed partial class MonsterGameBrain : GameEventDispatcher, IMonsterBrain
{
    private const float SEARCH_IN_AREA_DURATION = 6;
    private const float SETTING_TRAP_DURATION = 2.5f;
    private const float ENABLED_ABILITY_SET_TRAPS_TIME = 20;
    private const float PAUSE_DURATION_BETWEEN_HEARING_FOOTSTEP = 2;

    /// <summary>From farther away it can't try doors or look into cupboards.</summary>
    private const float Reach = 1.6f;

    private static readonly MonsterState[] _checkDoorCollisionMonsterStates =
    [
        MonsterState.CHASING_PLAYER, MonsterState.PATROLLING, MonsterState.PURSUE, MonsterState.INVESTIGATING_NOIZE,
        MonsterState.HEARD_FOOTSTEP, MonsterState.SEARCH_SAFE_PLACE,
    ];

    private readonly Dictionary<MonsterAbility, bool> _monsterAbilities = Enum.GetValues<MonsterAbility>().ToDictionary(ability => ability, _ => true);
    [Inject] private WaypointService _waypointService = null!;
    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    [Inject] private LocationObjectCreateService _createService = null!;
    [Inject] private SafePlaceWorldService _safePlaceWorldService = null!;
    [Inject] private SessionRepository _sessionRepo = null!;
    private MonsterController _monster = null!;
    private BehaviourTree? _root;
    private MonsterState _currentState;
    private float _patrolStartTime;
    private float _settingTrapStartTime;
    private float _timeHeardFootstep;
    private float _startBrainTime;
    private Headway _headway;

    public bool Active { get; set; } = true;

    private MonsterState State
    {
        get => _currentState;
        set
        {
            _currentState = value;
            Dispatch(new MonsterStateEvent(MonsterStateEvent.CHANGED, value));
        }
    }

    public MonsterBrainType GetMonsterBrainType() => MonsterBrainType.GAME_BRAIN;

    public bool IsPlayerAttacked() => _monster.PlayerAttacked;

    public void Move(WaypointController waypoint)
    {
    }

    public void Restart()
    {
        _root?.Reset();
        _monster.ResetMonsterController();
        _monster.StopInvestigateNoize();
        _monster.StopMovingToWaypoint();
        State = MonsterState.IDLE;
        _patrolStartTime = 0;
        _startBrainTime = Clock.Time;
    }

    /// <summary>Goes on with what it is about, or decides anew.</summary>
    public void Tick() => _root!.Tick();

    protected override void OnCreated()
    {
        AppContext.Inject(this);
        _monster = Object.RequireComponent<MonsterController>();
        var session = _sessionRepo.Require().Monster;
        _monsterAbilities[MonsterAbility.CAN_SEE_PLAYER] = session.VisionEnabled;
        _monsterAbilities[MonsterAbility.CAN_HEAR_FOOTSTEPS] = session.CanHearPlayer;
        _monsterAbilities[MonsterAbility.CAN_SET_TRAPS] = session.TrapCount > 0;
        _monsterAbilities[MonsterAbility.CAN_BE_STUNNED] = session.CanBeLocked;
        _root = BuildTree();
        _startBrainTime = Clock.Time;
    }

    protected override void OnUpdate()
    {
        if (Active) Tick();
    }

    /// <summary>A door that is shut in its face opens again.</summary>
    protected override void OnTriggerStay(Collider other)
    {
        if (Active && _checkDoorCollisionMonsterStates.Contains(State)) MonsterDoors.Open(other, _monster);
    }

    private bool Can(MonsterAbility ability) => _monsterAbilities[ability];

    private TreeNode Able(MonsterAbility ability)
    {
        var able = Can(ability);
        return TreeNode.Condition(() => able);
    }

    private BehaviourTree BuildTree() => new(TreeNode.Sequence(
        TreeNode.Condition(_monster.IsPlayerAlive),
        TreeNode.Selector(HuntPlayer(), InvestigateHouse()),
        TreeNode.Condition(IsPlayerAttacked),
        TreeNode.Do(() =>
        {
            State = MonsterState.VICTORY;
            _monster.SetAnimation(MonsterAnimationType.VICTORY);
        })));

    private TreeNode HuntPlayer() => TreeNode.Selector(
        TreeNode.Sequence(Able(MonsterAbility.ATTACK), TreeNode.Condition(_monster.CanAttack), TreeNode.Action(AttackAction)),
        TreeNode.Sequence(Able(MonsterAbility.CAN_BE_STUNNED), TreeNode.Condition(IsStunned), TreeNode.Action(PlayStunnedAnimation)),
        TreeNode.Sequence(Able(MonsterAbility.CAN_BE_LOCKED), TreeNode.Condition(IsLocked), TreeNode.Action(PlayLockedAnimation)),
        TreeNode.Sequence(Able(MonsterAbility.CHASE), TreeNode.Condition(IsPlayerSpotted), TreeNode.Action(ChasePlayer)),
        TreeNode.Sequence(
            Able(MonsterAbility.CAN_SEARCH_SAFE_PLACE), TreeNode.Condition(CanSearchSafePlace), TreeNode.Action(MoveToSafePlacePosition),
            TreeNode.Do(_safePlaceWorldService.Exit), TreeNode.Do(() => State = MonsterState.CHASING_PLAYER)),
        TreeNode.Sequence(
            Able(MonsterAbility.PURSUIT), TreeNode.Condition(CanPursuitPlayer), TreeNode.Do(() => State = MonsterState.PURSUE),
            TreeNode.Do(_monster.StopInvestigateNoize), TreeNode.Do(PrepareMoveToLastPlayerPosition), TreeNode.Action(PursuitPlayer),
            TreeNode.Do(EndPursuit)),
        TreeNode.Sequence(
            Able(MonsterAbility.CAN_HEAR_FOOTSTEPS), TreeNode.Condition(IsFootstepsHeared), TreeNode.Do(PrepareMoveToFootStepPosition),
            TreeNode.Action(() => MoveOnPath(MonsterState.HEARD_FOOTSTEP, _monster.StopInvestigateNoize)),
            TreeNode.Do(_monster.StopInvestigateNoize)));

    private TreeNode InvestigateHouse() => TreeNode.Selector(
        TreeNode.Sequence(
            Able(MonsterAbility.CAN_HEAR_NOIZE), TreeNode.Condition(NoizeHeared),
            TreeNode.Condition(() => !CanInterruptAction(MonsterState.INVESTIGATING_NOIZE)), TreeNode.Do(PrepareMoveToHearedPosition),
            TreeNode.Action(() => MoveOnPath(MonsterState.INVESTIGATING_NOIZE)), TreeNode.Do(_monster.StopInvestigateNoize)),
        TreeNode.Sequence(
            Able(MonsterAbility.PATROL_IN_PATH), TreeNode.Condition(() => State == MonsterState.IDLE), TreeNode.Do(PreparePatrolPath),
            TreeNode.Action(() => MoveOnPath(MonsterState.PATROLLING)), TreeNode.Do(_monster.StopMovingToWaypoint)),
        TreeNode.Sequence(
            Able(MonsterAbility.CAN_SET_TRAPS), TreeNode.Condition(CanSetTrapInPoint), TreeNode.Do(() => _settingTrapStartTime = Clock.Time),
            TreeNode.Action(SetTrapInPoint), TreeNode.Condition(RemoveInstallTrapFlagAtNearWaypoint)),
        TreeNode.Sequence(
            Able(MonsterAbility.SEARCH_IN_AREA), TreeNode.Do(() => _patrolStartTime = Clock.RealTime), TreeNode.Action(SearchInArea)));

    private bool IsPlayerSpotted() => Can(MonsterAbility.CAN_SEE_PLAYER) && _monster.IsPlayerSpotted();

    private bool IsFootstepsHeared() => Can(MonsterAbility.CAN_HEAR_FOOTSTEPS) && _monster.IsFootstepsHeard();

    private bool NoizeHeared() => Can(MonsterAbility.CAN_HEAR_NOIZE) && _monster.IsNoizeHeard();

    private bool IsStunned()
    {
        if (!_monster.IsPlayerAlive()) _monster.Stunned = false;
        return _monster.Stunned;
    }

    private bool IsLocked() => _monster.IsMovementLocked;

    private bool CanSearchSafePlace() => State == MonsterState.CHASING_PLAYER && _safePlaceWorldService.IsPlayerInSafePlace();

    private bool CanPursuitPlayer() => State == MonsterState.CHASING_PLAYER && !_safePlaceWorldService.IsPlayerInSafePlace();

    private bool CanSetTraps() => _monster.HasTrapsCount() && Clock.Time >= _startBrainTime + ENABLED_ABILITY_SET_TRAPS_TIME;

    private bool CanSetTrapInPoint() =>
        CanSetTraps() && !IsPlayerSpotted() && State != MonsterState.PURSUE && !IsFootstepsHeared() && !NoizeHeared()
        && _waypointService.FindNearestWaypointToPosition(_monster.Transform.Position) is { } waypoint && waypoint.CanInstallTrap();

    /// <summary>Whether something matters more than what it is about.</summary>
    private bool CanInterruptAction(MonsterState state)
    {
        if (IsPlayerSpotted()) return true;
        return state switch
        {
            MonsterState.INVESTIGATING_NOIZE => IsLocked() || IsFootstepsHeared() || _monster.IsNewNoizeHeard() || IsStunned(),
            // The point that it walks to counts as heard, so only others may turn it away.
            MonsterState.HEARD_FOOTSTEP => IsLocked() || IsStunned()
                || (Clock.RealTime >= _timeHeardFootstep + PAUSE_DURATION_BETWEEN_HEARING_FOOTSTEP && (IsFootstepsHeared() || IsNewNoizeHeared())),
            _ => NoizeHeared() || IsFootstepsHeared() || IsLocked() || IsStunned(),
        };
    }

    private bool IsNewNoizeHeared() => Can(MonsterAbility.CAN_HEAR_NOIZE) && _monster.IsNewNoizeHeard();

    /// <summary>Tells a walker that comes nearer from one that is cut off.</summary>
    private struct Headway
    {
        private const float Patience = 3;
        private const float Step = 0.5f;

        private Vector3 _from;
        private float _since;

        public void Begin(Vector3 from) => (_from, _since) = (from, Clock.Time);

        public bool IsStuck(Vector3 at)
        {
            if (Vector3.Distance(at, _from) > Step) Begin(at);
            return Clock.Time > _since + Patience;
        }
    }
}

/// <summary>How the monster meets doors.</summary>
internal static class MonsterDoors
{
    /// <summary>They swing away from it.</summary>
    public static void Open(Collider touched, MonsterController monster)
    {
        if (touched.Object.Get<DoorController>() is { } door && door.CanAiInteract()) door.AiInteract(monster.Position);
    }
}
