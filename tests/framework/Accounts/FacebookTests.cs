/*
 * Runs the Facebook driver and account adapter against a scripted IFacebookSdk, so that no network
 * is needed. The constructor puts the Sdk object in place of the registered one and configures the
 * driver; a test then sets flags on that object, waits for a promise and checks both the result
 * and what was recorded. The fake calls back within the call itself and numbers its tokens, which
 * shows which request a token came from. Its flags stay set until a test changes them, so the
 * order of steps inside a test matters.
 */
namespace Framework.Tests.Accounts;

public class FacebookTests : HostFixture
{
    private const string Profile = """{"id":"7","first_name":"Ann","gender":"2","picture":{"data":{"url":"p.png"}}}""";

    private readonly Sdk _sdk = new();

    public FacebookTests()
    {
        MainThreadDispatcher.AddDispatcherToScene();
        Container.RegisterModule(new AccountModule());
        // The factory returns the very object that the test holds, so flags set on _sdk later
        // still reach the driver. It stands before Configure, because that is where the driver is
        // first resolved.
        Container.OverrideSingleton<IFacebookSdk>(() => _sdk);
        Configure("permissions='user_friends, email'");
    }

    /// <summary>
    /// Resolved again at each use. The tests rely on getting the same driver back, since Configure
    /// sets up one that later calls must find configured.
    /// </summary>
    private FacebookDriver Driver => Container.Resolve<FacebookDriver>();
    private FacebookAccountAdapter Adapter => Container.Resolve<FacebookAccountAdapter>();

    [Fact]
    public void Signing_in_gives_the_token_and_all_that_the_profile_tells()
    {
        _sdk.Answers["/me"] = Profile;
        var credentials = Wait(Adapter.SignIn()).Value!;
        Assert.Equal(["user_friends", "email"], _sdk.Asked!);
        Assert.Equal("/me?locale=en_US&fields=first_name,last_name,email,picture,birthday,link,gender", _sdk.Queries.Single());
        Assert.Equal("7", credentials.AccountLogin);
        // An entry whose value is null is written as its key alone, an empty one as the key with
        // "=". So "city" was null while "lastName=" was an empty string, and the profile's gender
        // "2" has become "male".
        Assert.Equal(
            ["token=t1", "socialId=7", "firstName=Ann", "lastName=", "gender=male", "birthday=", "city", "country", "email=", "picture=p.png", "link=", "homePhone", "mobilePhone"],
            credentials.AccountParams.Select(entry => entry.Value == null ? entry.Key : $"{entry.Key}={entry.Value}"));
        // The fake counts up with each token it gives. The credentials carry t1 from the login,
        // and t2 here shows that a second token was fetched during the sign-in and that the
        // repository holds the later one.
        Assert.Equal("t2", Container.Resolve<FbSocialTokenRepository>().Require().Token);
    }

    [Fact]
    public void A_known_player_is_asked_again_only_when_the_network_wants_it()
    {
        _sdk.LoggedIn = true;
        Assert.Equal("t1", Wait(Driver.Login()).Value!.Token);
        // Asked is set only by a full login, so null proves that t1 came from a refresh.
        Assert.Null(_sdk.Asked);
        // The refresh now also drops the login, which pushes the driver on to the full login; that
        // one answers with the refusal set below.
        _sdk.Forgets = true;
        _sdk.Refusal = new FacebookLogin(null, "no", """{"access_token":"hush"}""", Cancelled: true);
        var refused = Assert.IsType<FacebookException>(Wait(Driver.Login()).Error);
        Assert.True(refused.Cancelled);
        Assert.Equal("""failed to login error: 'no' rawResult: '{"access_token":"***"}'""", refused.Message);
        // The adapter wraps the driver's exception in its own type, and the mark for a cancelled
        // login has to survive that.
        Assert.True(Assert.IsType<AdapterException>(Wait(Adapter.SignIn()).Error).Cancelled);
    }

    [Fact]
    public void Logging_out_waits_for_the_network_even_after_a_login_of_an_earlier_run()
    {
        Wait(Driver.Login());
        // Imitates a new run: the network's software has to start again, while the stored token
        // and the network's own login are still there.
        _sdk.Initialized = false;
        var done = false;
        Driver.Logout().Done(() => done = true);
        // The stored token goes at once, but the promise stays open for as long as the network
        // reports a login. The fake's LogOut does nothing, so the test ends that login itself by
        // clearing LoggedIn.
        Assert.False(Container.Resolve<FbSocialTokenRepository>().Exists());
        Frames(3);
        Assert.False(done);
        _sdk.LoggedIn = false;
        Frames(3);
        Assert.True(done);
    }

