namespace WebApi;

public static class ErrorCodes
{
    public const int EXPIRED_TOKEN = 3;
    public const int INVALID_TOKEN = 10;
    public const int DUPLICATE = 11;

    private const int REFUSED = 2;

    /// <summary>Errors of everyday life don't belong in the log.</summary>
    public static bool IsErrorLoggable(int code) => code is not (REFUSED or EXPIRED_TOKEN or INVALID_TOKEN or DUPLICATE);
}
