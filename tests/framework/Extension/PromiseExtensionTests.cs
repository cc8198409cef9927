/*
 * Tests the bridge between promises and tasks, and the helpers that wait or run a task from a
 * callback. Frames moves the game on, so waits end without real time passing in the test.
 */
namespace Framework.Tests.Extension;

public class PromiseExtensionTests : HostFixture
{
    [Fact]
    public void Promises_and_tasks_turn_into_each_other_with_their_errors()
    {
        var error = new InvalidOperationException("no");
        // A task wraps its failure in an AggregateException, so the original error is the inner
        // one.
        Assert.Same(error, Promise<int>.Rejected(error).AsTask().Exception!.InnerException);

        var value = 0;
        Promise<int>.Resolved(7).AsTask().AsPromise().Then(number => { value = number; });
        Assert.Equal(7, value);

        Exception? caught = null;
        Task.FromException(error).AsPromise().Catch(e => { caught = e; });
        Assert.Same(error, caught);
    }

    [Fact]
    public void A_wait_goes_on_while_the_game_stands_still()
    {
        Clock.TimeScale = 0;
        var wait = TaskUtils.WaitForSeconds(1);
        // One second ends between the 45th and the 55th frame, even at time scale 0.
        Frames(45);
        Assert.False(wait.IsCompleted);
        Frames(10);
        Assert.True(wait.IsCompleted);
    }

    [Fact]
    public void A_callback_runs_its_task_and_its_failure_is_reported()
    {
        var reports = new List<string>();
        Log.Written += (text, _, _) => reports.Add(text);
        TaskUtils.Action<int>(async number =>
        {
            await Engine.Frames.Next();
            throw new InvalidOperationException("late " + number);
        })(3);
        // A null function gives a callback that does nothing and reports nothing.
        TaskUtils.Action<int>(null)(3);
        Frames(3);
        Assert.Equal(["InvalidOperationException: late 3"], reports);
    }
}
