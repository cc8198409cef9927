namespace ZelkCommons.Loader;

/// <summary>Downloads a list of items, several at a time. Each loader can be started only once.</summary>
public sealed class MassLoader
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<MassLoader>();

    private readonly LoadingCollection _items = new();
    private string _baseUrl = "";
    private string? _mirrorUrl;
    private int _maxConnections = 1;
    private int _maxTries = 3;
    private bool _stopOnError;
    private int _timeoutMillis = 10000;
    private Promise<LoadingCollection>? _loadingPromise;
    private bool _finished;

    public static MassLoader Create() => new();

    /// <summary>Put before the paths of items. Like the other settings for items, it applies only to those that are added afterwards.</summary>
    public MassLoader BaseUrl(string url)
    {
        _baseUrl = url;
        return this;
    }

    /// <summary>Used when the base address has failed.</summary>
    public MassLoader MirrorUrl(string? url)
    {
        _mirrorUrl = url;
        return this;
    }

    public MassLoader MaxConnections(int maxConnections)
    {
        _maxConnections = maxConnections;
        return this;
    }

    public MassLoader TimeoutMillis(int timeoutMillis)
    {
        _timeoutMillis = timeoutMillis;
        return this;
    }

    /// <summary>How often each address is tried.</summary>
    public MassLoader MaxTries(int maxTries)
    {
        _maxTries = maxTries;
        return this;
    }

    public MassLoader StopOnError(bool stopOnError)
    {
        _stopOnError = stopOnError;
        return this;
    }

    public MassLoader AddItem(string itemId, string path, LoadingType type)
    {
        var mirror = string.IsNullOrEmpty(_mirrorUrl) ? "" : _mirrorUrl + path;
        _items.Add(type.Create(itemId, _baseUrl + path, mirror, _maxTries, _timeoutMillis));
        return this;
    }

    /// <summary>Resolves when every item is there; rejects with a <see cref="LoaderError"/> when all have ended and some are not.</summary>
    public IPromise<LoadingCollection> Start()
    {
        if (_loadingPromise != null) throw new InvalidOperationException("loader already started");
        if (_items.Items.Count == 0) return Promise<LoadingCollection>.Resolved(new LoadingCollection());
        // Returned from a local variable: if the first item fails at once, _loadingPromise is null again before this call returns.
        var loading = new Promise<LoadingCollection>();
        _loadingPromise = loading;
        for (var i = 0; i < _maxConnections; i++) LoadNext();
        return loading;
    }

    /// <summary>Cancels all items. The promise of the load is never settled.</summary>
    public LoadingCollection Stop()
    {
        if (_loadingPromise != null) _items.Cancel();
        _loadingPromise = null;
        return _items;
    }

    private void LoadNext()
    {
        if (CheckFinish() || _items.GetNextItem() is not { } item) return;
        item.Start().Progress(_ => OnItemProgress()).Done(LoadNext, error => OnItemError(error, item.ItemId));
    }

    private void OnItemProgress() => _loadingPromise?.ReportProgress(_items.Items.Average(item => item.Progress));

    private void OnItemError(Exception error, string itemId)
    {
        if (!_stopOnError)
        {
            _logger.Debug($"Item load error {error.GetType().Name} with message '{error.Message}' ");
            LoadNext();
            return;
        }
        if (_loadingPromise is not { } loading)
        {
            _logger.Error($"No loading in progress. itemId={itemId}, baseUrl={_baseUrl}, mirrorUrl={_mirrorUrl}", error);
            return;
        }
        Stop();
        loading.Reject(new LoaderError(_items, error is LoadingItemError itemError
            ? $"Item {itemError.ItemId} loading error with message {error.Message}"
            : $"Items loading error {error.GetType().Name} with message {error.Message}"));
    }

    private bool CheckFinish()
    {
        if (_finished) return true;
        if (!_items.IsFinished()) return false;
        _finished = true;
        if (_items.IsCompleted()) _loadingPromise?.Resolve(_items);
        else _loadingPromise?.Reject(new LoaderError(_items, DescribeFaults()));
        return true;
    }

    private string DescribeFaults()
    {
        var faults = _items.GetFaultItems().Select(item => $"['{item.ItemId}': {item.FaultReason}]");
        var cancelled = _items.GetCancelledItems().Select(item => item.ItemId);
        return $"Finished with fault items: [{string.Join(',', faults)}] and cancelled items [{string.Join(',', cancelled)}]";
    }
}
