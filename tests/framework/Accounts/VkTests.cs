/*
 * Covers the VK login in its three forms (a page in the built-in browser, the Android software and
 * a link back from the iOS app) and the requests made with the token. For the page, the
 * constructor starts a local server and registers a scripted browser; Configure then points the
 * driver at the server's address. A test sets the browser's message or _answer before each call,
 * since both are read when the call is made. The two phone tests leave the driver out and call
 * their adapters directly.
 */
namespace Framework.Tests.Accounts;

public sealed class VkTests : HostFixture
{
    private readonly Browser _browser = new();
    private readonly TestServer _server;
    private string _answer = "";

    public VkTests()
    {
        // The lambda reads the field at each request, so a test changes the server's answer just
        // by assigning _answer.
        _server = new TestServer(_ => _answer);
        Container.RegisterModule(new AccountModule());
        Container.RegisterSingleton<VkInAppBrowserAdapter>();
        Container.RegisterSingleton<IInAppWebBrowserService>(() => _browser);
    }

    private VkDriver Driver => Container.Resolve<VkDriver>();

    public override void Dispose()
    {
        // One test has already disposed the server to imitate a lost connection, so TestServer has
        // to bear a second Dispose.
        _server.Dispose();
        base.Dispose();
    }

    [Fact]
    public void Signing_in_on_a_page_gives_the_token_for_all_further_requests()
    {
        Configure("");
        // The page's message has to be a token and a user id joined by "_": "hush_12" gives the
        // token "hush" and user 12, while "no user" has no such form and fails the login.
        _browser.Message = "no user";
        Assert.Equal("failed to login", Wait(Driver.Login()).Error!.Message);
        _browser.Message = "hush_12";
        Assert.Equal("hush", Wait(Driver.Login()).Value!.Token);
        // No permissions were configured, so friends and groups are the driver's own defaults,
        // with offline put in front.
        Assert.Equal("http://auth/authorize?client_id=5&display=page&redirect_uri=http://back&scope=offline,friends,groups&response_type=code&v=5", _browser.Url);
        // Emptied so that the last check can prove that no later request opened the browser again.
        _browser.Url = "";

        _answer = """{"response":[{"id":12,"first_name":"Ann","sex":1,"city":{"title":"Riga"}}]}""";
        var me = Wait(Driver.GetUserInfo()).Value!;
        // The number 1 for sex becomes "female", the city is taken from its title, a missing
        // country becomes an empty text, and the link is the profile host followed by "id12".
        Assert.Equal(("12", "Ann", "female", "Riga", "", "http://site/id12"), (me.Id, me.FirstName, me.GenderString, me.City, me.Country, me.Link));
        var asked = _server.Requests.Single();
        // The id and token come from the login. The version sent here is 5.52, although 5 was
        // configured and used for the login page.
        Assert.Equal("method/users.get?user_ids=12&fields=first_name,last_name,bdate,country,city,contacts,sex,photo_big&access_token=hush&v=5.52", asked.Path + asked.Query);
        _answer = """{"response":{"items":[{"id":3},{"id":4}]}}""";
        Assert.Equal(["3", "4"], Wait(Driver.GetAppFriends()).Value!.Friends.Select(friend => friend.Id!));
        // Group ids may come as numbers or as text; both end up as text.
        _answer = """{"response":{"items":[5,"six"]}}""";
        Assert.Equal(["5", "six"], Wait(Driver.GetAppGroups()).Value!.Groups);
        Assert.Equal("", _browser.Url);
    }

    [Fact]
    public void Errors_never_contain_the_token()
    {
        Configure("permissions='friends,'");
        _browser.Message = "hush_12";
        Wait(Driver.Login());
        // The list is split at commas and the empty last part is kept, so "friends," gives two
        // entries.
        Assert.Equal(["friends", ""], Container.Resolve<VkTokenRepository>().Require().Permissions);
        // In turn: an error with details, an error that is only a text, a response without a user,
        // JSON that breaks off, and an answer with neither response nor error. Each has to end in
        // the same kind of message.
        foreach (var broken in new[] { """{"error":{"error_msg":"too often"}}""", """{"error":"down"}""", """{"response":[]}""", "{", "{}" })
        {
            _answer = broken;
            Assert.StartsWith("error vk api: ", Wait(Driver.GetUserInfo()).Error!.Message);
        }
        // With the server gone the request itself fails. Its message names the address, and that
        // address carries the token, so this is where a leak would be most likely.
        _server.Dispose();
        Assert.StartsWith("request url = " + _server.Url, Wait(Driver.GetUserInfo()).Error!.Message);
        Assert.Null(Wait(Driver.GetAppFriends()).Value);
        // Both the message and the exception of each log line are searched, since the token could
        // come through either.
        Assert.DoesNotContain(LogLines.Events, line => $"{line.FormattedMessage}{line.Exception}".Contains("hush"));
        Wait(Driver.Logout().Then(() => true));
        Assert.Throws<NullReferenceException>(() => Driver.GetUserInfo());
    }

