namespace Noxel.Christmas;

public sealed class ChristmasTreeModel : StateModel
{
    protected override void OnFieldsSet() => ObjectType = WorldObjectType.CHRISTMAS_TREE;
}

public sealed class ChristmasBallModel : ToolModel
{
    /// <summary>What the ball adds to the season's progress when it is hung on the tree.</summary>
    public int Progress { get; private set; }

    protected override void OnFieldsSet() => ObjectType = WorldObjectType.CHRISTMAS_BALL;
}

public sealed class ChristmasBallToolController : DefaultToolObjectController
{
    public int Progress { get; private set; }

    public override void Init(ToolModel model)
    {
        base.Init(model);
        Progress = ((ChristmasBallModel)model).Progress;
    }
}

/// <summary>The tree on which the player hangs balls. It counts the progress itself, so that it can grow without waiting for the server.</summary>
public sealed class ChristmasTreeController : SelectableStateObjectController, IToolUsable
{
    private static readonly Dictionary<int, ObjectState> _states = new()
    {
        [1] = ObjectState.FIRST_LEVEL,
        [2] = ObjectState.SECOND_LEVEL,
        [3] = ObjectState.THIRD_LEVEL,
        [4] = ObjectState.FOURTH_LEVEL,
        [5] = ObjectState.FIFTH_LEVEL,
        [LastState] = ObjectState.SIXTH_LEVEL,
    };

    private const int LastState = 6;

    [Inject] private ChristmasChallengeService _challengeService = null!;
    [Inject] private ChristmasChallengeDescriptor _descriptor = null!;
    private int _progress, _level;

    public bool HasOwnMenuItem => true;

    private bool CanLevelUp => _challengeService.CanLevelUp(_progress, _level);

    public override void Init(StateModel model)
    {
        base.Init(model);
        // The season began after the game was started: the player can see the tree, but not use it.
        if (_challengeService.ChristmasChallenge is not { } challenge)
        {
            DisableSelectableDelegate();
            return;
        }
        (_progress, _level) = (challenge.Progress, challenge.Level);
        if (_descriptor.IsLastLevel(_level)) DisableSelectableDelegate();
        // StateService can't change the tree, since it is not yet among the things of the house.
        if (challenge.ChristmasTreeLevel != 1) ForceState(_states[challenge.ChristmasTreeLevel]);
    }

    public bool CanUseTool(IToolController tool) => tool.ToolType == ToolType.CHRISTMAS_BALL;

    public void Use(IToolController tool)
    {
        if (!tool.ApplyToTarget) return;
        var ball = tool.Target.RequireComponent<ChristmasBallToolController>().Progress;
        _progress += ball;
        if (CanLevelUp && _descriptor.IsLastLevel(_level + 1))
        {
            ChangeState(Object.Name, _states[LastState]);
            _challengeService.IncreaseProgress(_progress, ball, _level);
            _level++;
            return;
        }
        if (CanLevelUp && _challengeService.CanLevelUpTreeProgress(_level) && !IsLastState(ObjectState))
            ChangeState(Object.Name, _states[_challengeService.GetChristmasTreeByLevel(_level + 1)]);
        _challengeService.IncreaseProgress(_progress, ball, _level);
        if (CanLevelUp) _level++;
        Dispatch(new UseToolEvent(UseToolEvent.TOOL_USED));
    }
}

public sealed class ChristmasTreeMenuItem : BaseToolMenuItem
{
    public override bool IsWanted => true;

    private ChristmasTreeController? Tree => SelectService.GetSelectedComponent<ChristmasTreeController>();

    public override bool IsVisible() => Tool is { ToolUsed: false } tool && Tree is { Selected: true } tree && tree.CanUseTool(tool);

    public override void Interact()
    {
        if (Tree is { } tree) ToolService.Use(tree);
    }
}
