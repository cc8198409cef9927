/*
 * Checks how a WebCall reports answers and failures. Tests that set Engine.Web.Handler to an
 * Answers object get their replies from a function and not from the network. Send only starts a
 * call; its outcome shows after the next Host.Frame, so each test runs a frame before it reads the
 * results.
 */
using System.Net;

namespace Engine.Tests;

public class WebCallTests : HostFixture
{
    private sealed class Answers(Func<HttpRequestMessage, Task<HttpResponseMessage>> answer) : HttpMessageHandler
    {
        /// <summary>
        /// WaitAsync ends the wait on cancellation, even if the answer itself never comes.
        /// </summary>
        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancel) =>
            answer(request).WaitAsync(cancel);
    }

    public override void Dispose()
    {
        // The handler is static and would otherwise stay in place for later tests.
        Engine.Web.Handler = null;
        base.Dispose();
    }

    [Fact]
    public void The_answer_comes_in_the_frame_after_the_call()
    {
        var sent = "";
        Engine.Web.Handler = new Answers(async request =>
        {
            sent = await request.Content!.ReadAsStringAsync();
            var answer = new HttpResponseMessage(HttpStatusCode.Conflict) { Content = new StringContent("früh") };
            answer.Headers.Add("X-Mark", "7");
            return answer;
        });
        using var call = WebCall.Post("http://test/x", [new("b", "ä &="), new("a", "")]);
        call.Send();
        // Gives the answer time to arrive, to show that Done still waits for the frame.
        Thread.Sleep(20);
        Assert.False(call.Done);
        Host.Frame();
        // The & and = inside a value are escaped so that they do not split the form; an empty
        // value keeps its "a=".
        Assert.Equal("b=%C3%A4%20%26%3D&a=", sent);
        // Status 409 is still an answer, so the transport has not failed. The header is found
        // whatever its case.
        Assert.Equal((true, false, 409, "früh", "7"), (call.Done, call.TransportFailed, call.Status, call.Text, call.AnswerHeader("x-mark")));
    }

    [Theory]
    [InlineData("http://")]
    [InlineData("server/x")]
    public void An_address_that_leads_nowhere_is_a_failure_like_any_other(string url)
    {
        using var call = WebCall.Post(url, []);
        // The first address has no host and the second no scheme, yet Send must not throw; the
        // failure comes with the frame.
        call.Send();
        Assert.False(call.Done);
        Host.Frame();
        Assert.True(call.Done && call.TransportFailed);
        Assert.NotEmpty(call.Error);
    }

    [Theory]
    [InlineData("refused")]
    [InlineData("late")]
    [InlineData("aborted")]
    public void A_call_without_an_answer_has_failed(string how)
    {
        Engine.Web.Handler = new Answers(async _ =>
        {
            if (how == "refused") throw new HttpRequestException(HttpRequestError.ConnectionError, "no");
            // This delay never ends by itself, so only the timeout or the abort can finish the
            // call.
            await Task.Delay(Timeout.Infinite);
            return null!;
        });
        using var call = WebCall.Get("http://test/x");
        if (how == "late") call.TimeoutSeconds = 1;
        call.Send();
        if (how == "aborted") call.Abort();
        Host.Frame();
        // With no answer there is no status, which leaves 0.
        Assert.Equal((true, true, 0), (call.Done, call.TransportFailed, call.Status));
        Assert.NotEmpty(call.Error);
    }
}
