namespace Kessor.Auth.Exception;

public sealed class AuthException : System.Exception
{
    public AuthException(AuthResultCode resultCode, string? userId = null) : base(resultCode.ToString())
    {
        ResultCode = resultCode;
        UserId = userId;
    }

    public AuthException(AuthResultCode resultCode, string message, System.Exception innerException) : base(message, innerException) =>
        ResultCode = resultCode;

    public AuthResultCode ResultCode { get; }

    /// <summary>The user to whom the failure refers, such as the owner of an account that belongs to somebody else.</summary>
    public string? UserId { get; }

    /// <summary>The proof for an account that another user owns, so that the player needn't sign in at its provider again.</summary>
    public AccountCredentials? Credentials { get; init; }
}
