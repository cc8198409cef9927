namespace Ad.Model;

public enum AdErrorStatus
{
    UNKNOWN = 0,

    /// <summary>The provider is not ready.</summary>
    NOT_INITIALIZED = 1,

    /// <summary>There is no advert to show.</summary>
    LOADING_FAULT = 2,
    CLOSED = 3,

    /// <summary>The reward was not earned.</summary>
    INVALID = 4,
    NETWORK_NOT_REACHABLE = 5,
    DESTROYED = 6,
}
