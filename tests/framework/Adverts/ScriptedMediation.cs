/*
 * Plays an advert provider that only records what it is asked and raises events when the test says
 * so. Build returns the object itself, so the manager the service works with and the one the test
 * holds share one call list and one set of loaded formats.
 */
namespace Framework.Tests;

/// <summary>A provider of adverts in which nothing happens until the test calls <see cref="Say"/>.</summary>
public sealed class ScriptedMediation : IAdMediation, IAdMediationManager
{
    public event Action<AdFormat, AdMediationEvent, string?>? Happened;

    /// <summary>The calls that the game has made.</summary>
    public List<string> Asked { get; } = [];
    public HashSet<AdFormat> Loaded { get; } = [];
    /// <summary>
    /// Null until Build has been called; the test then calls it to end the start-up.
    /// </summary>
    public Action<bool, string?> Initialized { get; private set; } = null!;

    public void SetTestDevices(IReadOnlyList<string> deviceIds)
    {
    }

    public IPromise<string> ValidateIntegration()
    {
        Asked.Add("validate");
        return Promise<string>.Resolved("all is well");
    }

    public IAdMediationManager Build(string managerId, string userId, bool mayTrack, Action<bool, string?> initialized)
    {
        Initialized = initialized;
        return this;
    }

    public void Load(AdFormat format) => Asked.Add("load " + format);

    public bool IsReady(AdFormat format) => Loaded.Contains(format);

    public void Show(AdFormat format)
    {
        Asked.Add("show " + format);
        // Showing uses the advert up, so IsReady is false until Loaded is said again.
        Loaded.Remove(format);
    }

    public void Say(AdFormat format, params AdMediationEvent[] events)
    {
        foreach (var what in events)
        {
            // Added before the event is raised, so a handler that asks IsReady already gets true.
            if (what == AdMediationEvent.Loaded) Loaded.Add(format);
            Happened?.Invoke(format, what, "reason");
        }
    }
}
