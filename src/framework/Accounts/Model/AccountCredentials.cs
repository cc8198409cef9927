namespace Kessor.Auth.Model;

/// <summary>Proof that the player controls an account outside the game server.</summary>
public sealed class AccountCredentials(string accountLogin, AccountType accountType, Dictionary<string, string?>? accountParams = null)
{
    /// <summary>The account's id at its provider, or the device's.</summary>
    public string AccountLogin { get; } = accountLogin;
    public AccountType AccountType { get; } = accountType;

    /// <summary>What the provider gave as proof, such as a token.</summary>
    public Dictionary<string, string?> AccountParams { get; } = accountParams ?? [];

    public void AddParam(string key, string? value) => AccountParams.Add(key, value);
}
