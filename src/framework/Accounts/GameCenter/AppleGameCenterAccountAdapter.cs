/*
 * Gets the player's Game Center identity as AccountCredentials, with a Watcher that ends the wait
 * when no answer comes. SignIn opens one promise and asks the platform; OnAuth passes on failures,
 * and OnResponse builds the result. These endings and the timeout all go through TakePromise,
 * which removes the watcher and clears the pending promise. A success stays in _result and answers
 * later calls.
 */
namespace Kessor.Auth.Adapter;

/// <summary>Signs in only once in each run of the game, because players can't sign out of this provider.</summary>
public sealed class AppleGameCenterAccountAdapter : IAccountAdapter
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<AppleGameCenterAccountAdapter>();

    [Inject] private IGameCenter _gameCenter = null!;
    private SceneObject _container = null!;
    private Watcher? _watcher;
    private Promise<AccountCredentials>? _promise;
    private AccountCredentials? _result;

    public void Configure(SceneObject container, Configuration configuration) => _container = container;

    public IPromise<AccountCredentials> SignIn()
    {
        if (_promise != null)
        {
            _logger.Debug("Sign in was Invoke again");
            return _promise;
        }
        if (_result != null) return Promise<AccountCredentials>.Resolved(_result);
        // A local keeps the promise too, because Authenticate may call back before it returns, as
        // NoGameCenter does, and TakePromise has then set the field to null.
        var promise = _promise = new Promise<AccountCredentials>();
        _watcher = _container.Add<Watcher>();
        _watcher.OnTimeout = () => InvokeError("game center callback timeout");
        _gameCenter.Authenticate(OnAuth, OnResponse);
        return promise;
    }

    public IPromise SignOut() => Promise.Resolved();

    /// <summary>Handles only failures: after a success, the proof for the server still has to arrive in <see cref="OnResponse"/>.</summary>
    private void OnAuth(bool success, string? error)
    {
        if (success) return;
        _logger.Debug("Authenticate finish with error" + error);
        InvokeError("ios gamecenter auth failed: " + error);
    }

    private void OnResponse(bool success, Dictionary<string, string?> parameters)
    {
        _logger.Debug($"OnResponse {success}");
        if (!success)
        {
            _logger.Debug("OnResponse finish with error");
            InvokeError("ios gamecenter identity generate failed.");
            return;
        }
        // Stored first, because an answer after the timeout may find no promise to resolve; the
        // next SignIn can still return it.
        _result = new AccountCredentials(_gameCenter.UserId, AccountType.APPLE_GAME_CENTER, parameters);
        TakePromise()?.Resolve(_result);
    }

    private void InvokeError(string message) => TakePromise()?.Reject(new AdapterException(message));

    /// <summary>
    /// Clears the field before the caller settles the promise, so a callback that calls SignIn
    /// again doesn't get the old one. Gives null when the sign-in has already ended.
    /// </summary>
    private Promise<AccountCredentials>? TakePromise()
    {
        EngineObject.Destroy(_watcher);
        var promise = _promise;
        _promise = null;
        return promise;
    }
}

/// <summary>Ends a sign-in that gets no answer. Time that the player spends outside the game doesn't count.</summary>
public sealed class Watcher : SceneComponent
{
    private const int WaitSec = 30;

    private float _start;
    private bool _paused;

    public Action? OnTimeout { get; set; }

    protected override void OnCreated() => _start = Clock.RealTime;

    protected override void OnAppFocus(bool focused)
    {
        // The full wait starts again: after 20 seconds in the game and a break, the timeout is 30
        // seconds away, not 10.
        if (focused) _start = Clock.RealTime;
        _paused = !focused;
    }

    protected override void OnUpdate()
    {
        if (Alive && !_paused && Clock.RealTime - _start >= WaitSec) OnTimeout?.Invoke();
    }
}
