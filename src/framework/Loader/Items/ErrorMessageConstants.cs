namespace ZelkCommons.Loader.Item;

/// <summary>Texts of the engine's web calls.</summary>
public static class ErrorMessageConstants
{
    public const string SSL_CERTIFICATE = "SSL CA certificate error";
    public const string FAILED_TO_RECEIVE_DATA = "Failed to receive data";
    public const string NO_DATA_IN_RESPONSE = "Received no data in response";
}
