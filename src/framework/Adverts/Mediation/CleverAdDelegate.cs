namespace Ad.Service.Clever;

/// <summary>
/// Loads and shows the adverts of one format: at most one is loading and one is on the screen. When an advert never comes,
/// the promise is rejected after some seconds.
/// </summary>
internal abstract class CleverAdDelegate
{
    private const float LoadPatienceSeconds = 20, OpenPatienceSeconds = 10;

    private readonly IAdMediationManager _manager;
    private readonly AdFormat _format;
    private readonly IVantorLogger _logger;
    private Promise<bool>? _loadPromise;
    private Promise? _showPromise;
    private bool _opened;

    protected CleverAdDelegate(IAdMediationManager manager, AdFormat format, string userId, IVantorLogger logger)
    {
        (_manager, _format, UserId, _logger) = (manager, format, userId, logger);
        manager.Happened += (of, what, text) =>
        {
            if (of == format) MainThreadDispatcher.EnqueueNextFrame(() => Handle(what, text));
        };
    }

    public bool Ready => _manager.IsReady(_format);

    protected string UserId { get; }
    protected IPromise? Showing => _showPromise;

    /// <summary>Resolves when an advert is ready, maybe at once. Calls during the loading get the same promise.</summary>
    public IPromise<bool> Load()
    {
        if (_loadPromise != null) return _loadPromise;
        if (Ready) return Promise<bool>.Resolved(true);
        var load = _loadPromise = new Promise<bool>();
        _manager.Load(_format);
        GiveUpAfter(LoadPatienceSeconds, () => _loadPromise == load, () => Fail(ref _loadPromise, AdErrorStatus.LOADING_FAULT, "no answer"));
        return load;
    }

    /// <summary>Shows the advert. Resolves when the player has earned the reward or closed the page.</summary>
    protected IPromise Present()
    {
        var show = _showPromise = new Promise();
        _opened = false;
        _manager.Show(_format);
        GiveUpAfter(OpenPatienceSeconds, () => _showPromise == show && !_opened, () => Fail(ref _showPromise, AdErrorStatus.UNKNOWN, "no answer"));
        return show;
    }

    /// <summary>The text for the log; null when the event isn't logged.</summary>
    protected abstract string? Describe(AdMediationEvent what, string? text);

    /// <summary>Called when the player has closed the advert.</summary>
    /// <param name="show">The promise of the caller who showed the advert; null when it was settled before.</param>
    protected abstract void OnClosed(Promise? show);

    protected abstract string LoadingFault(string? text);

    private void Finish()
    {
        var show = _showPromise;
        _showPromise = null;
        show?.Resolve();
    }

    private void Handle(AdMediationEvent what, string? text)
    {
        if (Describe(what, text) is { } line) _logger.Debug(line);
        switch (what)
        {
            case AdMediationEvent.Loaded:
                var load = _loadPromise;
                _loadPromise = null;
                load?.Resolve(true);
                break;
            case AdMediationEvent.FailedToLoad:
                Fail(ref _loadPromise, AdErrorStatus.LOADING_FAULT, LoadingFault(text));
                break;
            case AdMediationEvent.FailedToShow:
                Fail(ref _showPromise, AdErrorStatus.UNKNOWN, text ?? "");
                break;
            case AdMediationEvent.Completed:
                Finish();
                break;
            case AdMediationEvent.Closed:
                var show = _showPromise;
                _showPromise = null;
                OnClosed(show);
                break;
            default:
                _opened = true;
                break;
        }
    }

    private static void Fail<T>(ref T? waiting, AdErrorStatus status, string message) where T : PromiseCore
    {
        var promise = waiting;
        // Cleared first, because the caller may ask for the next advert as soon as the promise is rejected.
        waiting = null;
        promise?.Reject(new AdException(status, message));
    }

    private static async void GiveUpAfter(float seconds, Func<bool> stillWaits, Action end)
    {
        await Frames.Real(seconds);
        if (stillWaits()) end();
    }
}
