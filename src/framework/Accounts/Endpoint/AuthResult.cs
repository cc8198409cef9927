using System.Diagnostics.CodeAnalysis;

namespace Kessor.Auth.Endpoint.Model;

/// <summary>The outcome of signing in with an account.</summary>
public sealed class AuthResult
{
    private AuthResult(AuthResultCode resultCode) => ResultCode = resultCode;

    public AuthResultCode ResultCode { get; }
    public AuthUser? AuthUser { get; private init; }

    /// <summary>All kinds of account that are linked to the user.</summary>
    public List<AccountType> AccountTypes { get; private init; } = [];

    [MemberNotNullWhen(true, nameof(AuthUser))]
    public bool IsSuccess => ResultCode == AuthResultCode.OK;

    public static AuthResult Success(AuthUser authUser, List<AccountType> accountTypes) =>
        new(AuthResultCode.OK) { AuthUser = authUser, AccountTypes = accountTypes };

    public static AuthResult Error(AuthResultCode code) => new(code);
}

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
