namespace Noxel.Tutorial;

/// <summary>Leads the monster through the tutorial like an actor.</summary>
public sealed class TutorialMonsterService
{
    private const float HeadHeight = 1.6f;

    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<TutorialMonsterService>();

    [Inject] private IoCProvider<WaypointService> _waypointService = null!;
    [Inject] private IoCProvider<MonsterService> _monsterService = null!;
    [Inject] private IoCProvider<SafePlaceWorldService> _safePlaceWorldService = null!;
    [Inject] private PlayerSight _playerSight = null!;
    private IMonsterBrain? _monsterTutorialBrain;
    private Vector3? _stage;

    /// <summary>The monster has noticed the player while the tutorial leads it.</summary>
    public bool Hunts => Lead != null;

    /// <summary>True if the player, from where he is now, can see the place where the monster shows itself.</summary>
    public bool Shown => _stage is { } stage && _playerSight.Reaches(stage);

    private Vector3? Lead => (_monsterTutorialBrain as MonsterTutorialBrain)?.Lead;

    /// <summary>The new brain starts from where the tutorial's brain has noticed the player.</summary>
    public void ChangeMonsterBrain(MonsterBrainType type)
    {
        var lead = Lead;
        _monsterTutorialBrain = _monsterService.Require().ChangeBrain(type);
        if (lead is { } place) _monsterService.Require().MonsterController.Suspect(place);
    }

    public void MoveToPoint(string waypointName)
    {
        if (_waypointService.Require().GetWayPointByName(waypointName) is { } waypoint) Move(waypoint);
        else _logger.Warn("Can't find target wayPoint");
    }

    /// <summary>Sends the monster to the first of these waypoints that the player can see, or to the first of all if he sees none.</summary>
    public void ShowToPlayer(IEnumerable<string> waypointNames)
    {
        var places = waypointNames.Select(_waypointService.Require().GetWayPointByName).OfType<WaypointController>().ToList();
        if ((places.Find(place => _playerSight.Reaches(HeadAt(place))) ?? places.FirstOrDefault()) is not { } goal) return;
        _stage = HeadAt(goal);
        Move(goal);
    }

    /// <summary>Sends the monster to the player's hiding place, so that he sees it from there. If he doesn't hide, it stays where it is.</summary>
    public void VisitPlayer()
    {
        if (_safePlaceWorldService.Require().CurrentSafePlace is { ExitPosition: { } door } && _waypointService.Require().FindHidingPlace(door.Coords) is { } waypoint)
            Move(waypoint);
    }

    public void StopMonster() => _monsterService.Require().MonsterController.StopMoving();

    private static Vector3 HeadAt(WaypointController place) => place.Transform.Position + new Vector3(0, HeadHeight, 0);

    private void Move(WaypointController waypoint)
    {
        if (_monsterTutorialBrain == null) _logger.Warn("Nobody leads the monster: change its brain first");
        else _monsterTutorialBrain.Move(waypoint);
    }
}

public sealed class TutorialMonsterEnableAction : TutorialStepAction
{
    [Inject] private MonsterService _monsterService = null!;
    private bool _monsterEnabled;
    private bool _enabledBefore;

    public override void Configure(TutorialActionDescriptor descriptor) =>
        (_monsterEnabled, _enabledBefore) = (descriptor.RequireFlag("monsterEnabled"), _monsterService.MonsterEnabled);

    public override void Execute() => _monsterService.MonsterEnabled = _monsterEnabled;

    public override string ToString() => $"TutorialMonsterEnableAction(monsterEnabled= {_monsterEnabled})";

    protected override void DoDestroy() => _monsterService.MonsterEnabled = _enabledBefore;
}

public sealed class TutorialMonsterChangeBrainAction : TutorialStepAction
{
    [Inject] private TutorialMonsterService _tutorialMonsterService = null!;
    private MonsterBrainType _type;

    public override bool Lasts => true;

    public override void Configure(TutorialActionDescriptor descriptor) =>
        _type = descriptor.Require("monsterBrainType") switch
        {
            "gameBrain" => MonsterBrainType.GAME_BRAIN,
            "tutorialBrain" => MonsterBrainType.TUTORIAL_BRAIN,
            var other => throw new FormatException($"A monster has no '{other}'"),
        };

    public override void Execute() => _tutorialMonsterService.ChangeMonsterBrain(_type);
}

public sealed class TutorialMonsterMoveAction : TutorialStepAction
{
    [Inject] private TutorialMonsterService _tutorialMonsterService = null!;
    private string _waypointName = "";

    public override void Configure(TutorialActionDescriptor descriptor) => _waypointName = descriptor.Require("waypointName");

    public override void Execute() => _tutorialMonsterService.MoveToPoint(_waypointName);
}

/// <summary>Lets the monster stand where the player sees it.</summary>
public sealed class TutorialMonsterShowAction : TutorialStepAction
{
    [Inject] private TutorialMonsterService _tutorialMonsterService = null!;
    private string[] _waypointNames = [];

    public override bool Teaches => true;

    public override void Configure(TutorialActionDescriptor descriptor) => _waypointNames = descriptor.Require("waypointNames").Replace(" ", "").Split(',');

    public override void Execute() => _tutorialMonsterService.ShowToPlayer(_waypointNames);
}

/// <summary>Shows the monster to a player who hid before he had seen it.</summary>
public sealed class TutorialMonsterVisitAction : TutorialStepAction
{
    [Inject] private TutorialMonsterService _tutorialMonsterService = null!;

    public override void Configure(TutorialActionDescriptor descriptor)
    {
    }

    public override void Execute() => _tutorialMonsterService.VisitPlayer();
}

public sealed class TutorialMonsterStopAction : TutorialStepAction
{
    [Inject] private TutorialMonsterService _tutorialMonsterService = null!;

    public override void Configure(TutorialActionDescriptor descriptor)
    {
    }

    public override void Execute() => _tutorialMonsterService.StopMonster();
}

public sealed class TutorialMuteMonsterAction : TutorialStepAction
{
    [Inject] private MonsterService _monsterService = null!;
    private bool _muted;

    public override bool Lasts => true;

    public override void Configure(TutorialActionDescriptor descriptor) => _muted = descriptor.RequireFlag("muted");

    public override void Execute() => _monsterService.MonsterController.AudioEnabled = !_muted;
}
