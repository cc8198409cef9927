namespace Kessor.Auth.Driver;

/// <summary>The social network's own software on this platform. It calls back on the main thread.</summary>
public interface IFacebookSdk
{
    bool Initialized { get; }
    bool LoggedIn { get; }

    /// <param name="onHideGame">Gets true when a window of the social network covers the game, and false when the game is in front again.</param>
    void Init(Action onComplete, Action<bool> onHideGame);

    void ActivateApp();

    void LogInWithReadPermissions(IReadOnlyList<string> permissions, Action<FacebookLogin> onComplete);

    /// <summary>Renews the access token. The callback may report that the player is logged out.</summary>
    void RefreshAccessToken(Action<FacebookLogin> onComplete);

    /// <summary>The player is logged out only some frames later.</summary>
    void LogOut();

    /// <summary>Reads data from the social network as the player. The callback gets null when no answer came.</summary>
    void Get(string query, Action<FacebookAnswer?> onComplete);

    void LogAppEvent(string eventId, float? valueToSum, IReadOnlyDictionary<string, object>? parameters);

    void LogPurchase(float amount, string currency, IReadOnlyDictionary<string, object>? parameters);
}

public sealed record FacebookAccessToken(string Text, string UserId, DateTime ExpirationTime, IReadOnlyList<string> Permissions)
{
    public override string ToString() => nameof(FacebookAccessToken);
}

public sealed record FacebookLogin(FacebookAccessToken? AccessToken, string? Error = null, string? RawResult = null, bool Cancelled = false)
{
    public override string ToString() => nameof(FacebookLogin);
}

public sealed record FacebookAnswer(string? Error, string RawResult);

/// <summary>For platforms that the social network has no software for: it never gets ready.</summary>
public sealed class NoFacebookSdk : IFacebookSdk
{
    private const string Missing = "not available on this platform";

    public bool Initialized => false;
    public bool LoggedIn => false;

    public void Init(Action onComplete, Action<bool> onHideGame) => onComplete();

    public void ActivateApp()
    {
    }

    public void LogInWithReadPermissions(IReadOnlyList<string> permissions, Action<FacebookLogin> onComplete) => onComplete(new FacebookLogin(null, Missing));

    public void RefreshAccessToken(Action<FacebookLogin> onComplete) => onComplete(new FacebookLogin(null, Missing));

    public void LogOut()
    {
    }

    public void Get(string query, Action<FacebookAnswer?> onComplete) => onComplete(null);

    public void LogAppEvent(string eventId, float? valueToSum, IReadOnlyDictionary<string, object>? parameters)
    {
    }

    public void LogPurchase(float amount, string currency, IReadOnlyDictionary<string, object>? parameters)
    {
    }
}
