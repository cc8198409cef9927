namespace ZelkCommons.Loader.Item;

/// <summary>A download that is tried several times at its address, then as often at the mirror.</summary>
public abstract class LoadingItem(string itemId, string baseUrl, string? mirrorUrl, int maxTries) : ILoadingItem
{
    protected static readonly IVantorLogger _logger = LoggerFactory.GetLogger<LoadingItem>();

    private int _tryCount;
    private Promise? _loadingPromise;

    public string ItemId { get; } = itemId;
    public string BaseUrl { get; } = baseUrl;
    public string? MirrorUrl { get; } = mirrorUrl;
    public int MaxTries { get; } = maxTries;
    public LoadingState LoadingState { get; private set; }
    public float Progress { get; private set; }
    public string? FaultReason { get; private set; }
    public bool Cancelled { get; private set; }

    public bool Created => LoadingState == LoadingState.CREATED && !Cancelled;
    public bool InProgress => LoadingState == LoadingState.IN_PROGRESS && !Cancelled;
    public bool Completed => LoadingState == LoadingState.COMPLETED;
    public bool Fault => LoadingState == LoadingState.ERROR;
    public bool Finished => Completed || Fault || Cancelled;

    protected bool FirstTry => _tryCount == 0;

    public IPromise Start()
    {
        if (_loadingPromise != null) throw new InvalidOperationException("Already started");
        var promise = new Promise();
        _loadingPromise = promise;
        Load(BaseUrl, promise);
        return promise;
    }

    /// <summary>Stops the download. The promise from <see cref="Start"/> is then never settled.</summary>
    public void Cancel()
    {
        Cancelled = true;
        _loadingPromise = null;
        StopLoading();
    }

    /// <summary>Starts one attempt.</summary>
    protected abstract IPromise StartLoading(string url);

    protected abstract void StopLoading();

    private void Load(string url, Promise promise)
    {
        if (App.Reach(url) == NetworkKind.None)
        {
            Fail(new Exception("Internet not reachable"), promise);
            return;
        }
        LoadingState = LoadingState.IN_PROGRESS;
        IPromise attempt;
        try
        {
            attempt = StartLoading(url);
        }
        catch (Exception error)
        {
            // For example because the address is malformed or the disk is full.
            attempt = Promise.Rejected(error);
        }
        attempt
            .Progress(progress =>
            {
                Progress = progress;
                promise.ReportProgress(progress);
            })
            .Done(() => OnLoaded(url, promise), error => OnError(error, promise));
    }

    private void OnLoaded(string url, Promise promise)
    {
        if (Cancelled) return;
        if (url == MirrorUrl)
        {
            _logger.Info(LogRecord.Create($"MirrorUrl upload was successful. MirrorUrl={MirrorUrl}. BaseUrl={BaseUrl}")
                .Tag("NetError", "true").Tag("ResolvedByIp", "true"));
        }
        LoadingState = LoadingState.COMPLETED;
        promise.Resolve();
    }

    private void OnError(Exception error, Promise promise)
    {
        if (Cancelled) return;
        _tryCount++;
        if (_tryCount < MaxTries) Load(BaseUrl, promise);
        else if (_tryCount < 2 * MaxTries && !string.IsNullOrEmpty(MirrorUrl)) Load(MirrorUrl, promise);
        else Fail(error, promise);
    }

    private void Fail(Exception error, Promise promise)
    {
        LoadingState = LoadingState.ERROR;
        FaultReason = error.Message;
        promise.Reject(error);
    }
}
