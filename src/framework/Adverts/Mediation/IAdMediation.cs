namespace Ad.Service.Clever;

public enum AdFormat
{
    /// <summary>A page that the player may close.</summary>
    Interstitial,
    Rewarded,
}

public enum AdMediationEvent
{
    Loaded,
    FailedToLoad,
    Opening,
    Shown,
    FailedToShow,
    Clicked,

    /// <summary>Watched to the end.</summary>
    Completed,
    Closed,
}

/// <summary>An outside component that gets adverts from several networks.</summary>
public interface IAdMediation
{
    void SetTestDevices(IReadOnlyList<string> deviceIds);

    /// <summary>Checks how it is built into the game, and tells what it finds.</summary>
    IPromise<string> ValidateIntegration();

    /// <param name="mayTrack">Whether the player's choices may be followed.</param>
    /// <param name="initialized">Called once, on any thread, with the failure if there is one.</param>
    IAdMediationManager Build(string managerId, string userId, bool mayTrack, Action<bool, string?> initialized);
}

public interface IAdMediationManager
{
    /// <summary>Comes on any thread. A failure has a text.</summary>
    event Action<AdFormat, AdMediationEvent, string?>? Happened;

    void Load(AdFormat format);
    bool IsReady(AdFormat format);
    void Show(AdFormat format);
}
