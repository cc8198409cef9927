namespace Noxel.Purchase;

public sealed class PurchaseModule : IIoCModule
{
    public void Configure(IIoCContainer container)
    {
        container.RegisterModule(new BillingModule());
        container.RegisterSingleton<IBillingEndpoint, BillingEndpoint>();
        container.RegisterSingleton<IFakeStoreDialog, FakeStoreDialog>();
        container.RegisterSingleton<PurchaseService>(CreatePurchaseService);
    }

    /// <summary>Opens the store as well, so that happens when another service first needs this one.</summary>
    private static PurchaseService CreatePurchaseService()
    {
        var container = AppContext.Container!;
        var service = container.Inject(container.Object.Add<PurchaseService>());
        service.Init();
        return service;
    }
}
