/*
 * Tests the API client end to end over real HTTP. A test passes Serve a function that answers by
 * path or by the request's index, starts a call and lets Wait run it to its end, which gives a
 * pair of value and error. It then compares what the server received with what the client reported
 * in Errors, Retries and the log. Together the tests fix when a call is resent, when a token is
 * renewed and what may be logged.
 */
using Newtonsoft.Json;
using NLog;

namespace Framework.Tests.Api;

public class ApiClientTests : ApiClientFixture
{
    /// <summary>
    /// The body isn't the API's JSON error record, so the client takes it for a failure outside the
    /// API and resends.
    /// </summary>
    private static readonly TestServer.Answer _crash = new("<html>oops</html>", 500, "text/html");

    private enum Kind { First, Second, Third }

    [Fact]
    public void A_call_goes_out_as_a_form_and_its_answer_is_read()
    {
        // The two names differ in case on purpose: both must find their property in User.
        var server = Serve(_ => """{"userName":"Ann","Level":3}""");
        var call = ApiRequest.Create("user/me").AddParam("text", "a b&ü").AddParam("kind", Kind.Third).AddParam("flag", true)
            .AddParam("absent", null).AddParam("record", new { UserId = "x", Name = (string?)null }).Build();
        var (user, _) = Wait(Client.Request<User>(call));

        Assert.Equal(new User("Ann", 3), user);
        var request = Assert.Single(server.Requests);
        Assert.Equal("user/me", request.Path);
        // Enumerations go as numbers and objects as JSON with names in camel case. Null is left
        // out, both as a parameter and inside the record. Text is escaped as UTF-8, so "ü" becomes
        // %C3%BC.
        Assert.Equal("text=a%20b%26%C3%BC&kind=2&flag=True&record=%7B%22userId%22%3A%22x%22%7D", request.Body);
        Assert.Equal("Bearer first", request.Header("Authorization"));
        // A call that succeeds at once still reports a single false, for "not retrying".
        Assert.Equal([false], Retries);
    }

    [Fact]
    public void Single_values_are_valid_answers_and_unreadable_ones_fail_without_a_resend()
    {
        // The JSON text null is a valid answer without a value, but an empty body is not. Four
        // requests for four paths prove that unreadable answers aren't asked for again.
        var server = Serve(request => request.Path switch { "yes" => "true", "none" => "null", "empty" => "", _ => "not json" });
        Assert.True(Wait(Client.Request<bool>(ApiRequest.Create("yes").Build())).Value);
        Assert.Null(Wait(Client.Request<User>(ApiRequest.Create("none").Build())).Error);
        foreach (var path in new[] { "empty", "text" })
            Assert.False(Assert.IsType<ApiException>(Wait(Client.Request<User>(ApiRequest.Create(path).Build())).Error).FromNetwork);
        Assert.Equal(4, server.Requests.Count);
        Assert.Equal(2, Errors.Count);
    }

    [Fact]
    public void Without_a_token_only_calls_that_need_none_go_out()
    {
        // The fixture's client already has a token, so this needs a second client that was never
        // given one.
        var client = new Engine.SceneObject("other").Add<ApiClient>();
        client.Init(Serve(_ => "5").Url, this);
        // The error is thrown by the call itself and doesn't come through the promise.
        Assert.True(Assert.Throws<ApiException>(() => client.Request(ApiRequest.Create("user/me").Build())).NotAuthorized);
        Assert.Equal(5, Wait(client.Request<int>(ApiRequest.Create("free").IgnoreAuth().Build())).Value);
    }

