namespace Kessor.Auth.Driver.VkAdapter;

/// <summary>The game as the network knows it. The hosts end with "/".</summary>
public sealed record VkConfig(string VkAppId, string VkRedirectUrl, string VkApiVersion, string OAuthHost)
{
    /// <summary>What the network asks the player, after the address of the page or app that asks.</summary>
    internal string AuthorizeQuery(IEnumerable<string> permissions) =>
        $"authorize?client_id={VkAppId}&display=page&redirect_uri={VkRedirectUrl}&scope={string.Join(',', permissions)}&response_type=code&v={VkApiVersion}";
}

/// <summary>One way to sign in at the network.</summary>
public interface IVkAdapter
{
    void Configure(VkConfig config);

    /// <summary>Gives the access token and the user's id.</summary>
    IPromise<(string Token, string UserId)> Auth(IReadOnlyList<string> permissions);

    void Logout();
}
