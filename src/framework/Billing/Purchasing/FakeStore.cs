using System.Collections;

namespace Purchasing;

/// <summary>Asks the buyer whether to pay. Its scene object must have the name <see cref="CanvasName"/>.</summary>
public interface IFakeStoreDialog
{
    const string CanvasName = "UIFakeStoreCanvas(Clone)";

    IPromise<bool> Ask(ProductMetadata offer);
}

/// <summary>
/// A store for development, run by the game server: it takes no money, but its orders and receipts are real.
/// A dialog asks the buyer; closing it counts as <see cref="PurchaseFailure.PurchasingUnavailable"/>.
/// </summary>
public sealed class FakeStore : SceneComponent, IStore
{
    private const int Resends = 2;

    [Inject] private ApiClient _apiClient = null!;
    [Inject] private IFakeStoreDialog _dialog = null!;
    [Inject] private L10nService _l10nService = null!;
    private readonly Dictionary<string, Offer> _offers = [];
    private IStoreCallback _callback = null!;
    private Lang _language;

    private enum PayAnswer
    {
        Paid,
        Declined,
    }

    /// <summary>How long each attempt of a call waits for an answer.</summary>
    public int PatienceSeconds { get; set; } = 10;

    public void Initialize(IStoreCallback callback) => _callback = callback;

    public void RetrieveProducts(IReadOnlyCollection<ProductDefinition> products) =>
        LoadOffers().Done(
            () =>
            {
                List<ProductDescription> sold = [.. products.Where(product => _offers.ContainsKey(product.Id)).Select(product => _offers[product.Id].Describe(product))];
                if (sold.Count == 0) _callback.OnSetupFailed(SetupFailure.NoProductsAvailable);
                else _callback.OnProductsRetrieved(sold);
            },
            error => _callback.OnSetupFailed(SetupFailure.PurchasingUnavailable, error.Message));

    public void Purchase(ProductDefinition product, string developerPayload) => TranslateOffers().Then(() => _dialog.Ask(_offers[product.Id].Metadata)).Then(wanted =>
    {
        if (wanted) return Pay(product);
        _callback.OnPurchaseFailed(product.Id, PurchaseFailure.PurchasingUnavailable, "The buyer closed the dialog");
        return Promise.Resolved();
    }).Done(null, error => _callback.OnPurchaseFailed(product.Id, PurchaseFailure.Unknown, error.Message));

    /// <summary>Failures are ignored: an order that stays open is delivered again at the next start, and the game server doesn't book it twice.</summary>
    public void FinishTransaction(ProductDefinition product, string transactionId) =>
        Call<bool>("store/finish", "transactionId", transactionId).Catch(_ => { }).Done();

    /// <summary>Loads the offers again if the player has changed the language since.</summary>
    private IPromise TranslateOffers() => _l10nService.Lang == _language ? Promise.Resolved() : LoadOffers();

    private IPromise LoadOffers()
    {
        var language = _l10nService.Lang;
        return Call<List<Offer>>("store/products", "language", language.GetName()).Then(offers =>
        {
            foreach (var offer in offers) _offers[offer.Id] = offer;
            _language = language;
        });
    }

    /// <summary>The call is made inside "Then", so that the exception for a missing sign-in rejects the promise too.</summary>
    private IPromise<T> Call<T>(string path, string field, string value) => Promise.Resolved().Then(() => _apiClient.Request<T>(
        ApiRequest.Create(path).AddParam(field, value).MaxRetryCount(Resends).Timeout(PatienceSeconds).FireOnError(false).Build()));

    private IPromise Pay(ProductDefinition product) =>
        Call<PayDto>("store/pay", "productId", product.Id).Then(paid => After(paid.Delay).Then(() =>
        {
            if (paid is { Answer: PayAnswer.Paid, Receipt: { } receipt, TransactionId: { } transactionId }) _callback.OnPurchaseSucceeded(product.Id, receipt, transactionId);
            else _callback.OnPurchaseFailed(product.Id, PurchaseFailure.PaymentDeclined, "The payment was declined");
        }));

    private IPromise After(int seconds)
    {
        var promise = new Promise();
        Run(Wait());
        return promise;

        IEnumerator Wait()
        {
            if (seconds > 0) yield return Engine.Wait.Real(seconds);
            promise.Resolve();
        }
    }

    private sealed record PayDto(PayAnswer Answer, string? TransactionId, string? Receipt, int Delay);

    private sealed record Offer(string Id, string Title, string Description, decimal Price, string PriceText, string Currency, string? TransactionId, string? Receipt)
    {
        public ProductMetadata Metadata => new(Title, Description, PriceText, Price, Currency);

        public ProductDescription Describe(ProductDefinition product) => new(product, Metadata, Receipt, TransactionId);
    }
}
