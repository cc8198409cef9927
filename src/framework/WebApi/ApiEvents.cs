namespace WebApi.Event;

/// <summary>A call has finally failed.</summary>
public sealed class ApiErrorEvent(Exception error) : GameEvent(NAME)
{
    public const string NAME = "apiErrorEvent";

    public Exception Error { get; } = error;
}

/// <summary>Tells whether any call is being resent.</summary>
public sealed class ApiRetryEvent(bool retry) : GameEvent(NAME)
{
    public const string NAME = "apiRetryEvent";

    public bool Retry { get; } = retry;
}
