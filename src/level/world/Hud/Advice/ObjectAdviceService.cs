namespace Noxel.Location;

/// <summary>Finds the name of a thing and the lines about it, as keys of texts.</summary>
public sealed class ObjectAdviceService
{
    [Inject] private GameAdviceDescriptor _gameAdviceDescriptor = null!;
    [Inject] private ConditionService _conditionService = null!;
    private Dictionary<ToolType, ToolAdviceDescriptor>? _toolAdviceDescriptors;
    private Dictionary<WorldObjectType, ObjectAdviceDescriptor>? _objectAdvices;
    private Dictionary<string, ObjectAdviceDescriptor>? _customeAdvices;

    private Dictionary<ToolType, ToolAdviceDescriptor> ToolAdvices =>
        _toolAdviceDescriptors ??= _gameAdviceDescriptor.ToolAdviceDescriptors.ToDictionary(advice => advice.ToolType);

    private Dictionary<WorldObjectType, ObjectAdviceDescriptor> ObjectAdvices => _objectAdvices ??= _gameAdviceDescriptor.ObjectAdviceDescriptors
        .Where(advice => string.IsNullOrEmpty(advice.ObjectId)).ToDictionary(advice => advice.WorldObjectType);

    private Dictionary<string, ObjectAdviceDescriptor> CustomAdvices => _customeAdvices ??= _gameAdviceDescriptor.ObjectAdviceDescriptors
        .Where(advice => !string.IsNullOrEmpty(advice.ObjectId)).ToDictionary(advice => advice.ObjectId!);

    /// <summary>Builds the tables early, so that faults in the data show at the start and not at the first use.</summary>
    public void Init() => _ = (ToolAdvices, ObjectAdvices, CustomAdvices);

    /// <summary>The name of the thing.</summary>
    public string? GetTooltip(SceneObject obj) =>
        FindHint(obj) is { } hint ? Choose(hint, hint.DefaultTooltip, message => message.Tooltip) : null;

    /// <summary>What the player thinks of the thing when he looks at it.</summary>
    public string? GetMessage(SceneObject obj) =>
        FindHint(obj) is { } hint ? Choose(hint, hint.DefaultMessage, message => message.Message) : null;

    /// <summary>Why the thing does nothing. This may be a line that the player no longer sees when he only looks at the thing.</summary>
    public string? GetAnswer(SceneObject obj, bool withTool)
    {
        if (FindHint(obj) is not { } hint) return null;
        return Choose(hint, null, message => message.Message) ?? (withTool ? hint.Refusal : null) ?? hint.DefaultMessage;
    }

    private HintDescriptor? FindHint(SceneObject obj)
    {
        if (GetObjectDescription(obj) is not { } advice)
            return obj.Get<ToolModel>() is { } tool ? ToolAdvices.GetValueOrDefault(tool.ToolType)?.HintDescriptor : null;
        if (obj.Get<StateObjectController>() is not { } controller) return advice.HintDescriptor;
        // The state of a drawer is the same before and after it was unlocked.
        var locked = controller is StateInteractObjectController { BlockedTool: true } ? In(ObjectState.NEEDING_TOOL) : null;
        return (locked ?? In(controller.ObjectState))?.HintDescriptor ?? advice.HintDescriptor;

        StateDescriptor? In(ObjectState state) => advice.StateDescriptors.Find(descriptor => descriptor.ObjectState == state);
    }

    private ObjectAdviceDescriptor? GetObjectDescription(SceneObject obj)
    {
        foreach (var (id, advice) in CustomAdvices)
            if (obj.Name.Contains(id, StringComparison.Ordinal))
                return advice;
        return ObjectAdvices.GetValueOrDefault(obj.RequireComponent<PrefabModel>().ObjectType);
    }

    private string? Choose(HintDescriptor hint, string? otherwise, Func<HintMessage, string?> text)
    {
        foreach (var other in hint.Override)
            if (_conditionService.CheckConditions(other.Conditions, null).IsAllowed)
                return other.HintMessage is { } message ? text(message) : null;
        return otherwise;
    }
}
