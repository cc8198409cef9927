namespace BillingClientApi.Billing.Endpoint;

/// <summary>The game server, which books what was paid.</summary>
public interface IBillingEndpoint
{
    IPromise<ReceiptValidationStatus> Validate(BillingReceipt receipt);
}