    [Fact]
    public void Friends_load_after_a_restart_and_any_failure_gives_none()
    {
        Assert.Null(Wait(Driver.GetAppFriends()).Value);
        _sdk.LoggedIn = true;
        _sdk.Initialized = false;
        // The second id is a JSON number and must come out as the text "9".
        _sdk.Answers["/me/friends"] = """{"data":[{"id":"8","first_name":"Bob"},{"id":9}]}""";
        Assert.Equal(["8", "9"], Wait(Driver.GetAppFriends()).Value!.Friends.Select(friend => friend.Id!));
        // In turn: no answer at all (the fake turns an empty text into null), JSON that breaks
        // off, and a friend without an id. Each gives neither a value nor an error.
        foreach (var broken in new[] { "", "{", """{"data":[{}]}""" })
        {
            _sdk.Answers["/me/friends"] = broken;
            Assert.Equal((null, null), Wait(Driver.GetAppFriends()));
        }
        // Earlier calls have filled the list. Once it is cleared, an empty list proves that
        // without the user_friends permission no query is sent.
        _sdk.Queries.Clear();
        Configure("permissions='email'");
        Assert.Null(Wait(Driver.GetAppFriends()).Value);
        Assert.Empty(_sdk.Queries);
    }

    [Fact]
    public void Without_the_networks_software_logins_fail_and_events_are_dropped()
    {
        _sdk.Missing = true;
        Driver.SendEvent("event");
        Driver.LogPurchase(1, "EUR");
        Assert.Empty(_sdk.Events);
        Assert.Equal("Failed to Initialize the Facebook SDK", Wait(Driver.Login()).Error!.Message);
        Assert.Null(Wait(Driver.GetAppFriends()).Value);
        _sdk.Missing = false;
        Driver.SendEvent("event");
        // Only the later event is present, so those sent while the software was missing were
        // dropped and not kept for later.
        Assert.Equal(["event"], _sdk.Events);
    }

    private void Configure(string attributes)
    {
        var configuration = new Configuration();
        configuration.LoadXml(XmlUtils.Parse($"<config><fb><driver {attributes}/></fb></config>"));
        Driver.Configure(configuration);
    }

    private sealed class Sdk : IFacebookSdk
    {
        private int _tokens;

        public bool Initialized { get; set; }
        public bool LoggedIn { get; set; }
        public bool Missing { get; set; }
        public bool Forgets { get; set; }
        public FacebookLogin? Refusal { get; set; }
        public IReadOnlyList<string>? Asked { get; private set; }
        public Dictionary<string, string> Answers { get; } = [];
        public List<string> Queries { get; } = [];
        public List<string> Events { get; } = [];

        public void Init(Action onComplete, Action<bool> onHideGame)
        {
            // Completion is reported even when the software is missing, so a caller has to look at
            // Initialized and cannot take the callback as success.
            Initialized = !Missing;
            onComplete();
        }

        public void ActivateApp()
        {
        }

        public void LogInWithReadPermissions(IReadOnlyList<string> permissions, Action<FacebookLogin> onComplete)
        {
            Asked = permissions;
            LoggedIn = Refusal == null;
            onComplete(Refusal ?? NewToken());
        }

        public void RefreshAccessToken(Action<FacebookLogin> onComplete)
        {
            if (Forgets) LoggedIn = false;
            onComplete(NewToken());
        }

        public void LogOut()
        {
        }

        public void Get(string query, Action<FacebookAnswer?> onComplete)
        {
            Queries.Add(query);
            // Answers are found by the path before the "?": "/me?locale=en_US" looks up "/me". A
            // path without an entry throws, and an empty entry gives a null answer.
            onComplete(Answers[query.Split('?')[0]] is { Length: > 0 } answer ? new FacebookAnswer(null, answer) : null);
        }

        public void LogAppEvent(string eventId, float? valueToSum, IReadOnlyDictionary<string, object>? parameters) => Events.Add(eventId);

        /// <summary>
        /// Purchases go into the same list as events, under their currency, so one check on Events
        /// covers both.
        /// </summary>
        public void LogPurchase(float amount, string currency, IReadOnlyDictionary<string, object>? parameters) => Events.Add(currency);

        private FacebookLogin NewToken() => new(new FacebookAccessToken($"t{++_tokens}", "7", DateTime.UnixEpoch, []));
    }
}
