namespace Kessor.Auth.Adapter.GameCenter;

/// <summary>The platform's own accounts for players. It calls back on the main thread.</summary>
public interface IGameCenter
{
    string UserId { get; }

    /// <param name="onAuth">Gets whether the player is signed in, and the reason if not.</param>
    /// <param name="onIdentity">Called after a successful sign-in, with what proves the player's identity to a server.</param>
    void Authenticate(Action<bool, string?> onAuth, Action<bool, Dictionary<string, string?>> onIdentity);
}

/// <summary>For platforms that have no accounts of their own.</summary>
public sealed class NoGameCenter : IGameCenter
{
    public string UserId => "";

    public void Authenticate(Action<bool, string?> onAuth, Action<bool, Dictionary<string, string?>> onIdentity) =>
        onAuth(false, "not available on this platform");
}
