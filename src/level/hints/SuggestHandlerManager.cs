namespace Noxel.Suggest;

/// <summary>Shows the hint for the current step, and skips steps that have nothing to show.</summary>
public sealed class SuggestHandlerManager
{
    private static readonly Dictionary<SuggestType, Type> _handlers = new()
    {
        [SuggestType.FIND_TOOL] = typeof(FindToolSuggestHandler),
        [SuggestType.USE_TOOL] = typeof(UseToolSuggestHandler),
        [SuggestType.OBJECT] = typeof(ObjectSuggestHandler),
        [SuggestType.FLASHLIGHT] = typeof(ObjectSuggestHandler),
    };

    /// <summary>Metres from which the player still goes back for a flashlight.</summary>
    private const float WorthTurningBack = 10;

    [Inject] private SuggestRulesService _rulesService = null!;
    [Inject] private SuggestRuleRepository _repository = null!;
    [Inject] private SuggestWarningService _warningService = null!;
    [Inject] private SessionInventoryManager _inventoryManager = null!;
    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    private ISuggestHandler? _handler;

    /// <summary>The step to which the player is being led. It may be something that he needs before the current step.</summary>
    public SuggestStepDescriptor? Shown
    {
        get;
        private set
        {
            field = value;
            _repository.Shown = value != null;
        }
    }

    public bool MakeSuggest()
    {
        if (Shown == null) _rulesService.FollowPlayer();
        return ShowNext();
    }

    /// <summary>Whether a hint would show anything. Asking changes nothing, since things may still be on their way into the house.</summary>
    public bool HasSuggest() =>
        _rulesService.SuggestStepDescriptor != null && _rulesService.OpenSteps.Any(step => CreateHandler(step.Type).CanSuggest(step));

    public void Cancel()
    {
        _handler?.Destroy();
        (_handler, Shown) = (null, null);
    }

    /// <summary>Stops leading the player to a tool that he has just taken or dropped. If he had lost that tool, he is led on to the thing it is for.</summary>
    public void Cancel(ToolType toolType, string? toolId)
    {
        if (Shown is { Type: SuggestType.FIND_TOOL } shown && shown.CheckTool(toolType, toolId)) LeadOn(shown);
    }

    /// <summary>The player has read the code to which he was led. Leads him on to its lock.</summary>
    public void CancelCode()
    {
        if (Shown is { Type: SuggestType.FLASHLIGHT } shown) LeadOn(shown);
    }

    /// <summary>Shows the present hint again when the player wakes up elsewhere, without his tools, or resumes a saved game.</summary>
    public void Renew()
    {
        _warningService.Forget();
        if (_repository.Shown) ShowNext();
    }

    private static ISuggestHandler CreateHandler(SuggestType type)
    {
        if (!_handlers.TryGetValue(type, out var handler)) throw new ArgumentException($"suggest type {type} not found");
        return (ISuggestHandler)AppContext.Inject(Activator.CreateInstance(handler)!);
    }

    private void LeadOn(SuggestStepDescriptor shown)
    {
        var wasMissing = shown != _rulesService.SuggestStepDescriptor;
        Cancel();
        if (wasMissing) MakeSuggest();
    }

    private bool ShowNext()
    {
        while (_rulesService.SuggestStepDescriptor is { } step)
        {
            if (!IsLeftBehind(step) && (FindMissing(step) is { } missing && Show(missing) || Show(step))) return true;
            _rulesService.FinishCurrentStep();
        }
        return false;
    }

    private bool Show(SuggestStepDescriptor step)
    {
        var handler = CreateHandler(step.Type);
        _handler?.Destroy();
        (_handler, Shown) = (handler, step);
        return handler.StartSuggest(step);
    }

    private SceneObject? FindFlashlight() => _world.Require().GetToolByType(ToolType.FLASHLIGHT, onlyActive: true)?.Object;

    /// <summary>A player who has come far without a flashlight isn't sent back for it.</summary>
    private bool IsLeftBehind(SuggestStepDescriptor step) => step is { Type: SuggestType.FIND_TOOL, ToolType: ToolType.FLASHLIGHT }
        && FindFlashlight() is { } light && _world.Require().Player is { } player
        && Vector3.Distance(light.Transform.Position, player.Transform.Position) > WorthTurningBack;

    /// <summary>
    /// What the player needs before he can do the step: the code of a lock, the light to read it by, or a tool that he lost when he died.
    /// </summary>
    private SuggestStepDescriptor? FindMissing(SuggestStepDescriptor step)
    {
        if (step.Type == SuggestType.OBJECT && _rulesService.OpenSteps.FirstOrDefault(read => read.Type == SuggestType.FLASHLIGHT && read.UseObjectId == step.ObjectId) is { } code)
            return FindFlashlight() == null ? code : _rulesService.ToolSteps.FirstOrDefault(find => find.ToolType == ToolType.FLASHLIGHT);
        var world = _world.Require();
        if (step.Type != SuggestType.USE_TOOL || world.GetStateObjectControllerById(step.ObjectId!) is not IToolUsable thing) return null;
        if (_inventoryManager.Slots.Any(slot => slot.Tool is { } tool && thing.CanUseTool(tool))) return null;
        return _rulesService.ToolSteps.Where(find =>
                find.ToolId is { } id && world.GetToolById(id, onlyActive: true)?.Object.Get<IToolController>() is { } tool && thing.CanUseTool(tool))
            .MaxBy(find => find.UseObjectId == step.ObjectId);
    }
}
