using System.Globalization;
using System.Text.RegularExpressions;

namespace Kessor.Auth.Driver.VkAdapter;

/// <summary>Signs in with the social network's software on the phone.</summary>
public sealed class VkAndroidAdapter : IVkAdapter
{
    [Inject] private IVkSdk _sdk = null!;
    private VkConfig _config = null!;

    public void Configure(VkConfig config) => _config = config;

    public IPromise<(string Token, string UserId)> Auth(IReadOnlyList<string> permissions)
    {
        var signedIn = new Promise<(string, string)>();
        if (_sdk.Initialized) LogIn();
        else _sdk.Init(_config.VkApiVersion, int.Parse(_config.VkAppId, CultureInfo.InvariantCulture), LogIn);
        return signedIn;

        void LogIn() => _sdk.Login([.. permissions.Select(Scope)], answer =>
        {
            if (answer is { ErrorCode: <= 0, UserId: not 0, AccessToken.Length: > 0 })
                signedIn.Resolve((answer.AccessToken, answer.UserId.ToString(CultureInfo.InvariantCulture)));
            else signedIn.Reject(new VkException(Describe(answer)));
        });
    }

    public void Logout()
    {
        if (_sdk is { Initialized: true, LoggedIn: true }) _sdk.Logout();
    }

    private static string Scope(string permission) => permission.Length == 0 ? "" : char.ToUpperInvariant(permission[0]) + permission[1..];

    private static string Describe(VkLogin? answer)
    {
        if (answer is null or { ErrorCode: <= 0, UserId: not 0 }) return "failed to login";
        var message = $"failed to login errorCode: {answer.ErrorCode}";
        if (!string.IsNullOrEmpty(answer.ErrorMessage)) message += " message: " + answer.ErrorMessage;
        if (!string.IsNullOrEmpty(answer.ErrorReason)) message += " reason: " + answer.ErrorReason;
        return message;
    }
}

/// <summary>Signs in on a page inside the game, which answers with the token and the user's id.</summary>
public sealed class VkInAppBrowserAdapter : IVkAdapter
{
    [Inject] private IInAppWebBrowserService _inAppWebBrowser = null!;
    private VkConfig _config = null!;

    public void Configure(VkConfig config) => _config = config;

    public IPromise<(string Token, string UserId)> Auth(IReadOnlyList<string> permissions)
    {
        var signedIn = new Promise<(string, string)>();
        _inAppWebBrowser.OpenUrl(_config.OAuthHost + _config.AuthorizeQuery(permissions),
            message =>
            {
                if (message.Split('_') is [{ Length: > 0 } token, { Length: > 0 } userId, ..]) signedIn.Resolve((token, userId));
                else Fail();
            },
            Fail);
        return signedIn;

        void Fail() => signedIn.Reject(new VkException("failed to login"));
    }

    public void Logout() => _inAppWebBrowser.ClearCache().Done();
}

/// <summary>Signs in with the social network's own app, which answers by a link. The game doesn't use this class.</summary>
public sealed partial class VkIosAdapter : IVkAdapter
{
    [Inject] private DeepLinkService _deepLinkService = null!;
    private VkConfig _config = null!;
    private Promise<(string Token, string UserId)>? _pending;

    public void Configure(VkConfig config)
    {
        _config = config;
        App.AllowScheme("vkauthorize");
        // Added here and not at each sign-in, because DeepLinkService can't remove listeners.
        _deepLinkService.AddListener("vk" + config.VkAppId, OnLink);
    }

    public IPromise<(string Token, string UserId)> Auth(IReadOnlyList<string> permissions)
    {
        _pending?.Reject(new VkException("failed to login"));
        _pending = new Promise<(string, string)>();
        App.OpenLink("vkauthorize://" + _config.AuthorizeQuery(permissions));
        return _pending;
    }

    public void Logout()
    {
    }

    // The link ends like "#access_token=...&expires_in=...&user_id=...".
    [GeneratedRegex(".*#(.+=.+)&(.+=.+)&(.+=.+)")]
    private static partial Regex AuthInfo();

    private void OnLink(string link)
    {
        if (link.Contains("access_token=", StringComparison.Ordinal) && AuthInfo().Match(link) is { Success: true } info)
            _pending?.Resolve((ValueOf(info.Groups[1]), ValueOf(info.Groups[3])));
        else _pending?.Reject(new VkException("failed to login"));
        _pending = null;
    }

    private static string ValueOf(Group pair) => pair.Value[(pair.Value.IndexOf('=') + 1)..];
}

/// <summary>Opens the social network's page in the system's browser, from which no answer comes back. The game doesn't use this class.</summary>
public sealed class VkStandaloneAdapter : IVkAdapter
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<VkStandaloneAdapter>();

    private VkConfig _config = null!;

    public void Configure(VkConfig config) => _config = config;

    public IPromise<(string Token, string UserId)> Auth(IReadOnlyList<string> permissions)
    {
        App.OpenLink(_config.OAuthHost + _config.AuthorizeQuery(permissions));
        _logger.Info("Can be incorrect unlock");
        return Promise<(string, string)>.Rejected(new VkException("failed to login"));
    }

    public void Logout()
    {
    }
}
