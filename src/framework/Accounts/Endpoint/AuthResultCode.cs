namespace Kessor.Auth.Endpoint.Model;

public enum AuthResultCode
{
    OK = 0,
    AUTH_ERROR = 1,
    ACCOUNT_NOT_FOUND = 2,
    ACCOUNT_ALREADY_REGISTERED = 3,
    AUTHORIZATION_FAULT = 4,

    /// <summary>The player cancelled the provider's sign-in.</summary>
    CANCELLED = 5,
    REVOKE_ERROR = 6,
}
