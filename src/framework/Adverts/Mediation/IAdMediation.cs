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

    /// <summary>The player has watched the advert to its end.</summary>
    Completed,
    Closed,
}

/// <summary>An outside component that gets adverts from several networks.</summary>
public interface IAdMediation
{
    void SetTestDevices(IReadOnlyList<string> deviceIds);

    /// <summary>Checks whether the component is built into the game correctly. Resolves with a report.</summary>
    IPromise<string> ValidateIntegration();

    /// <param name="mayTrack">Whether the player may be tracked for advertising.</param>
    /// <param name="initialized">Called once, on any thread, with the failure if there is one.</param>
    IAdMediationManager Build(string managerId, string userId, bool mayTrack, Action<bool, string?> initialized);
}

public interface IAdMediationManager
{
    /// <summary>May be raised on any thread. The text says why something failed.</summary>
    event Action<AdFormat, AdMediationEvent, string?>? Happened;

    void Load(AdFormat format);
    bool IsReady(AdFormat format);
    void Show(AdFormat format);
}
