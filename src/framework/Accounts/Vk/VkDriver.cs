namespace Kessor.Auth.Driver;

public sealed class VkDriver : ISocialDriver
{
    private static readonly List<string> _defaultScopePermission = ["offline", "friends", "groups"];
    private static readonly string[] _defaultUserFields = ["first_name", "last_name", "bdate", "country", "city", "contacts", "sex", "photo_big"];
    private static readonly string[] _defaultFriendFields = ["nickname", "sex", "bdate", "city", "country"];
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<VkDriver>();

    [Inject] private VkTokenRepository _tokenRepository = null!;
    [Inject] private VkApiClient _vkApiClient = null!;
    [Inject] private VkAdapterFactory _vkAdapterFactory = null!;
    private List<string> _permissions = _defaultScopePermission;
    private string _apiHost = "";
    private string _profileHost = "";
    private IVkAdapter _adapter = null!;

    public bool LoggedIn { get; set; }

    public static string ConvertFields(IEnumerable<string> fields) => "&fields=" + string.Join(',', fields);

    public void Configure(Configuration configuration)
    {
        var section = configuration.GetConfiguration("vk.driver") ?? throw new InvalidDataException("The configuration has no 'vk.driver'");
        _vkAdapterFactory.Configure(section);
        _adapter = _vkAdapterFactory.GetAdapter();
        _permissions = section.GetString("permissions")?.Split(',').ToList() ?? _defaultScopePermission;
        _apiHost = section.GetString("apiHost") ?? "";
        _profileHost = section.GetString("profileHost") ?? "";
    }

    /// <summary>Asks the player only when no token of an earlier login is stored.</summary>
    public IPromise<VkSocialToken> Login()
    {
        if (_tokenRepository.Get() is { } known)
        {
            LoggedIn = true;
            return Promise<VkSocialToken>.Resolved(known);
        }
        return _adapter.Auth(_permissions)
            .Then(answer =>
            {
                RefreshToken(answer.Token, answer.UserId, _permissions);
                LoggedIn = true;
                return _tokenRepository.Require();
            })
            .Catch(error =>
            {
                _logger.Error("vk auth error: " + error.Message);
                return Promise<VkSocialToken>.Rejected(error);
            });
    }

    public void RefreshToken(string token, string userId, List<string> permissions) =>
        _tokenRepository.Set(VkSocialToken.Create(token, userId, permissions, 0));

    public IPromise Logout()
    {
        if (!LoggedIn) return Promise.Resolved();
        _adapter.Logout();
        LoggedIn = false;
        _tokenRepository.Delete();
        return Promise.Resolved();
    }

    public IPromise<SocialUser> GetUserInfo() => Request<VkUser>($"users.get?user_ids={UserId}{ConvertFields(_defaultUserFields)}")
        .Then(user => (SocialUser)WithLink(user))
        .Catch(error =>
        {
            _logger.Warn("Attempt to get vkontakte user info failed", error);
            return Promise<SocialUser>.Rejected(error);
        });

    public IPromise<SocialFriends?> GetAppFriends() => Request<VkFriends>($"friends.get?user_id={UserId}{ConvertFields(_defaultFriendFields)}")
        .Then(friends =>
        {
            friends.Friends.ForEach(friend => WithLink(friend));
            return (SocialFriends?)friends;
        })
        .Catch(error =>
        {
            _logger.Warn("Attempt to get vkontakte friends failed", error);
            return (SocialFriends?)null;
        });

    public IPromise<SocialGroups> GetAppGroups() => Request<VkGroups>($"groups.get?user_id={UserId}")
        .Then(groups => (SocialGroups)groups)
        .Catch(error =>
        {
            _logger.Warn("Attempt to get vkontakte app groups failed", error);
            return Promise<SocialGroups>.Rejected(error);
        });

    /// <summary>Fails when nobody has signed in yet.</summary>
    private string UserId => _tokenRepository.Require().UserId;

    private IPromise<T> Request<T>(string query) where T : IVkResponse, new() =>
        Login().Then(token => _vkApiClient.Request<T>($"{_apiHost}method/{query}", token.Token));

    private SocialUser WithLink(SocialUser user)
    {
        user.Link = $"{_profileHost}id{user.Id}";
        return user;
    }
}
