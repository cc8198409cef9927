namespace Kessor.Auth.Adapter.PlayGames;

/// <summary>The platform's own accounts for players. It calls back on the main thread.</summary>
public interface IPlayGames
{
    bool Authenticated { get; }
    string? UserId { get; }
    string? IdToken { get; }
    string? ServerAuthCode { get; }

    /// <summary>Signs the player in and gets an id token and a server code. The callback is told whether that worked, and the reason if not.</summary>
    void Authenticate(Action<bool, string?> onComplete);

    /// <summary>Asks the player again if necessary. The callback gets null when there is no code.</summary>
    void GetAnotherServerAuthCode(Action<string?> onComplete);

    void SignOut();
}

/// <summary>For platforms that have no accounts of their own.</summary>
public sealed class NoPlayGames : IPlayGames
{
    public bool Authenticated => false;
    public string? UserId => null;
    public string? IdToken => null;
    public string? ServerAuthCode => null;

    public void Authenticate(Action<bool, string?> onComplete) => onComplete(false, "not available on this platform");

    public void GetAnotherServerAuthCode(Action<string?> onComplete) => onComplete(null);

    public void SignOut()
    {
    }
}
