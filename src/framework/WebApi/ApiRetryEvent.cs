namespace WebApi.Event;

/// <summary>Tells whether any call is being resent.</summary>
public sealed class ApiRetryEvent(bool retry) : GameEvent(NAME)
{
    public const string NAME = "apiRetryEvent";

    public bool Retry { get; } = retry;
}
