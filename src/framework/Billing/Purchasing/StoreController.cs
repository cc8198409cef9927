/*
 * Passes purchases from the game to a store and the store's answers back to a listener. Start
 * configures the module, connects store and controller, and asks for the products; the answer
 * fills in their metadata, announces the controller and then delivers open orders. An order is
 * held in a product's Receipt and TransactionId from its delivery until Confirm, which clears both
 * and lets the store finish it.
 */
using Newtonsoft.Json;

namespace Purchasing;

/// <summary>Stands between the game and its store, and keeps the products with their open orders.</summary>
public sealed class StoreController : IStoreCallback
{
    private readonly Dictionary<string, Product> _products;
    private readonly IStoreListener _listener;
    private readonly string _storeName;
    private readonly IStore _store;
    /// <summary>
    /// Keeps OnInitialized to a single call, even if the store sends its products again.
    /// </summary>
    private bool _initialized;

    private StoreController(string storeName, IStore store, IStoreListener listener, IEnumerable<ProductDefinition> products)
    {
        (_storeName, _store, _listener) = (storeName, store, listener);
        // ToDictionary throws if two products have the same id.
        _products = products.ToDictionary(product => product.Id, product => new Product(product));
    }

    public IReadOnlyCollection<Product> Products => _products.Values;

    /// <summary>Null for a store that can't restore purchases.</summary>
    public IRestoringStore? Restoring => _store as IRestoringStore;

    /// <summary>Starts the store. The listener is told how that ended.</summary>
    public static void Start(PurchasingModule module, IStoreListener listener, IReadOnlyCollection<ProductDefinition> products)
    {
        // Must come before Store is read, because Configure is where a module registers its store;
        // one that registers none ends in the failure below.
        module.Configure();
        if (module.Store is not { } store)
        {
            listener.OnInitializeFailed(SetupFailure.PurchasingUnavailable, "This platform has no store");
            return;
        }
        // The store needs its callback before it is asked for products, as it answers through it.
        store.Initialize(new StoreController(module.StoreName, store, listener, products));
        store.RetrieveProducts(products);
    }

    public Product? Find(string productId) => _products.GetValueOrDefault(productId);

    /// <summary>A product with an open order is already paid: it is delivered again and costs nothing.</summary>
    public void Buy(Product product)
    {
        if (product.Receipt != null) _listener.ProcessPurchase(product);
        else _store.Purchase(product.Definition, "");
    }

    /// <summary>Ends the product's open order, if there is one.</summary>
    public void Confirm(Product product)
    {
        // The order is cleared before the store is told, so a second Confirm does nothing and the
        // next Buy starts a new payment.
        if (product.TransactionId is not { } transactionId) return;
        (product.Receipt, product.TransactionId) = (null, null);
        _store.FinishTransaction(product.Definition, transactionId);
    }

    void IStoreCallback.OnProductsRetrieved(IReadOnlyList<ProductDescription> products)
    {
        foreach (var sold in products)
        {
            // A store may sell more than the game knew.
            if (!_products.TryGetValue(sold.Definition.Id, out var product)) _products.Add(sold.Definition.Id, product = new Product(sold.Definition));
            product.Metadata = sold.Metadata;
        }
        if (!_initialized)
        {
            _initialized = true;
            _listener.OnInitialized(this);
        }
        // Runs after the listener has the controller and all products have their metadata, because
        // handling an order may need both.
        foreach (var sold in products)
            if (sold is { Receipt: { } receipt, TransactionId: { } transactionId }) Deliver(sold.Definition.Id, receipt, transactionId);
    }

    void IStoreCallback.OnSetupFailed(SetupFailure reason, string? message) => _listener.OnInitializeFailed(reason, message);

    void IStoreCallback.OnPurchaseSucceeded(string productId, string receipt, string transactionId) => Deliver(productId, receipt, transactionId);

    void IStoreCallback.OnPurchaseFailed(string productId, PurchaseFailure reason, string message)
    {
        // A failure for an id that the controller doesn't know is dropped.
        if (Find(productId) is { } product) _listener.OnPurchaseFailed(product, reason);
    }

    private void Deliver(string productId, string receipt, string transactionId)
    {
        if (Find(productId) is not { } product) return;
        product.TransactionId = transactionId;
        // Wraps the store's text with the store's name, as in
        // {"Store":"fake","TransactionID":"t1","Payload":"..."}, so that a reader can tell where
        // the receipt comes from.
        product.Receipt = JsonConvert.SerializeObject(new { Store = _storeName, TransactionID = transactionId, Payload = receipt });
        _listener.ProcessPurchase(product);
    }
}
