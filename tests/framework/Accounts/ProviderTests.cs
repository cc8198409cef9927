/*
 * Checks the account adapters for Google, Play Games, Apple and Game Center, each against a small
 * fake of its provider. A test overrides the provider's interface in the container, gets a
 * configured adapter from Make, and runs sign-ins one after another on that same adapter, because
 * what it remembers between them is the point of the test. The fakes differ in when they answer:
 * Google after a yield, Play Games within the call, Apple from its Update, and Game Center only
 * when the test calls the stored callback.
 */
namespace Framework.Tests.Accounts;

/// <summary>The test takes the part of each provider's software.</summary>
public class ProviderTests : HostFixture
{
    public ProviderTests()
    {
        MainThreadDispatcher.AddDispatcherToScene();
        Container.RegisterModule(new AccountModule());
    }

    /// <summary>
    /// These adapters run with what AccountModule registers, without any override. The texts are
    /// compared in full, so a changed wording in an adapter has to be changed here too.
    /// </summary>
    public static TheoryData<Type, string> Missing => new()
    {
        { typeof(GoogleAccountAdapter), "OnAuthenticationFinished Error: NOT_AVAILABLE not available on this platform" },
        { typeof(GooglePlayGameAccountAdapter), "auth google play fault not available on this platform" },
        { typeof(AppleAccountAdapter), "invalid platform type=WindowsPlayer" },
        { typeof(AppleGameCenterAccountAdapter), "ios gamecenter auth failed: not available on this platform" },
    };

    [Theory]
    [MemberData(nameof(Missing))]
    public void Sign_ins_that_a_desktop_lacks_fail_with_a_clear_message(Type adapter, string message)
    {
        var error = Assert.IsType<AdapterException>(Wait(Make(adapter).SignIn()).Error);
        // A missing platform is a failure and not a choice of the player, so Cancelled has to be
        // false.
        Assert.Equal((message, false), (error.Message, error.Cancelled));
        Frames(2);
        // A failed sign-in must leave no Watcher behind on Root; the two frames give its removal
        // time to happen.
        Assert.Null(Root.Get<Watcher>());
    }

    [Fact]
    public void Google_asks_the_player_once_then_signs_in_silently_and_asks_again_when_that_fails()
    {
        var google = new Google();
        Container.OverrideSingleton<IGoogleSignIn>(() => google);
        var adapter = Make(typeof(GoogleAccountAdapter));
        // Until one sign-in has succeeded the player is asked each time, so these two failures and
        // the success after them make the three leading "ask" entries.
        Assert.True(Fails(adapter, "cancel").Cancelled);
        Assert.Equal("OnAuthenticationFinished Error: S broken", Fails(adapter, "broken").Message);
        Assert.Equal("id", Wait(adapter.SignIn()).Value!.AccountParams["idToken"]);
        Assert.Equal("u", Wait(adapter.SignIn()).Value!.AccountLogin);
        // Two faults are needed because one sign-in now makes two calls: the silent one fails
        // first, then the player is asked and cancels. Together with the silent success before it,
        // this gives "silent", "silent", "ask".
        Assert.True(Fails(adapter, "cancel", "cancel").Cancelled);
        Assert.Equal(["ask", "ask", "ask", "silent", "silent", "ask"], google.Calls);

        AdapterException Fails(IAccountAdapter who, params string[] faults)
        {
            // Each call to the provider takes one fault from the queue. A fault that is not used
            // up would hit the next sign-in, so the number given must match the calls that the
            // sign-in makes.
            foreach (var fault in faults) google.Faults.Enqueue(fault);
            return Assert.IsType<AdapterException>(Wait(who.SignIn()).Error);
        }
    }

