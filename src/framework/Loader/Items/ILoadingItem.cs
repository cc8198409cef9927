namespace ZelkCommons.Loader.Item;

/// <summary>One download, as its loader sees it.</summary>
public interface ILoadingItem
{
    IPromise Start();
    void Cancel();
    string ItemId { get; }

    /// <summary>From 0 to 1.</summary>
    float Progress { get; }
    bool Created { get; }
    bool Finished { get; }
    bool Completed { get; }
    bool Fault { get; }
    string? FaultReason { get; }
    bool Cancelled { get; }
    bool InProgress { get; }
}

public enum LoadingState
{
    CREATED = 0,
    IN_PROGRESS = 1,
    COMPLETED = 2,
    ERROR = 3,
}