    /// <summary>
    /// The code decides the log level: 1003 is logged as an error, while 2 appears only in the
    /// trace.
    /// </summary>
    [Theory]
    [InlineData(1003, "Error")]
    [InlineData(2, "Trace")]
    public void A_refusal_by_the_api_is_final(int code, string level)
    {
        var server = Serve(_ => TestServer.Answer.Error(code));
        var error = Assert.IsType<ApiException>(Wait(Client.Request<bool>(ApiRequest.Create("shop/buy").Build())).Error);
        Assert.Equal($"status: 400, code: {code}, message: refused", error.Message);
        Assert.Equal((400, code), (error.StatusCode, error.Response!.Code));
        Assert.Single(server.Requests);
        Assert.Same(error, Assert.Single(Errors));
        Assert.Contains($"{level}: Api Request error [shop/buy]{{}}", LogLines.Texts);
    }

    [Fact]
    public void Failures_outside_the_api_are_resent_with_growing_pauses_and_the_same_call_id()
    {
        var server = Serve(_ => _crash);
        var error = Assert.IsType<ApiException>(Wait(Client.Request<bool>(ApiRequest.Create("a").MaxRetryCount(4).Build())).Error);
        // A body that can't be read as an error record becomes the message, with code 0.
        Assert.Equal((500, 0, "<html>oops</html>"), (error.StatusCode, error.Response!.Code, error.Response.Message));

        var times = server.Requests.Select(request => request.At).ToArray();
        var pauses = times.Zip(times.Skip(1), (a, b) => b - a).ToArray();
        // Four retries make five requests and so four pauses: none at first, then about 0.25, 0.5
        // and 1 second, doubling each time.
        Assert.Equal(4, pauses.Length);
        Assert.InRange(pauses[0], 0, 0.1f);
        Assert.InRange(pauses[1], 0.25f, 0.35f);
        Assert.InRange(pauses[2], 0.5f, 0.6f);
        Assert.InRange(pauses[3], 1, 1.1f);
        // The id stays the same over the attempts, so they can be recognised as one call.
        Assert.Single(server.Requests.Select(request => request.Header(CallIdFilter.HEADER)).Distinct());
        // One true for each resend, and false when the call is over, even though it failed.
        Assert.Equal([true, true, true, true, false], Retries);
        Assert.False(Client.Retrying);
        Assert.Single(Errors);
    }

    [Fact]
    public void Lost_connections_are_resent_until_the_server_answers()
    {
        // Index counts the requests before this one, so the first two connections are cut and the
        // third is answered.
        var server = Serve(request => request.Index < 2 ? TestServer.Answer.Cut : "7");
        Assert.Equal((7, null), Wait(Client.Request<int>(ApiRequest.Create("a").Build())));
        Assert.Equal(3, server.Requests.Count);
        Assert.Equal([true, true, false], Retries);
        Assert.Empty(Errors);
    }

    [Fact]
    public void A_call_without_an_answer_in_time_fails_as_a_network_failure()
    {
        // The answer takes 3 seconds and the call allows 1. FireOnError(false) keeps the failure
        // from the error listeners, but the promise still gets it.
        Serve(_ => new TestServer.Answer("true", delayMs: 3000));
        var (_, error) = Wait(Client.Request<bool>(ApiRequest.Create("a").Timeout(1).MaxRetryCount(0).FireOnError(false).Build()));
        Assert.True(Assert.IsType<ApiException>(error).FromNetwork);
        Assert.Empty(Errors);
    }

    [Fact]
    public void What_the_server_takes_for_a_duplicate_is_resent_once()
    {
        var server = Serve(_ => TestServer.Answer.Error(ErrorCodes.DUPLICATE));
        Assert.NotNull(Wait(Client.Request<bool>(ApiRequest.Create("a").MaxRetryCount(0).Build())).Error);
        // There are two requests although no retries are allowed: this resend isn't taken from the
        // retry count.
        Assert.Equal(2, server.Requests.Count);
        Assert.DoesNotContain(LogLines.Events, line => line.Level > NLog.LogLevel.Trace);
    }

