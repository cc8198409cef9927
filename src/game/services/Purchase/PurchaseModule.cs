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

    /// <summary>Opens the store at once: the container calls this method only when a service first needs purchases.</summary>
    private static PurchaseService CreatePurchaseService()
    {
        var container = AppContext.Container!;
        var service = container.Inject(container.Object.Add<PurchaseService>());
        service.Init();
        return service;
    }
}
