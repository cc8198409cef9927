namespace Noxel.Suggest;

/// <summary>Shows the way to what one step asks for.</summary>
public interface ISuggestHandler
{
    /// <summary>False when there is nothing to show: the step is done, or can't be done any more.</summary>
    bool StartSuggest(SuggestStepDescriptor step);

    void Destroy();

    /// <summary>Whether there would be something to show.</summary>
    bool CanSuggest(SuggestStepDescriptor step);
}

public abstract class SuggestHandler : ISuggestHandler
{
    private const int NotificationTimeout = 10;

    [Inject] protected IoCProvider<NoxelWorld> World = null!;
    [Inject] private SuggestPathService _pathService = null!;
    [Inject] private SuggestWorldArrowManager _arrowManager = null!;
    [Inject] private SuggestWarningService _warningService = null!;
    [Inject] private L10nService _l10nService = null!;
    [Inject] private NotificationService _notificationService = null!;
    [Inject] private IoCProvider<NotificationManager> _notificationManager = null!;

    public bool CanSuggest(SuggestStepDescriptor step) => FindTarget(step) != null;

    public bool StartSuggest(SuggestStepDescriptor step)
    {
        if (FindTarget(step) is not { } target)
        {
            LogMissing(step);
            return false;
        }
        // The last hint's text would cover the arrow that shows the way.
        _notificationManager.Get().OrNull()?.Hide<SuggestNotificationPanel>();
        var sign = _arrowManager.ShowArrow(target, step);
        if (step.HasPathPositon) _pathService.DisplayPath(World.Require().Player!.Object, step.PathPositon);
        else _pathService.DisplayPath(World.Require().Player!.Object, target.Transform.Position, sign);
        var text = _l10nService.Message("#" + step.HintMessage);
        if (_warningService.Find(step) is { } warning) text += " " + _l10nService.Message(warning);
        _notificationService.ShowAlertNotification(AlertNotification.Create(text).Controller(typeof(SuggestNotificationPanel)).Timeout(NotificationTimeout).Get());
        return true;
    }

    public void Destroy()
    {
        _pathService.Hide();
        _arrowManager.Hide();
        _notificationManager.Get().OrNull()?.Hide<SuggestNotificationPanel>();
    }

    protected abstract SceneObject? FindTarget(SuggestStepDescriptor step);

    protected abstract void LogMissing(SuggestStepDescriptor step);
}

/// <summary>Leads to a tool, wherever it lies now.</summary>
public sealed class FindToolSuggestHandler : SuggestHandler
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<FindToolSuggestHandler>();

    [Inject] private SessionInventoryManager _inventoryManager = null!;

    protected override SceneObject? FindTarget(SuggestStepDescriptor step)
    {
        if (IsCarried(step)) return null;
        var world = World.Require();
        return (step.ToolId is { } id ? world.GetToolById(id, onlyActive: true) : world.GetToolByType(step.ToolType, onlyActive: true))?.Object;
    }

    protected override void LogMissing(SuggestStepDescriptor step)
    {
        if (!IsCarried(step)) _logger.Warn("tool not found " + step.ToolType.GetTypeName());
    }

    private bool IsCarried(SuggestStepDescriptor step)
    {
        foreach (var slot in _inventoryManager.Slots)
            if (slot.Tool is { } tool && step.CheckTool(tool.ToolType, tool.ToolId))
                return true;
        return false;
    }
}

public abstract class ThingSuggestHandler(IVantorLogger logger) : SuggestHandler
{
    /// <summary>Null for a thing that this level doesn't have: some are there only on harder levels.</summary>
    protected sealed override SceneObject? FindTarget(SuggestStepDescriptor step) =>
        World.Require().GetStateObjectControllerById(step.ObjectId!)?.Object is { Active: true } thing ? thing : null;

    protected sealed override void LogMissing(SuggestStepDescriptor step) => logger.Warn("suggest object not found " + step.ObjectId);
}

/// <summary>Leads to a thing of the house.</summary>
public sealed class ObjectSuggestHandler() : ThingSuggestHandler(LoggerFactory.GetLogger<ObjectSuggestHandler>());

/// <summary>Leads to the thing that a tool is for.</summary>
public sealed class UseToolSuggestHandler() : ThingSuggestHandler(LoggerFactory.GetLogger<UseToolSuggestHandler>());
