namespace Kessor.Auth.Adapter.GameCenter;

/// <summary>The platform's own player of games. It calls back on the main thread.</summary>
public interface IGameCenter
{
    string UserId { get; }

    /// <param name="onAuth">Whether the player is known, else the reason.</param>
    /// <param name="onIdentity">Follows on success: what proves it to a server.</param>
    void Authenticate(Action<bool, string?> onAuth, Action<bool, Dictionary<string, string?>> onIdentity);
}

/// <summary>For platforms without such a player.</summary>
public sealed class NoGameCenter : IGameCenter
{
    public string UserId => "";

    public void Authenticate(Action<bool, string?> onAuth, Action<bool, Dictionary<string, string?>> onIdentity) =>
        onAuth(false, "not available on this platform");
}
