/*
 * Registers the billing services, the receipt validator, the web store's parts and the fake store
 * as singletons, so that the container can inject them into one another.
 */
namespace BillingClientApi.Billing.IoC;

/// <summary>Purchases for money. The game registers the <see cref="Endpoint.IBillingEndpoint"/> that books them.</summary>
public sealed class BillingModule : IIoCModule
{
    public const string WEX_API_CLIENT = "WEX_API_CLIENT";

    public void Configure(IIoCContainer container)
    {
        container.RegisterSingleton<BillingService>();
        container.RegisterSingleton<BillingReceiptValidator>();
        container.RegisterSingleton<ApiClient>(WEX_API_CLIENT);
        container.RegisterSingleton<WexStoreModule>();
        container.RegisterSingleton<WexStore>();
        container.RegisterSingleton<WexEndpoint>();
        // Registered by key: BillingService names the same key in its Inject attribute.
        container.RegisterSingleton<IStore, FakeStore>(BillingService.FAKE_STORE);
    }
}
