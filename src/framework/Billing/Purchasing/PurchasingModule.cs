namespace Purchasing;

public enum AppStore
{
    NotSpecified,
    Fake,
    GooglePlay,
    AppleAppStore,
    MacAppStore,
}

/// <summary>Provides a store and the name that its receipts carry.</summary>
public abstract class PurchasingModule
{
    internal string StoreName { get; private set; } = "";
    internal IStore? Store { get; private set; }

    public abstract void Configure();

    protected void RegisterStore(string name, IStore store) => (StoreName, Store) = (name, store);
}

/// <summary>The stores of the platforms. A desktop system has only the fake one.</summary>
public sealed class StandardPurchasingModule(AppStore appStore, IStore fakeStore) : PurchasingModule
{
    public override void Configure()
    {
        if (appStore == AppStore.Fake) RegisterStore("fake", fakeStore);
    }
}
