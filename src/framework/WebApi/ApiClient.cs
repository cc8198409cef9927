using System.Collections;
using Newtonsoft.Json;

namespace WebApi;

/// <summary>
/// Sends calls to the game server. It renews the token once for all calls that wait for it,
/// resends what failed on the way, and tells listeners of failures and resends.
/// </summary>
public sealed class ApiClient : SceneComponent
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<ApiClient>();

    private readonly List<IApiRequestFilter> _beforeFilters = [new CallIdFilter()];
    private readonly List<PromiseCore> _underWay = [];
    private string _url = "";
    private int _retryingCount;
    private Token? _token;
    private IPromise? _refreshPromise;
    private GameEventDispatcher _dispatcher = null!;
    private IApiTokenResolver? _tokenResolver;

    public bool Authorized => _token != null;
    public bool Retrying => _retryingCount > 0;

    /// <summary>Whether calls are on their way or wait to be sent again.</summary>
    public bool Busy => _underWay.Exists(static call => !call.Settled);

    /// <summary>The first resend follows at once; from the second on each waits longer, up to the longest pause.</summary>
    public float FirstPauseSeconds { get; set; } = 0.25f;
    public float LongestPauseSeconds { get; set; } = 5;

    /// <summary>The address has no "/" at its end.</summary>
    public void Init(string url, IApiTokenResolver? tokenResolver)
    {
        _url = url;
        _tokenResolver = tokenResolver;
    }

    public void AddBeforeRequestFilter(IApiRequestFilter filter) => _beforeFilters.Add(filter);

    public void SetToken(Token token) => _token = token;

    public void AddOnError(Action<ApiErrorEvent> handler) => _dispatcher.AddListener(ApiErrorEvent.NAME, handler);

    public void RemoveOnError(Action<ApiErrorEvent> handler) => _dispatcher.RemoveListener(ApiErrorEvent.NAME, handler);

    public void AddOnRetry(Action<ApiRetryEvent> handler) => _dispatcher.AddListener(ApiRetryEvent.NAME, handler);

    public void RemoveOnRetry(Action<ApiRetryEvent> handler) => _dispatcher.RemoveListener(ApiRetryEvent.NAME, handler);

    public IPromise Request(ApiRequest r) => Request<object>(r).Then(_ => { });

    /// <summary>Throws when the call needs a token and the client holds none.</summary>
    public IPromise<T> Request<T>(ApiRequest r)
    {
        if (r.IgnoreAuth) return DoRequest<T>(r);
        if (_token == null) throw new ApiException("not authorized") { NotAuthorized = true };
        return _token.Expired ? FetchToken().Then(() => DoRequest<T>(r)) : DoRequest<T>(r);
    }

    /// <summary>Repeats the call until the server has the result, but sends it at most <paramref name="repeatCount"/> - 1 times; 0 sets no limit.</summary>
    public IPromise<T> RequestRepeatable<T>(ApiRequest r, int repeatCount)
    {
        var answer = new Promise<PendingResponse>();
        Ask(r, repeatCount, answer);
        return answer.Then(pending => DataOf<T>(pending));
    }

    /// <summary>Renews the token, or joins the renewal that is under way.</summary>
    public IPromise FetchToken()
    {
        if (_token == null || _tokenResolver == null) throw new Exception("not authorized");
        if (_refreshPromise != null) return _refreshPromise;

        var ending = _token;
        var answer = _tokenResolver.Resolve();
        var refresh = new Promise();
        _refreshPromise = refresh;
        answer.Done(
            token =>
            {
                // Another user may have signed in meanwhile.
                if (_token == ending) _token = token;
                _refreshPromise = null;
                refresh.Resolve();
            },
            error =>
            {
                _refreshPromise = null;
                refresh.Reject(error);
            });
        return refresh;
    }

    protected override void OnCreated() => _dispatcher = Object.Add<GameEventDispatcher>();

    protected override void OnDestroyed() => Destroy(_dispatcher);

    private static T DataOf<T>(PendingResponse pending) => pending.Data is null or T
        ? (T)pending.Data!
        : throw new ApiException($"Can't cast  {pending.Data} to target type {typeof(T).Name}");

    /// <summary>Where an answer can't be read. The JSON reader's own message must not be logged: it may quote a token or a password.</summary>
    private static string PlaceOf(Exception failure) => failure switch
    {
        JsonReaderException { Path.Length: > 0 } reading => $" at '{reading.Path}'",
        JsonSerializationException { Path.Length: > 0 } reading => $" at '{reading.Path}'",
        _ => "",
    };

    private void Ask(ApiRequest r, int count, Promise<PendingResponse> answer)
    {
        if (count == 1)
        {
            Fail(r, answer, new ApiException("Repeatble request reached timeout", fromNetwork: true));
            return;
        }
        Request<PendingResponse>(r).Done(
            pending =>
            {
                if (pending.DelayTime <= 0) answer.Resolve(pending);
                else Run(AskLater(r, count - 1, answer, pending.DelayTime));
            },
            answer.Reject);
    }

    private IEnumerator AskLater(ApiRequest r, int count, Promise<PendingResponse> answer, int seconds)
    {
        yield return Wait.Real(seconds);
        Ask(r, count, answer);
    }

    private IPromise<T> DoRequest<T>(ApiRequest r)
    {
        var promise = new Promise<T>();
        _underWay.RemoveAll(static call => call.Settled);
        _underWay.Add(promise);
        Run(DoRequestCoro(r, promise, 0));
        return promise;
    }

    private IEnumerator DoRequestCoro<T>(ApiRequest r, Promise<T> promise, float pause)
    {
        if (pause > 0) yield return Wait.Real(pause);
        if (Prepare(r, promise) is not { } call) yield break;
        using var _ = call;
        var start = Clock.RealTime;
        call.Send();
        yield return call;
        var milliseconds = (int)((Clock.RealTime - start) * 1000);
        _logger.Trace(() => $"Api request done {r.DumpString()} time: {milliseconds}");
        HandleResponse(r, promise, call);
    }

    /// <summary>Null when the call can't be sent at all, say because the client has no address. The promise is then rejected.</summary>
    private WebCall? Prepare(ApiRequest r, PromiseCore promise)
    {
        try
        {
            if (_url.Length == 0) throw new InvalidOperationException("The client has no address yet");
            foreach (var filter in _beforeFilters) filter.Run(r);
            var call = WebCall.Post($"{_url}/{r.Path}", r.PrepareParameters());
            call.TimeoutSeconds = r.TimeoutSec;
            _logger.Trace(() => "Api request " + r.DumpString());
            if (_token != null) call.Header("Authorization", "Bearer " + _token.Payload);
            foreach (var (name, value) in r.Headers) call.Header(name, value);
            return call;
        }
        catch (Exception failure)
        {
            // Logged without the parameters, because writing them may be what failed.
            _logger.Error($"Api Request error [{r.Path}]", failure);
            GiveUp(r, promise, new ApiException(failure.Message));
            return null;
        }
    }

    private void HandleResponse<T>(ApiRequest r, Promise<T> promise, WebCall call)
    {
        if (call.TransportFailed)
        {
            var error = new ApiException(call.Error, fromNetwork: true);
            _logger.Warn("Api Net Request error " + r.DumpString(), error);
            RetryOrFail(r, promise, error);
            return;
        }
        if (call.Status >= 400)
        {
            HandleErrorResponse(r, promise, call);
            return;
        }
        UpdateRetrying(r, false);
        T answer;
        try
        {
            answer = Json.Parse<T>(call.Text);
        }
        catch (Exception failure)
        {
            var error = new ApiException($"The answer is no {typeof(T).Name}{PlaceOf(failure)}", fromNetwork: false);
            _logger.Error("Api Request error, json parse error" + r.DumpString(), error);
            Fail(r, promise, error);
            return;
        }
        promise.Resolve(answer);
    }

    private void HandleErrorResponse<T>(ApiRequest r, Promise<T> promise, WebCall call)
    {
        var response = ParseError(call, out var isBroken);
        var error = new ApiException(response, call.Status);
        if (ErrorCodes.IsErrorLoggable(response.Code)) _logger.Error("Api Request error " + r.DumpString(), error);
        else _logger.Trace(() => "Api Request error " + r.DumpString(), error);

        if (response.Code == ErrorCodes.DUPLICATE && r.RetryOnDuplicate)
        {
            r.RetryOnDuplicate = false;
            Run(DoRequestCoro(r, promise, 0));
        }
        else if (response.Code is ErrorCodes.EXPIRED_TOKEN or ErrorCodes.INVALID_TOKEN && !r.IgnoreAuth && !r.TokenRenewed && _tokenResolver != null)
        {
            r.TokenRenewed = true;
            FetchToken().Done(
                () => Run(DoRequestCoro(r, promise, 0)),
                failure => GiveUp(r, promise, failure is ApiException { FromNetwork: true } silence ? silence : error));
        }
        else if (response.FromApi || isBroken)
        {
            GiveUp(r, promise, error);
        }
        else
        {
            RetryOrFail(r, promise, error);
        }
    }

    /// <summary>An unreadable answer of the type JSON is broken. Text of any other type is the message of a failure between game and server.</summary>
    private static ErrorResponse ParseError(WebCall call, out bool isBroken)
    {
        isBroken = false;
        var text = new ErrorResponse { Message = call.Text };
        if (!call.AnswerHeader("Content-Type").Contains("application/json", StringComparison.OrdinalIgnoreCase)) return text;
        try
        {
            if (Json.Parse<ErrorResponse>(call.Text) is { } response) return response;
        }
        catch (JsonException)
        {
        }
        isBroken = true;
        return text;
    }

    private void RetryOrFail<T>(ApiRequest r, Promise<T> promise, ApiException error)
    {
        if (!r.CanRetry)
        {
            GiveUp(r, promise, error);
            return;
        }
        UpdateRetrying(r, true);
        Run(DoRequestCoro(r, promise, PauseBefore(r.ResendsInARow)));
    }

    private void GiveUp(ApiRequest r, PromiseCore promise, ApiException error)
    {
        UpdateRetrying(r, false);
        Fail(r, promise, error);
    }

    private float PauseBefore(int resend) =>
        resend < 2 ? 0 : MathF.Min(LongestPauseSeconds, FirstPauseSeconds * MathF.Pow(2, resend - 2));

    private void Fail(ApiRequest r, PromiseCore promise, ApiException error)
    {
        promise.Reject(error);
        if (r.FireEventOnError) _dispatcher.Dispatch(new ApiErrorEvent(error));
    }

    private void UpdateRetrying(ApiRequest r, bool retrying)
    {
        if (r.Retrying != retrying) _retryingCount += retrying ? 1 : -1;
        r.UpdateRetrying(retrying);
        _dispatcher.Dispatch(new ApiRetryEvent(_retryingCount > 0));
    }
}
