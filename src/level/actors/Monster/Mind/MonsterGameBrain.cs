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
    private const float SearchInAreaDuration = 6;
    private const float SettingTrapDuration = 2.5f;
    private const float EnabledAbilitySetTrapsTime = 20;

    /// <summary>Seconds for which the monster follows a player whom it doesn't see, and for which it then ignores his steps.</summary>
    private const float TrailTime = 12, Weariness = 12;

    /// <summary>Seconds for which the monster remembers steps that fell silent. If it hears more meanwhile, it goes there even if they stop again.</summary>
    private const float Suspicion = 8;

    /// <summary>Seconds in which the monster ends its gasp and sighs when it gives up. What it hears meanwhile has to wait, or the next gasp would break off the sigh.</summary>
    private const float SighTime = 2.8f;

    /// <summary>When the player gets out of the monster's sight, it can guess for so many seconds where he went.</summary>
    private const float GuessTime = 0.5f;

    /// <summary>Seconds for which the monster scratches at a hiding place before it opens it: the length of the sound.</summary>
    private const float ScratchTime = 2.6f;

    /// <summary>Seconds that the monster needs to turn round to a player who slips out of the hiding place before it.</summary>
    private const float Surprise = 1.3f;

    /// <summary>The monster searches a hiding place that it reaches within so many seconds of the player's last step. If he hid earlier, it passes by.</summary>
    private const float HotTrail = 2.5f;

    /// <summary>Percent of the hiding places with the player inside that the monster opens when it comes by on its rounds.</summary>
    private const int OpensHidingPlaces = 40;

    /// <summary>How many waypoints the monster searches around a place where it has found nobody.</summary>
    private const int Searches = 2;

    /// <summary>Metres within which the monster can try doors and look into hiding places.</summary>
    private const float Reach = 1.6f;

    private static readonly MonsterState[] _checkDoorCollisionMonsterStates =
    [
        MonsterState.CHASING_PLAYER, MonsterState.PATROLLING, MonsterState.PURSUE, MonsterState.INVESTIGATING_NOIZE,
        MonsterState.HEARD_FOOTSTEP, MonsterState.SEARCH_SAFE_PLACE, MonsterState.SEARCHING,
    ];

    private readonly Dictionary<MonsterAbility, bool> _monsterAbilities = Enum.GetValues<MonsterAbility>().ToDictionary(ability => ability, _ => true);
    [Inject] private WaypointService _waypointService = null!;
    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    [Inject] private LocationObjectCreateService _createService = null!;
    [Inject] private SafePlaceWorldService _safePlaceWorldService = null!;
    [Inject] private SessionRepository _sessionRepo = null!;
    private MonsterController _monster = null!;
    private MonsterVoice _voice = null!;
    private BehaviourTree? _root;
    private MonsterState _currentState;
    private float _patrolStartTime;
    private float _settingTrapStartTime;
    private float _startBrainTime;

    /// <summary>When the monster lost sight of the player or first heard him, until when it ignores steps, and when it opens the hiding place.</summary>
    private float _trailSince, _wearyUntil, _opensAt;
    private bool _followsSteps;
    private float _suspiciousUntil, _sighsUntil;
    private bool _alarmed;

    /// <summary>A hiding place that the monster is going to search, though it saw nobody climb in.</summary>
    private SafePlaceController? _suspected;

    /// <summary>The hiding place that the monster is searching, whether the player is inside, and whether he has just slipped out.</summary>
    private SafePlaceController? _searched;
    private bool _occupied, _slipsOut;
    private Vector3 _searchAround;
    private int _searches;
    private readonly Suspense _suspense = new();
    private readonly RoundTrip _roundTrip = new();
    private Headway _headway;

    public bool Active { get; set; } = true;

    private MonsterState State
    {
        get => _currentState;
        set
        {
            _currentState = value;
            if (value is MonsterState.HEARD_FOOTSTEP or MonsterState.INVESTIGATING_NOIZE or MonsterState.CHASING_PLAYER) (_alarmed, _sighsUntil) = (true, 0);
            else if (value == MonsterState.PATROLLING && _alarmed) (_alarmed, _sighsUntil) = (false, Clock.Time + SighTime);
            if (value is MonsterState.CHASING_PLAYER or MonsterState.PURSUE) _monster.Hunts = true;
            else if (value == MonsterState.PATROLLING) _monster.Hunts = false;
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
        _roundTrip.Forget();
        State = MonsterState.IDLE;
        (_patrolStartTime, _wearyUntil, _searches, _suspected) = (0, 0, 0, null);
        (_suspiciousUntil, _sighsUntil, _alarmed) = (0, 0, false);
        _startBrainTime = Clock.Time;
        _suspense.BeginDay();
    }

    /// <summary>Sends the monster to where it last noticed the player, and ends the quiet of the morning.</summary>
    public void ResumeHunt(Vector3 lead)
    {
        _monster.Suspect(lead);
        _monster.RestrictViewAngle();
        _monster.Hunts = true;
        _suspense.EndMorning();
    }

    /// <summary>Lets the monster go on with its task or choose another.</summary>
    public void Tick()
    {
        // A trap or a shot interrupts any task.
        if (State is not (MonsterState.STUNNED or MonsterState.LOCKED) && !_monster.Attacking && !_monster.PlayerAttacked && (IsStunned() || IsLocked()))
        {
            _roundTrip.Forget();
            _root!.Reset();
        }
        _root!.Tick();
    }

    protected override void OnCreated()
    {
        AppContext.Inject(this);
        _monster = Object.RequireComponent<MonsterController>();
        _voice = Object.RequireComponent<MonsterVoice>();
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
        if (!Active) return;
        if (_world.Require().Player is { } player) _suspense.Watch(_monster.Transform.Position, player.Transform.Position);
        Tick();
    }

    /// <summary>The monster opens a door that is shut in its face.</summary>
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
            _monster.SetAnimation(MonsterAnimationType.VICTORY).Done();
        })));

    private TreeNode HuntPlayer() => TreeNode.Selector(
        TreeNode.Sequence(Able(MonsterAbility.ATTACK), TreeNode.Condition(_monster.CanAttack), TreeNode.Action(AttackAction)),
        TreeNode.Sequence(Able(MonsterAbility.CAN_BE_STUNNED), TreeNode.Condition(IsStunned), TreeNode.Action(PlayStunnedAnimation)),
        TreeNode.Sequence(Able(MonsterAbility.CAN_BE_LOCKED), TreeNode.Condition(IsLocked), TreeNode.Action(PlayLockedAnimation)),
        TreeNode.Sequence(Able(MonsterAbility.PURSUIT), TreeNode.Condition(() => _roundTrip.Closed), TreeNode.Do(TurnBack), TreeNode.Action(CutOff)),
        TreeNode.Sequence(Able(MonsterAbility.CHASE), TreeNode.Condition(IsPlayerSpotted), TreeNode.Action(ChasePlayer)),
        TreeNode.Sequence(
            Able(MonsterAbility.CAN_SEARCH_SAFE_PLACE), TreeNode.Condition(CanSearchSafePlace), TreeNode.Do(BeginSearch), TreeNode.Action(MoveToHidingPlace),
            TreeNode.Do(Scratch), TreeNode.Action(OpenHidingPlace)),
        TreeNode.Sequence(
            Able(MonsterAbility.PURSUIT), TreeNode.Condition(CanPursuitPlayer), TreeNode.Do(BeginPursuit), TreeNode.Action(PursuitPlayer)),
        TreeNode.Sequence(
            Able(MonsterAbility.CAN_HEAR_FOOTSTEPS), TreeNode.Condition(IsFootstepsHeared), TreeNode.Do(BeginTrail), TreeNode.Action(FollowSteps)));

    private TreeNode InvestigateHouse() => TreeNode.Selector(
        TreeNode.Sequence(
            Able(MonsterAbility.CAN_HEAR_NOIZE), TreeNode.Condition(NoizeHeared), TreeNode.Do(PrepareMoveToHearedPosition), TreeNode.Action(InvestigateNoize)),
        TreeNode.Sequence(
            TreeNode.Condition(() => State == MonsterState.IDLE && _searches > 0), TreeNode.Do(PrepareSearch),
            TreeNode.Action(() => MoveOnPath(MonsterState.SEARCHING)), TreeNode.Do(_monster.StopMovingToWaypoint)),
        TreeNode.Sequence(
            Able(MonsterAbility.PATROL_IN_PATH), TreeNode.Condition(() => State == MonsterState.IDLE), TreeNode.Do(PreparePatrolPath),
            TreeNode.Action(() => MoveOnPath(MonsterState.PATROLLING)), TreeNode.Do(_monster.StopMovingToWaypoint)),
        TreeNode.Sequence(
            Able(MonsterAbility.CAN_SET_TRAPS), TreeNode.Condition(CanSetTrapInPoint), TreeNode.Do(() => _settingTrapStartTime = Clock.Time),
            TreeNode.Action(SetTrapInPoint), TreeNode.Condition(RemoveInstallTrapFlagAtNearWaypoint)),
        TreeNode.Sequence(
            Able(MonsterAbility.SEARCH_IN_AREA), TreeNode.Do(() => _patrolStartTime = Clock.Time), TreeNode.Action(SearchInArea)));

    private bool IsPlayerSpotted() => Can(MonsterAbility.CAN_SEE_PLAYER) && _monster.IsPlayerSpotted();

    private bool IsFootstepsHeared()
    {
        if (Clock.Time < _wearyUntil || !Can(MonsterAbility.CAN_HEAR_FOOTSTEPS)) return false;
        if (Clock.Time >= _sighsUntil) return _monster.IsFootstepsHeard();
        _monster.RememberFootstep();
        return false;
    }

    private bool NoizeHeared() => Clock.Time >= _sighsUntil && Can(MonsterAbility.CAN_HEAR_NOIZE) && _monster.IsNoizeHeard();

    private bool IsStunned()
    {
        if (!_monster.IsPlayerAlive()) _monster.Stunned = false;
        return _monster.Stunned;
    }

    private bool IsLocked() => _monster.IsMovementLocked;

    private bool CanSearchSafePlace() => _suspected != null || State == MonsterState.CHASING_PLAYER && _safePlaceWorldService.IsPlayerInSafePlace();

    private bool CanPursuitPlayer() => State == MonsterState.CHASING_PLAYER && !_safePlaceWorldService.IsPlayerInSafePlace();

    private bool CanSetTraps() => _monster.HasTrapsCount() && Clock.Time >= _startBrainTime + EnabledAbilitySetTrapsTime;

    private bool CanSetTrapInPoint() =>
        CanSetTraps() && !IsPlayerSpotted() && State != MonsterState.PURSUE && !IsFootstepsHeared() && !NoizeHeared()
        && WaypointHere is { } waypoint && waypoint.CanInstallTrap();

    private WaypointController? WaypointHere =>
        _waypointService.FindNearestWaypointToPosition(_monster.Transform.Position) is { } waypoint && _monster.IsNear(waypoint.Transform.Position, Reach) ? waypoint : null;

    private bool IsNewNoizeHeared() => Clock.Time >= _sighsUntil && Can(MonsterAbility.CAN_HEAR_NOIZE) && _monster.IsNewNoizeHeard();

    /// <summary>Tells whether the monster gets ahead or is stuck, for example before a way that has been blocked.</summary>
    private struct Headway
    {
        /// <summary>A monster that moves less than Step metres in Patience seconds is stuck.</summary>
        private const float Patience = 3, Step = 0.5f;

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

/// <summary>Opens doors for the monster.</summary>
internal static class MonsterDoors
{
    /// <summary>Makes the door swing away from the monster.</summary>
    public static void Open(Collider touched, MonsterController monster)
    {
        if (touched.Object.Get<DoorController>() is { } door && door.CanAiInteract()) door.AiInteract(monster.Position);
    }
}