    [Fact]
    public void An_unreadable_error_record_ends_the_call_without_a_resend()
    {
        // Unlike the HTML page of _crash, an empty body gives nothing to keep as a message, and
        // the call ends at once with status 502.
        var server = Serve(_ => new TestServer.Answer("", 502));
        Assert.Equal(502, Assert.IsType<ApiException>(Wait(Client.Request<bool>(ApiRequest.Create("a").Build())).Error).StatusCode);
        Assert.Single(server.Requests);
    }

    [Fact]
    public void A_call_that_cannot_be_sent_reports_back()
    {
        // Serve hasn't been called yet, so the client has no address. The failure must come
        // through the promise and not as an exception.
        Assert.IsType<ApiException>(Wait(Client.Request<bool>(ApiRequest.Create("a").Build())).Error);

        Serve(_ => "true");
        var loop = new List<object>();
        // A list that contains itself can't be turned into JSON, so the call fails before anything
        // is sent.
        loop.Add(loop);
        Assert.IsType<ApiException>(Wait(Client.Request<bool>(ApiRequest.Create("a").AddParam("loop", loop).Build())).Error);
    }

    [Theory]
    [InlineData(ErrorCodes.INVALID_TOKEN)]
    [InlineData(ErrorCodes.EXPIRED_TOKEN)]
    public void A_token_that_the_server_refuses_is_renewed_once(int code)
    {
        var server = Serve(request => request.Path == "auth/login" ? "\"second\"" : request.Header("Authorization") == "Bearer second" ? "true" : TestServer.Answer.Error(code));
        // The renewal works with MaxRetryCount(0), so sending again with a new token isn't a retry
        // either.
        Assert.True(Wait(Client.Request<bool>(ApiRequest.Create("a").MaxRetryCount(0).Build())).Value);
        Assert.Equal(["a", "auth/login", "a"], server.Requests.Select(request => request.Path));
        Assert.Single(server.Requests.Where(request => request.Path == "a").Select(request => request.Header(CallIdFilter.HEADER)).Distinct());
        Assert.Empty(Errors);

        // This server refuses the renewed token too. The call must end with the refusal after one
        // renewal instead of signing in for ever.
        server = Serve(request => request.Path == "auth/login" ? "\"third\"" : TestServer.Answer.Error(code));
        Assert.Equal(code, Assert.IsType<ApiException>(Wait(Client.Request<bool>(ApiRequest.Create("a").Build())).Error).Response!.Code);
        Assert.Equal(["a", "auth/login", "a"], server.Requests.Select(request => request.Path));
    }

    [Fact]
    public void A_call_whose_refused_token_cannot_be_renewed_tells_why()
    {
        Serve(request => request.Path == "auth/login" ? TestServer.Answer.Cut : TestServer.Answer.Error(ErrorCodes.INVALID_TOKEN));
        // The sign-in lost its connection, and the caller sees that failure instead of the refusal
        // that led to it.
        Assert.True(Assert.IsType<ApiException>(Wait(Client.Request<bool>(ApiRequest.Create("a").Build())).Error).FromNetwork);
        // Here the sign-in itself is refused for its token, which must not start another renewal.
        Serve(_ => TestServer.Answer.Error(ErrorCodes.INVALID_TOKEN));
        Assert.Equal(ErrorCodes.INVALID_TOKEN, Assert.IsType<ApiException>(Wait(Client.Request<bool>(ApiRequest.Create("a").Build())).Error).Response!.Code);
    }

    [Fact]
    public void Waiting_calls_share_one_token_refresh()
    {
        var server = Serve(request => request.Path == "auth/login" ? "\"second\"" : "true");
        // A token with 30 seconds left counts as due for renewal, so both calls wait for a new one
        // before they go out.
        Client.SetToken(new Token("old", 30));
        var (first, second) = (Client.Request<bool>(ApiRequest.Create("a").Build()), Client.Request<bool>(ApiRequest.Create("b").Build()));
        Assert.True(Wait(first).Value);
        Assert.True(Wait(second).Value);
        Assert.Equal(1, TokensResolved);
        // The two waiting calls may arrive in any order.
        Assert.Equal(["a", "auth/login", "b"], server.Requests.Select(request => request.Path).Order(StringComparer.Ordinal));
        // The first header belongs to the sign-in, which still carries the old token; the waiting
        // calls follow with the new one.
        Assert.Equal(["Bearer old", "Bearer second", "Bearer second"], server.Requests.Select(request => request.Header("Authorization")));
    }

