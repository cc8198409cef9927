/*
 * Pairs the result code of a login with the user and linked accounts that come with a success.
 * Instances come only from Success and Error, so that a caller who has checked IsSuccess can use
 * AuthUser without a null check.
 */
using System.Diagnostics.CodeAnalysis;

namespace Kessor.Auth.Model;

/// <summary>The outcome of a login with the stored user.</summary>
public sealed class LoginResult
{
    private LoginResult(LoginResultCode resultCode) => ResultCode = resultCode;

    public LoginResultCode ResultCode { get; }
    public AuthUser? AuthUser { get; private init; }
    public List<AccountType> AccountTypes { get; private init; } = [];

    [MemberNotNullWhen(true, nameof(AuthUser))]
    public bool IsSuccess => ResultCode == LoginResultCode.OK;

    public static LoginResult Success(AuthUser authUser, List<AccountType> accountTypes) =>
        new(LoginResultCode.OK) { AuthUser = authUser, AccountTypes = accountTypes };

    /// <summary>
    /// Leaves AuthUser null and AccountTypes empty, so the code must not be OK.
    /// </summary>
    public static LoginResult Error(LoginResultCode code) => new(code);
}

public enum LoginResultCode
{
    OK = 0,
    LOGIN_NOT_FOUND = 1,
    INVALID_PASSWORD = 2,
}
