namespace Noxel.Auth;

/// <summary>The answer to signing in with an account.</summary>
internal sealed record AuthResponse(AuthResultCode ResultCode, AuthUser? AuthUser, List<AccountType>? AccountTypes, TokenInfo? TokenInfo);

/// <summary>The answer to a login with the stored user.</summary>
internal sealed record LoginResponse(LoginResultCode ResultCode, AuthUser? AuthUser, List<AccountType>? AccountTypes, TokenInfo? Token);

/// <summary>The answer to linking an account. The old user is the one who already owns it.</summary>
internal sealed record AttachResponse(AuthResultCode ResultCode, string? OldUserId);

internal sealed class TokenInfo(string payload, int expireTimeSec)
{
    public string Payload { get; } = payload;
    public int ExpireTimeSec { get; } = expireTimeSec;

    public WebApi.Token ToToken() => new(Payload, ExpireTimeSec);
}
