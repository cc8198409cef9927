namespace Kessor.Auth.Driver;

/// <summary>The social network's own software on a phone.</summary>
public interface IVkSdk
{
    bool Initialized { get; }
    bool LoggedIn { get; }

    void Init(string apiVersion, int appId, Action onComplete);

    /// <summary>The callback gets null when no answer came.</summary>
    void Login(IReadOnlyList<string> scopes, Action<VkLogin?> onComplete);

    void Logout();
}

/// <param name="ErrorCode">0 when all went well.</param>
public sealed record VkLogin(string? AccessToken, long UserId, int ErrorCode = 0, string? ErrorMessage = null, string? ErrorReason = null)
{
    public override string ToString() => nameof(VkLogin);
}
