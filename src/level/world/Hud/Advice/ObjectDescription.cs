namespace Noxel.Location;

/// <summary>
/// The name of a thing and what the player thinks of it, for each state. <see cref="ObjectState.ANY"/> stands for all other
/// states. The game doesn't use this class.
/// </summary>
public sealed class ObjectDescription
{
    public Dictionary<ObjectState, string> ToolTipMessages { get; } = [];
    public Dictionary<ObjectState, string> HintMessages { get; } = [];

    public static ObjectDescription Create(string toolTipMessage, string hintMessage) =>
        new ObjectDescription().AddStateMessage(ObjectState.ANY, toolTipMessage, hintMessage);

    public static ObjectDescription CreateHint(string hintMessage) => Create("", hintMessage);

    public ObjectDescription AddStateMessage(ObjectState state, string toolTipMessage, string hintMessage)
    {
        ToolTipMessages.Add(state, toolTipMessage);
        HintMessages.Add(state, hintMessage);
        return this;
    }

    public string GetStateTooltipMessage(ObjectState state) => Find(ToolTipMessages, state);

    public string GetStateHintMessage(ObjectState state) => Find(HintMessages, state);

    private static string Find(Dictionary<ObjectState, string> messages, ObjectState state) =>
        messages.TryGetValue(state, out var message) ? message : messages[ObjectState.ANY];
}
