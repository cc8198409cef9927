namespace Kessor.Auth.Adapter.PlayGames;

/// <summary>The platform's own player of games. It calls back on the main thread.</summary>
public interface IPlayGames
{
    bool Authenticated { get; }
    string? UserId { get; }
    string? IdToken { get; }
    string? ServerAuthCode { get; }

    /// <summary>Asks for an id token and a server code as well. Without success comes the reason.</summary>
    void Authenticate(Action<bool, string?> onComplete);

    /// <summary>Asks the player again when it must. None when there is no code.</summary>
    void GetAnotherServerAuthCode(Action<string?> onComplete);

    void SignOut();
}

/// <summary>For platforms without such a player.</summary>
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
