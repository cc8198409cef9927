/*
 * Adds the call pirrow/logEvent, which passes an event's name and its other fields, except ruid,
 * to the event log and answers null.
 */
namespace GameServer;

/// <summary>What the game reports of its players.</summary>
internal sealed class EventCalls(EventLog events)
{
    private const string Name = "eventName";

    public void AddTo(CallTable calls) => calls.Add("pirrow/logEvent", CallKind.Read, call =>
    {
        var parameters = call.FieldNames.Where(field => field is not (Name or "ruid")).ToDictionary(field => field, field => call.Text(field));
        events.Add(call.Now, call.UserId, call.Id(Name), parameters);
        return null;
    });
}