    [Fact]
    public void Play_games_gives_a_new_server_code_each_time()
    {
        var games = new Games();
        Container.OverrideSingleton<IPlayGames>(() => games);
        var adapter = Make(typeof(GooglePlayGameAccountAdapter));
        // The fake starts with the error "Authentication canceled", and the adapter has only this
        // text to tell a cancelled sign-in by.
        Assert.True(Assert.IsType<AdapterException>(Wait(adapter.SignIn()).Error).Cancelled);
        games.Error = null;
        Assert.Equal("c1", Wait(adapter.SignIn()).Value!.AccountParams["authCode"]);
        // c1 is the fake's ServerAuthCode and c2 comes from GetAnotherServerAuthCode, so a
        // repeated sign-in is seen to ask for a fresh code and not to hand out the first again.
        Assert.Equal("c2", Wait(adapter.SignIn()).Value!.AccountParams["authCode"]);
        games.Code = null;
        Assert.Equal("Social Local User authenticated, but authCode is null", Wait(adapter.SignIn()).Error!.Message);
        // With Error null, Authenticate sets this to true, so false means that the adapter signed
        // out after it got no code.
        Assert.False(games.Authenticated);
    }

    [Fact]
    public void Apple_is_quick_after_the_first_full_sign_in()
    {
        var apple = new Apple();
        Container.OverrideSingleton<IAppleSignIn>(() => apple);
        var adapter = Make(typeof(AppleAccountAdapter));
        apple.Next = new AppleError(AppleError.CANCELED, "Canceled", "no");
        Assert.True(Assert.IsType<AdapterException>(Wait(adapter.SignIn()).Error).Cancelled);
        // Success with something other than an AppleIdCredential has to be refused, and it does
        // not count as the first full sign-in.
        apple.Next = "a password";
        Assert.Equal("appleIdCredential incorrect", Wait(adapter.SignIn()).Error!.Message);
        apple.Next = new AppleIdCredential("u", "it"u8.ToArray(), "ac"u8.ToArray());
        var credentials = Wait(adapter.SignIn()).Value!;
        Assert.Equal(("u", "it", "ac"), (credentials.AccountLogin, credentials.AccountParams["identifyToken"], credentials.AccountParams["authCode"]));
        var pending = adapter.SignIn();
        // A second call during an open sign-in gets the same promise and starts no new request,
        // which is why Calls below has a single "quick".
        Assert.Same(pending, adapter.SignIn());
        Wait(pending);
        // Signing out makes the adapter forget the user, so the sign-in after it is a full one
        // again. Then gives the plain promise a value for Wait to return.
        Wait(adapter.SignOut().Then(() => true));
        Wait(adapter.SignIn());
        Assert.Equal(["full", "full", "full", "quick", "full"], apple.Calls);
        Frames(1);
        // The Updater is needed only while an answer is awaited, and it has to be gone from Root
        // one frame after the last one.
        Assert.Null(Root.Get<Updater>());
    }

    [Fact]
    public void A_game_center_sign_in_fails_after_half_a_minute_with_the_game_in_front()
    {
        var center = new Center();
        Container.OverrideSingleton<IGameCenter>(() => center);
        var adapter = Make(typeof(AppleGameCenterAccountAdapter));
        // The second round shows that a timeout leaves the adapter able to start afresh, with a
        // new promise and the full waiting time.
        for (var attempt = 0; attempt < 2; attempt++)
        {
            var pending = adapter.SignIn();
            Assert.Same(pending, adapter.SignIn());
            var start = Clock.RealTime;
            Hands.Window.Focused = false;
            // The time out of focus must not count towards the timeout: 60 seconds in the
            // background and 30 in front make about 90, hence the range of 89 to 92 below.
            Host.RunUntil(() => Clock.RealTime > start + 60);
            Hands.Window.Focused = true;
            Assert.Equal("game center callback timeout", Wait(pending).Error!.Message);
            Assert.InRange(Clock.RealTime - start, 89, 92);
        }
        var last = adapter.SignIn();
        center.Answer!(true, new() { ["signature"] = "s" });
        var credentials = Wait(last).Value;
        Assert.Equal("s", credentials!.AccountParams["signature"]);
        Wait(adapter.SignOut().Then(() => true));
        // The test gives no new answer here, so the same object can only be the one that the
        // adapter has kept, even after signing out.
        Assert.Same(credentials, Wait(adapter.SignIn()).Value);
    }

