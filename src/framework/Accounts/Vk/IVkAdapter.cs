namespace Kessor.Auth.Driver.VkAdapter;

/// <summary>How the game is registered at the social network. The host ends with "/".</summary>
public sealed record VkConfig(string VkAppId, string VkRedirectUrl, string VkApiVersion, string OAuthHost)
{
    /// <summary>The rest of the sign-in address, after that of the page or app: which permissions the social network asks the player for.</summary>
    internal string AuthorizeQuery(IEnumerable<string> permissions) =>
        $"authorize?client_id={VkAppId}&display=page&redirect_uri={VkRedirectUrl}&scope={string.Join(',', permissions)}&response_type=code&v={VkApiVersion}";
}

/// <summary>One way to sign in at the social network.</summary>
public interface IVkAdapter
{
    void Configure(VkConfig config);

    /// <summary>Gives the access token and the user's id.</summary>
    IPromise<(string Token, string UserId)> Auth(IReadOnlyList<string> permissions);

    void Logout();
}
