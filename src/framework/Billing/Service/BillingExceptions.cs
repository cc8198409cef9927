namespace BillingClientApi.Billing.Exceptions;

public sealed class BillingPurchaseException : Exception
{
    public BillingPurchaseException(string message, bool canceled) : base(message) => Canceled = canceled;

    public BillingPurchaseException(string message, Exception inner) : base(message, inner) =>
        Canceled = inner is ServerReceiptValidateException { Status: ReceiptValidationStatus.CANCELLED or ReceiptValidationStatus.ALREADY_CANCELLED };

    /// <summary>Whether the buyer cancelled the purchase.</summary>
    public bool Canceled { get; }

    /// <summary>The server had booked the purchase before and only its answer was lost: the player already has the goods.</summary>
    public bool AlreadyBooked => InnerException is ServerReceiptValidateException { Status: ReceiptValidationStatus.ALREADY_SUCCESS };
}

/// <summary>The game server did not book the receipt.</summary>
public sealed class ServerReceiptValidateException(ReceiptValidationStatus status, string storeProductId) : Exception
{
    public ReceiptValidationStatus Status { get; } = status;
    public string StoreProductId { get; } = storeProductId;
}

/// <summary>The check on this device refused the receipt.</summary>
public sealed class ClientReceiptValidateException(ClientReceiptValidateException.ClientReceiptValidateErrorType type, string message = "") : Exception(message)
{
    public enum ClientReceiptValidateErrorType
    {
        STORE_VALIDATE = 0,
        STORE_INCORRECT = 1,
        OTHER = 2,
    }

    public ClientReceiptValidateErrorType ErrorType { get; } = type;
}