    [Fact]
    public void A_failed_refresh_fails_the_waiting_calls_and_the_next_call_tries_again()
    {
        // Index 0 is the sign-in, as the call waits for it. Its refusal fails the call, which
        // never reaches the server, and the next call starts a new sign-in.
        var server = Serve(request => request.Path == "auth/login" && request.Index == 0 ? TestServer.Answer.Error(3) : "\"new\"");
        Client.SetToken(new Token("old", 30));
        Assert.NotNull(Wait(Client.Request<string>(ApiRequest.Create("a").Build())).Error);
        Assert.Equal("new", Wait(Client.Request<string>(ApiRequest.Create("a").Build())).Value);
        Assert.Equal(["auth/login", "auth/login", "a"], server.Requests.Select(request => request.Path));
    }

    [Fact]
    public void A_sign_in_outlives_a_refresh_that_began_before_it()
    {
        var server = Serve(request => request.Path == "auth/login" ? "\"late\"" : "true");
        Client.SetToken(new Token("old", 30));
        var waiting = Client.Request<bool>(ApiRequest.Create("a").Build());
        // The refresh is still under way here. When its token "late" arrives, it must not replace
        // the newer one, and the waiting call goes out with "other user".
        Client.SetToken(new Token("other user", 3600));
        Assert.True(Wait(waiting).Value);
        Assert.Equal("Bearer other user", server.Requests[^1].Header("Authorization"));
    }

    [Fact]
    public void Each_attempt_is_signed_over_its_fields()
    {
        var server = Serve(request => request.Index == 0 ? _crash : "true");
        Client.AddBeforeRequestFilter(new SignApiFilter("01234567890123456789"));
        Wait(Client.Request<bool>(ApiRequest.Create("a").AddParam("userId", 7).AddParam("adId", "x").Build()));
        Wait(Client.Request<bool>(ApiRequest.Create("b").IgnoreProtection().Build()));
        // The signed text is the fields in order of their names, joined without separators, and
        // then the key. That is why adId comes first although it was added last.
        var signature = HashUtils.MakeMd5("adId=xuserId=701234567890123456789");
        // The first two are the failed attempt and its resend; the third is the call that asked
        // for no protection.
        Assert.Equal([signature, signature, null], server.Requests.Select(request => request.Header("tsign")));
        Assert.Throws<ArgumentException>(() => new SignApiFilter(""));
    }

    [Fact]
    public void A_slow_result_is_asked_for_until_it_is_there_also_in_a_paused_level()
    {
        // With the time scale at 0 game time stands still, so the pauses between requests have to
        // run on real time.
        Engine.Clock.TimeScale = 0;
        // Null data means "not ready, ask again after delayTime seconds", so the second request
        // comes 5 seconds after the first.
        var server = Serve(request => request.Index < 2 ? """{"data":null,"delayTime":5}""" : """{"data":true,"delayTime":0}""");
        Assert.True(Wait(Client.RequestRepeatable<bool>(ApiRequest.Create("ad/check").Build(), 7)).Value);
        var times = server.Requests.Select(request => request.At).ToArray();
        Assert.Equal(3, times.Length);
        Assert.InRange(times[1] - times[0], 5, 5.2f);
    }