    /// <summary>
    /// Resolves the adapter through the container, so a test has to override the provider before it
    /// calls this. Root is the object on which the tests later look for leftover helper components.
    /// </summary>
    private IAccountAdapter Make(Type type)
    {
        var adapter = (IAccountAdapter)Container.Resolve(type)!;
        adapter.Configure(Root, new Configuration());
        return adapter;
    }

    private sealed class Google : IGoogleSignIn
    {
        public bool Configured { get; private set; }
        public Queue<string> Faults { get; } = [];
        public List<string> Calls { get; } = [];

        /// <summary>
        /// True only when an ID token is asked for and the game sign-in is off.
        /// </summary>
        public void Configure(string webClientId, bool requestIdToken, bool useGameSignIn) => Configured = requestIdToken && !useGameSignIn;

        public Task<GoogleUser> SignIn() => Answer("ask");

        public Task<GoogleUser> SignInSilently() => Answer("silent");

        public void SignOut()
        {
        }

        public int PlayServicesAvailability() => 0;

        /// <summary>
        /// The call is recorded at once, but the yield makes the result come later, as a real
        /// provider's would. Without a queued fault it succeeds; "cancel" becomes an
        /// OperationCanceledException, and other texts become a provider error with status "S",
        /// which gives the message "S broken".
        /// </summary>
        private async Task<GoogleUser> Answer(string call)
        {
            Calls.Add(call);
            await Task.Yield();
            return !Faults.TryDequeue(out var fault) ? new GoogleUser("u", "id")
                : throw (fault == "cancel" ? new OperationCanceledException() : new GoogleSignInException("S", fault));
        }
    }

    private sealed class Games : IPlayGames
    {
        public bool Authenticated { get; private set; }
        public string? Error { get; set; } = "Authentication canceled";
        public string? Code { get; set; } = "c2";
        public string UserId => "u";
        public string IdToken => "id";
        public string ServerAuthCode => "c1";

        /// <summary>
        /// The assignment is evaluated as the first argument, so Authenticated already has its new
        /// value when the callback runs.
        /// </summary>
        public void Authenticate(Action<bool, string?> onComplete) => onComplete(Authenticated = Error == null, Error);

        public void GetAnotherServerAuthCode(Action<string?> onComplete) => onComplete(Code);

        public void SignOut() => Authenticated = false;
    }

    /// <summary>Answers only from its update, like the provider's software.</summary>
    private sealed class Apple : IAppleSignIn, IAppleAuthManager
    {
        /// <summary>
        /// Holds one answer at most; a new call before the next Update replaces it.
        /// </summary>
        private Action? _pending;

        public bool Supported => true;
        public object Next { get; set; } = "";
        public List<string> Calls { get; } = [];

        public IAppleAuthManager CreateManager() => this;

        public void QuickLogin(Action<object> onSuccess, Action<AppleError> onError) => Answer("quick", onSuccess, onError);

        public void LoginWithAppleId(Action<object> onSuccess, Action<AppleError> onError) => Answer("full", onSuccess, onError);

        public void Update()
        {
            var pending = _pending;
            // Cleared before the call, so that a sign-in started from within the callback keeps
            // its own pending answer.
            _pending = null;
            pending?.Invoke();
        }

        private void Answer(string call, Action<object> onSuccess, Action<AppleError> onError)
        {
            Calls.Add(call);
            _pending = () =>
            {
                // Next is read when the update runs and not when the sign-in starts, so the value
                // at that later moment decides.
                if (Next is AppleError error) onError(error);
                else onSuccess(Next);
            };
        }
    }

    private sealed class Center : IGameCenter
    {
        public string UserId => "u";
        public Action<bool, Dictionary<string, string?>>? Answer { get; private set; }

        public void Authenticate(Action<bool, string?> onAuth, Action<bool, Dictionary<string, string?>> onIdentity)
        {
            // The player is accepted at once, but the identity is held back in Answer. The timeout
            // test therefore measures the wait for the identity.
            onAuth(true, null);
            Answer = onIdentity;
        }
    }
}
