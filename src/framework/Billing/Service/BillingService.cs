namespace BillingClientApi.Billing.Service;

/// <summary>Buys one product at a time for money. The promise of a purchase is always settled.</summary>
public sealed class BillingService : GameEventDispatcher
{
    public const string FAKE_STORE = "FAKE_STORE";

    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<BillingService>();

    [Inject] private BillingReceiptValidator _receiptValidator = null!;
    [Inject] private WexStoreModule _wexStoreModule = null!;
    [Inject(FAKE_STORE)] private IStore _fakeStore = null!;
    private BillingConfig _config = null!;
    private AppStore _appStore;
    private BillingStoreListener? _storeListener;
    private IReadOnlyList<BillingProductModel>? _availableProducts;
    private Promise? _initPromise;
    private Promise<bool>? _restoreStartedPromise;
    private (string ProductId, Promise<string> Promise)? _purchase;

    public bool Initialized => _storeListener?.Controller != null;

    /// <summary>How the start of the store ended; null until then.</summary>
    public BillingInitializeReason? InitializeReason { get; private set; }

    /// <summary>The products for sale. Read at the first use, for which the store must be ready.</summary>
    public IReadOnlyList<BillingProductModel> AvailableProducts => _availableProducts ??=
        [.. Controller.Products.Where(product => product.ForSale).Select(product => new BillingProductModel(product.Definition.Id, product.Metadata!))];

    /// <summary>Whether the game itself shows the dialog for paying, not a platform's store.</summary>
    public bool IsFakeUi => _config.Fake;

    private StoreController Controller => _storeListener?.Controller ?? throw new InvalidOperationException("The store is not ready");

    private static AppStore PlatformStore => App.PlatformName switch
    {
        "IPhonePlayer" => AppStore.AppleAppStore,
        "Android" => AppStore.GooglePlay,
        "OSXPlayer" => AppStore.MacAppStore,
        _ => AppStore.NotSpecified,
    };

    public void Init(BillingConfig config)
    {
        _config = config;
        _appStore = config.Fake ? AppStore.Fake : PlatformStore;
        _logger.Info($"Store: {config.StoreType.GetName()} AppStore: {_appStore}");
        _receiptValidator.Configure(config);
        _storeListener = new BillingStoreListener(this, _receiptValidator);
        PurchasingModule module = config.StoreType == BillingStoreType.WEX ? _wexStoreModule : new StandardPurchasingModule(_appStore, _fakeStore);
        StoreController.Start(module, _storeListener, [.. config.Products.Select(product => new ProductDefinition(product.Key, product.Value.ToStoreProductType()))]);
    }

    /// <summary>Resolves when the store is ready or has failed.</summary>
    public IPromise InitAsync(BillingConfig config)
    {
        _initPromise = new Promise();
        Init(config);
        return _initPromise;
    }

    /// <summary>Resolves with the product's id when the game server has booked it. While one purchase runs, a second call joins it.</summary>
    public IPromise<string> Purchase(string storeProductId)
    {
        _logger.Info("Purchase productId=" + storeProductId);
        if (_purchase is { } running)
        {
            _logger.Info("Purchase already in progress. ProductId=" + storeProductId);
            return running.Promise;
        }
        if (!Initialized) return Refused("Purchase product FAIL. Billing service disabled!. ProductId=" + storeProductId);
        if (Controller.Find(storeProductId) is not { } product)
        {
            _logger.Error($"Purchase productId={storeProductId}. No product found.");
            return Refused("Purchase product FAIL. No product found in store. ProductId=" + storeProductId);
        }
        if (!product.ForSale)
        {
            _logger.Error($"Buy productId={storeProductId}. Not purchasing product, either is not available for purchase");
            return Refused("Purchase product FAIL.Product not available for buy. ProductId=" + storeProductId);
        }
        var promise = new Promise<string>();
        _purchase = (storeProductId, promise);
        Controller.Buy(product);
        if (_config.Fake) Object.Add<Watcher>();
        return promise;
    }

    /// <summary>Resolves with whether earlier purchases are on their way.</summary>
    public IPromise<bool> Restore()
    {
        _logger.Info("Restore");
        if (_restoreStartedPromise != null)
        {
            _logger.Info("Restore already started");
            return _restoreStartedPromise;
        }
        if (!Initialized)
        {
            _logger.Info("RestorePurchases FAIL. Not initialized.");
            return Promise<bool>.Resolved(false);
        }
        if (Controller.Restoring is not { } store)
        {
            _logger.Warn("RestorePurchases FAIL. Not supported on this platform. Current = " + App.PlatformName);
            return Promise<bool>.Resolved(false);
        }
        _logger.Info("Invoke RestoreTransactions");
        var started = _restoreStartedPromise = new Promise<bool>();
        store.RestoreTransactions(success =>
        {
            _logger.Info("Transactions restore started=" + success);
            _restoreStartedPromise = null;
            started.Resolve(success);
        });
        return started;
    }

    /// <exception cref="ArgumentException">Neither the receipt nor the platform tells which store it is.</exception>
    public BillingStoreType DetectStore(string? storeName) => (storeName, _appStore) switch
    {
        _ when _config.Fake => BillingStoreType.FAKE,
        (WexStoreModule.WEX_STORE, _) => BillingStoreType.WEX,
        ("GooglePlay", _) or (_, AppStore.GooglePlay) => BillingStoreType.GOOGLE_PLAY,
        (_, AppStore.AppleAppStore) => BillingStoreType.APPLE_APP_STORE,
        _ => throw new ArgumentException($"Store type={_appStore} not detected for platform {App.PlatformName}"),
    };

    internal void InitializeComplete(BillingInitializeReason reason)
    {
        InitializeReason = reason;
        Dispatch(new BillingInitializedEvent(reason));
        _initPromise?.Resolve();
    }

    internal void PurchaseSuccess(Product product)
    {
        var id = product.Definition.Id;
        Dispatch(new BillingPurchaseEvent(BillingPurchaseEvent.CONFIRMED, id, product));
        if (TakePurchase(id) is { } buyer) buyer.Resolve(id);
        else Dispatch(new BillingPurchaseEvent(BillingPurchaseEvent.RESTORED, id, product));
    }

    internal void PurchaseFailed(Product product, BillingPurchaseException error) => TakePurchase(product.Definition.Id)?.Reject(error);

    private static IPromise<string> Refused(string message) => Promise<string>.Rejected(new BillingPurchaseException(message, canceled: false));

    /// <summary>Ends the running purchase if it is for this product. An order of an earlier run may be settled while the player buys something else.</summary>
    private Promise<string>? TakePurchase(string productId)
    {
        if (_purchase is not { } running || running.ProductId != productId) return null;
        _purchase = null;
        return running.Promise;
    }

    /// <summary>Lifts the fake store's dialog above those of the game, as soon as it is there.</summary>
    private sealed class Watcher : SceneComponent
    {
        private const int Order = 5000;

        protected override void OnUpdate()
        {
            var dialog = Scenes.Find(IFakeStoreDialog.CanvasName);
            if (dialog != null) dialog.RequireComponent<Canvas>().SortingOrder = Order;
            // Stop watching when the purchase has ended: not every one needs the dialog.
            if (dialog != null || Object.Get<BillingService>()!._purchase == null) Destroy(this);
        }
    }
}
