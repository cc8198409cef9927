/*
 * Checks promises and their timer by the order in which callbacks write into _seen. No frame or
 * thread takes part: callbacks run inside Resolve, Tick or Cancel, or at once on a settled
 * promise, so the order of the texts is fixed. Failures that no one handled come through
 * Promise.Unhandled and land in the same list.
 */
namespace Engine.Tests;

public class PromiseTests : IDisposable
{
    private readonly List<string> _seen = [];

    public PromiseTests() => Promise.Unhandled += OnUnhandled;

    /// <summary>
    /// The event is static and would otherwise keep this object and go on calling it after its
    /// test.
    /// </summary>
    public void Dispose() => Promise.Unhandled -= OnUnhandled;

    private void OnUnhandled(object source, Exception error) => _seen.Add("unhandled " + error.Message);

    [Fact]
    public void Callbacks_run_inside_the_settling_call_and_at_once_when_settled()
    {
        var promise = new Promise<int>();
        promise.Then(value => { _seen.Add($"first {value}"); }).Then(() => { _seen.Add("then"); });
        promise.Resolve(1);
        // A promise settles once: the second value is ignored, as "later 1" shows.
        promise.Resolve(2);
        _seen.Add("settled");
        promise.Done(value => _seen.Add($"later {value}"));
        Assert.Equal(["first 1", "then", "settled", "later 1"], _seen);
    }

    [Fact]
    public void A_chain_waits_for_the_promise_that_a_callback_returns()
    {
        var (first, second) = (new Promise(), new Promise<string>());
        first.Then(() => second).Then(text => text.Length).Done(length => _seen.Add($"{length}"));
        first.Resolve();
        // The first promise is settled, but the chain now hangs on the second one, which the
        // callback returned.
        Assert.Empty(_seen);
        second.Resolve("four");
        Assert.Equal(["4"], _seen);
    }

    [Fact]
    public void A_failure_passes_on_until_someone_handles_it()
    {
        var promise = new Promise();
        promise.Then(() => { throw new InvalidOperationException("a"); })
            .Then(() => { _seen.Add("skipped"); })
            .Catch(error => { _seen.Add("caught " + error.Message); })
            .Done(() => _seen.Add("goes on"));
        promise.Resolve();
        // The exception becomes the failure of the next promise. It skips callbacks for success,
        // and after Catch the chain counts as successful again.
        Assert.Equal(["caught a", "goes on"], _seen);
    }

    [Fact]
    public void Catch_can_go_on_with_another_promise()
    {
        var again = new Promise<int>();
        Promise<int>.Rejected(new Exception("a")).Catch(_ => again).Done(value => _seen.Add($"{value}"));
        again.Resolve(5);
        Assert.Equal(["5"], _seen);
    }

    [Fact]
    public void An_unhandled_failure_is_reported_only_when_the_chain_ends_with_Done()
    {
        Promise.Rejected(new Exception("silent")).Then(() => { });
        Promise.Rejected(new Exception("loud")).Then(() => { }).Done();
        Promise.Rejected(new Exception("handled")).Done(null, _ => { });
        Promise.Rejected(new PromiseCancelled()).Done();
        Promise.Resolved().Done(() => throw new Exception("in the last callback"));
        // The chain without Done stays silent, a handler given to Done keeps its failure, and a
        // cancellation isn't reported at all. An exception in Done's own callback is, since no
        // later promise could receive it.
        Assert.Equal(["unhandled loud", "unhandled in the last callback"], _seen);
    }

    [Fact]
    public void All_waits_for_each_and_rejects_with_the_first_failure()
    {
        var (a, b) = (new Promise<int>(), new Promise<int>());
        Promise<int>.All([a, b]).Done(values => _seen.Add(string.Join(",", values)));
        Promise.All([a, Promise.Rejected(new Exception("x"))]).Done(null, error => _seen.Add(error.Message));
        Promise.All([]).Done(() => _seen.Add("empty"));
        b.Resolve(2);
        a.Resolve(1);
        // The failure comes at once, although a is still open, and a's later success adds nothing.
        // An empty list is complete from the start. The values stand in the order of the list,
        // 1,2, though b was settled first.
        Assert.Equal(["x", "empty", "1,2"], _seen);
    }

    [Fact]
    public void A_timer_lets_its_owner_decide_how_time_passes()
    {
        var timer = new PromiseTimer();
        timer.WaitFor(1).Done(() => _seen.Add("one second"));
        var cancelled = timer.WaitFor(1);
        cancelled.Then(() => { }, error => _seen.Add(error.GetType().Name));
        timer.Tick(0.6f);
        // Cancelling rejects the promise inside this call, so its text comes before the timer's. A
        // second try finds nothing left to cancel and returns false.
        Assert.True(timer.Cancel(cancelled));
        Assert.False(timer.Cancel(cancelled));
        // 0.6 + 0.6 = 1.2 s, past the one second that the first tick didn't reach.
        timer.Tick(0.6f);
        Assert.Equal([nameof(PromiseCancelled), "one second"], _seen);
    }
}
