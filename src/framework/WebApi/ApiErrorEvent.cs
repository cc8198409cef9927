namespace WebApi.Event;

/// <summary>A call has finally failed.</summary>
public sealed class ApiErrorEvent(Exception error) : GameEvent(NAME)
{
    public const string NAME = "apiErrorEvent";

    public Exception Error { get; } = error;
}