    [Fact]
    public void Asking_ends_after_the_count_and_refuses_data_of_another_kind()
    {
        var server = Serve(request => request.Path == "number" ? """{"data":1,"delayTime":0}""" : """{"delayTime":1}""");
        // The data is never there. With 4 as the limit, three requests go out before the client
        // gives up.
        var (_, error) = Wait(Client.RequestRepeatable<bool>(ApiRequest.Create("never").Build(), 4));
        Assert.Equal("Repeatble request reached timeout", error!.Message);
        Assert.Equal(3, server.Requests.Count);
        // The number 1 isn't taken for true; data of the wrong kind is an error.
        Assert.Equal("Can't cast  1 to target type Boolean",
            Wait(Client.RequestRepeatable<bool>(ApiRequest.Create("number").Build(), 4)).Error!.Message);
    }

    [Fact]
    public void No_secret_reaches_the_log()
    {
        Serve(_ => _crash);
        // The secret values share the beginning "hush", so one search of the log at the end finds
        // any that slipped through, also those in nested objects.
        var call = ApiRequest.Create("auth/attach").AddParam("userId", "42").AddParam("at", "2026-01-01T10:00:00.500+02:00")
            .AddParam("password", "hush1").AddParam("idToken", "hush2").AddParam("receiptDto", new { Signature = "hush3" }).AddParam("purchaseId", "hush6")
            .AddParam("authUser", new { Login = "ann", Password = "hush4" })
            .AddParam("email", "hush7").AddParam("birthday", "hush8").AddParam("homePhone", "hush9").MaxRetryCount(1).Build();
        Wait(Client.Request<bool>(call));
        // Secret fields keep their names and lose their values, whole objects included. The time
        // must appear exactly as given, not parsed and written anew in another form.
        Assert.Contains(LogLines.Texts, line => line.Contains("""[auth/attach]{"userId":"42","at":"2026-01-01T10:00:00.500+02:00","password":"***","idToken":"***","receiptDto":"***","purchaseId":"***","authUser":{"login":"ann","password":"***"},"email":"***","birthday":"***","homePhone":"***"}"""));

        // The text can't be read as the number Level, and a reader's error message could well
        // quote it. Neither the error nor the log may do so.
        Serve(_ => """{"level":"hush5"}""");
        var error = Wait(Client.Request<User>(ApiRequest.Create("auth/login").Build())).Error!;
        Assert.DoesNotContain("hush", error.Message);
        Assert.DoesNotContain(LogLines.Texts, line => line.Contains("hush"));
    }

    [Fact]
    public void A_saved_game_is_shortened_for_the_log_and_not_even_read_when_tracing_is_off()
    {
        Serve(_ => "true");
        var game = new SavedGame();
        // The builder is kept and not the call, because the same request is built twice, with
        // tracing on and off.
        var call = ApiRequest.Create("snapshot/save").AddParam("gameSnapshotDto", game).AddParam("note", new { text = new string('x', 100_000) });
        Wait(Client.Request<bool>(call.Build()));
        // The saved game and the note are each far longer than 3000 characters, so both must be
        // cut.
        Assert.All(LogLines.Texts, line => Assert.True(line.Length < 3000, line[..100]));

        game.Reads = 0;
        // With tracing off, the only reason left to read the game is the request body, hence
        // exactly one read.
        LogManager.GlobalThreshold = LogLevel.Info;
        try
        {
            Wait(Client.Request<bool>(call.Build()));
        }
        finally
        {
            // The threshold is global, so it is put back even after a failure; later tests depend
            // on the trace.
            LogManager.GlobalThreshold = LogLevel.Trace;
        }
        Assert.Equal(1, game.Reads);
    }

    public sealed class SavedGame
    {
        /// <summary>
        /// Keeps the counter itself out of the JSON.
        /// </summary>
        [JsonIgnore]
        public int Reads { get; set; }

        public byte[] Object
        {
            get
            {
                Reads++;
                return new byte[200_000];
            }
        }
    }

    public sealed record User(string UserName, int Level);
}
