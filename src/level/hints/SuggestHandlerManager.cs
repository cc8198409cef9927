namespace Noxel.Suggest;

/// <summary>Shows the hint for the current step, and passes over those that have nothing to show.</summary>
public sealed class SuggestHandlerManager
{
    private static readonly Dictionary<SuggestType, Type> _handlers = new()
    {
        [SuggestType.FIND_TOOL] = typeof(FindToolSuggestHandler),
        [SuggestType.USE_TOOL] = typeof(UseToolSuggestHandler),
        [SuggestType.OBJECT] = typeof(ObjectSuggestHandler),
        [SuggestType.FLASHLIGHT] = typeof(ObjectSuggestHandler),
    };

    private const float WorthTurningBack = 10;

    [Inject] private SuggestRulesService _rulesService = null!;
    [Inject] private SessionInventoryManager _inventoryManager = null!;
    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    private ISuggestHandler? _handler;
    private SuggestStepDescriptor? _shown;

    /// <summary>The player is on his way to what a hint has shown.</summary>
    public bool Shows => _shown != null;

    public bool MakeSuggest()
    {
        while (_rulesService.SuggestStepDescriptor is { } step)
        {
            if (!IsLeftBehind(step) && (FindLostTool(step) is { } lost && Show(lost) || Show(step))) return true;
            _rulesService.FinishCurrentStep();
        }
        return false;
    }

    /// <summary>Whether a hint would show anything. It changes nothing: things may still be on their way into the house.</summary>
    public bool HasSuggest() =>
        _rulesService.SuggestStepDescriptor != null && _rulesService.OpenSteps.Any(step => CreateHandler(step.Type).CanSuggest(step));

    public void Cancel()
    {
        _handler?.Destroy();
        (_handler, _shown) = (null, null);
    }

    /// <summary>The player has moved a tool; the way to it ends. One that he had lost leads on to what it is for.</summary>
    public void Cancel(ToolType toolType, string? toolId)
    {
        if (_shown is not { Type: SuggestType.FIND_TOOL } || !_shown.CheckTool(toolType, toolId)) return;
        var wasLost = _shown != _rulesService.SuggestStepDescriptor;
        Cancel();
        if (wasLost) MakeSuggest();
    }

    /// <summary>The player wakes up elsewhere, without his tools. What he was shown he is shown again.</summary>
    public void Renew()
    {
        if (_shown != null) MakeSuggest();
    }

    private static ISuggestHandler CreateHandler(SuggestType type)
    {
        if (!_handlers.TryGetValue(type, out var handler)) throw new ArgumentException($"suggest type {type} not found");
        return (ISuggestHandler)AppContext.Inject(Activator.CreateInstance(handler)!);
    }

    private bool Show(SuggestStepDescriptor step)
    {
        var handler = CreateHandler(step.Type);
        _handler?.Destroy();
        (_handler, _shown) = (handler, step);
        return handler.StartSuggest(step);
    }

    private SceneObject? FindFlashlight() => _world.Require().GetToolByType(ToolType.FLASHLIGHT, onlyActive: true)?.Object;

    /// <summary>Whoever has come far without a light is not sent back for it.</summary>
    private bool IsLeftBehind(SuggestStepDescriptor step) => step is { Type: SuggestType.FIND_TOOL, ToolType: ToolType.FLASHLIGHT }
        && FindFlashlight() is { } light && _world.Require().Player is { } player
        && Vector3.Distance(light.Transform.Position, player.Transform.Position) > WorthTurningBack;

    /// <summary>Who died on the way has the tool no longer, and looks for it first.</summary>
    private SuggestStepDescriptor? FindLostTool(SuggestStepDescriptor step)
    {
        // The code on the wall shows only in the light.
        if (step.HasPathPositon && FindFlashlight() != null) return _rulesService.ToolSteps.FirstOrDefault(find => find.ToolType == ToolType.FLASHLIGHT);
        var world = _world.Require();
        if (step.Type != SuggestType.USE_TOOL || world.GetStateObjectControllerById(step.ObjectId!) is not IToolUsable thing) return null;
        if (_inventoryManager.Slots.Any(slot => slot.Tool is { } tool && thing.CanUseTool(tool))) return null;
        return _rulesService.ToolSteps.FirstOrDefault(find =>
            find.ToolId is { } id && world.GetToolById(id, onlyActive: true)?.Object.Get<IToolController>() is { } tool && thing.CanUseTool(tool));
    }
}
