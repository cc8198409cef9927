namespace BillingClientApi.Billing.Event;

/// <summary>The start of the store has ended, successfully or not.</summary>
public sealed class BillingInitializedEvent(BillingInitializeReason reason) : GameEvent(INITIALIZED)
{
    public const string INITIALIZED = "BillingInitialized";

    public bool Initialized => Reason == BillingInitializeReason.OK;
    public BillingInitializeReason Reason { get; } = reason;
}

/// <summary>The game server has booked a purchase.</summary>
public sealed class BillingPurchaseEvent(string name, string productId, Product product) : GameEvent(name)
{
    public const string CONFIRMED = "BillingPurchaseConfirmed";

    /// <summary>Follows <see cref="CONFIRMED"/> when no caller waits for the purchase, for example because it was made in an earlier run.</summary>
    public const string RESTORED = "BillingPurchaseRestored";

    public string ProductId { get; } = productId;
    public Product Product { get; } = product;
}