    /// <summary>
    /// A login without a token is a failure even when it has a user id; the code, message and
    /// reason are added only when the answer brings them.
    /// </summary>
    public static TheoryData<VkLogin?, string> Logins => new()
    {
        { new VkLogin("t", 12), "t of 12" },
        { null, "failed to login" },
        { new VkLogin("", 12), "failed to login" },
        { new VkLogin(null, 0, 5, "no", "late"), "failed to login errorCode: 5 message: no reason: late" },
    };

    [Theory]
    [MemberData(nameof(Logins))]
    public void On_a_phone_the_networks_own_software_signs_in(VkLogin? answer, string outcome)
    {
        var sdk = new Phone(answer);
        Container.RegisterSingleton<IVkSdk>(() => sdk);
        var adapter = Container.Inject(new VkAndroidAdapter());
        adapter.Configure(new VkConfig("5", "", "6", ""));
        var (login, error) = Wait(adapter.Auth(["friends", "offline"]));
        Assert.Equal(outcome, error?.Message ?? $"{login.Token} of {login.UserId}");
        // The version and the app id arrive first, in Init, and then the scopes, which the adapter
        // has turned from "friends" into "Friends".
        Assert.Equal(["6", "5", "Friends", "Offline"], sdk.Heard);
    }

    [Fact]
    public void The_network_s_app_answers_by_a_link()
    {
        Container.RegisterSingleton<DeepLinkService>();
        // The opener belongs to App and not to this test, so it is put back in the finally block;
        // otherwise later tests would run with the fake one.
        var opener = App.LinkOpener;
        App.LinkOpener = _ => true;
        try
        {
            var adapter = Container.Inject(new VkIosAdapter());
            adapter.Configure(new VkConfig("5", "back", "5", ""));
            Assert.Equal(("t", "12"), Answer("vk5://x#access_token=t&expires_in=0&user_id=12").Value);
            Assert.Equal("failed to login", Answer("vk5://x#error=1").Error!.Message);
            // A token alone is not enough: the link must name the user as well.
            Assert.Equal("failed to login", Answer("vk5://x#access_token=t").Error!.Message);

            ((string, string) Value, Exception? Error) Answer(string link)
            {
                // The sign-in has to be waiting before the link arrives, so Auth comes first and
                // the link is handed over afterwards.
                var pending = adapter.Auth([]);
                Container.Resolve<DeepLinkService>().OnKessorDeepLinkURLOpened(link);
                return Wait(pending);
            }
        }
        finally
        {
            App.LinkOpener = opener;
        }
    }

    private void Configure(string attributes)
    {
        var configuration = new Configuration();
        // The API host ends in a slash because the driver puts the method's path straight after
        // it.
        configuration.LoadXml(XmlUtils.Parse($"""
            <config><vk><driver vkApiId="5" vkRedirectUrl="http://back" vkApiVersion="5" apiHost="{_server.Url}/" oauthHost="http://auth/" profileHost="http://site/" {attributes}/></vk></config>
            """));
        Driver.Configure(configuration);
    }

    private sealed class Phone(VkLogin? answer) : IVkSdk
    {
        /// <summary>
        /// Stays false even after Init, so a login has to start the software first.
        /// </summary>
        public bool Initialized => false;
        public bool LoggedIn => false;
        public List<string> Heard { get; } = [];

        public void Init(string apiVersion, int appId, Action onComplete)
        {
            Heard.AddRange([apiVersion, $"{appId}"]);
            onComplete();
        }

        public void Login(IReadOnlyList<string> scopes, Action<VkLogin?> onComplete)
        {
            Heard.AddRange(scopes);
            onComplete(answer);
        }

        public void Logout()
        {
        }
    }

    private sealed class Browser : IInAppWebBrowserService
    {
        public string Message { get; set; } = "";
        public string Url { get; set; } = "";

        public void OpenUrl(string url, Action<string>? onJsCallback, Action? userCloseCallback)
        {
            Url = url;
            // Answers within the call, so the login page has to be opened with a callback for its
            // message.
            onJsCallback!(Message);
        }

        public bool IsBrowserOpened() => false;

        public IPromise ClearCache() => Promise.Resolved();
    }
}
