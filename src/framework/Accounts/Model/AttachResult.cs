namespace Kessor.Auth.Model;

public sealed class AttachResult(AuthResultCode resultCode, string? authUserId)
{
    public AuthResultCode ResultCode { get; } = resultCode;

    /// <summary>The other user who owns the account already.</summary>
    public string? AuthUserId { get; } = authUserId;

    public bool IsSuccess => ResultCode == AuthResultCode.OK;
}
