/*
 * Checks in which frame, order and thread the dispatcher runs queued work. The constructor adds a
 * dispatcher and lets one frame pass; the tests then queue actions that note themselves in _calls,
 * and step on with Host.Frame.
 */
namespace Framework.Tests.Util;

public class MainThreadDispatcherTests : HostFixture
{
    private readonly List<string> _calls = [];

    public MainThreadDispatcherTests()
    {
        MainThreadDispatcher.AddDispatcherToScene();
        Host.Frame();
    }

    [Fact]
    public void Work_of_other_threads_runs_in_order_in_the_next_frame()
    {
        var worker = new Thread(() =>
        {
            for (var i = 0; i < 3; i++)
            {
                // The lambda needs its own copy, as the loop variable is shared and would be 3 by
                // the time the work runs.
                var number = i;
                MainThreadDispatcher.Enqueue(() => Add(number + (MainQueue.OnMainThread ? " main" : " other")));
            }
        });
        worker.Start();
        // After the join everything is queued, so the empty list proves that queuing alone runs
        // nothing.
        worker.Join();
        Assert.Empty(_calls);
        Host.Frame();
        Assert.Equal(["0 main", "1 main", "2 main"], _calls);
    }

    [Fact]
    public void Next_frame_work_runs_one_frame_later_and_queued_work_can_queue_more()
    {
        MainThreadDispatcher.EnqueueNextFrame(() => Add("later"));
        // Work queued by running work still belongs to the same frame, so "inner" comes before
        // "later".
        MainThreadDispatcher.Enqueue(() => MainThreadDispatcher.Enqueue(() => Add("inner")));
        Host.Frame();
        Assert.Equal(["inner"], _calls);
        Host.Frame();
        Assert.Equal(["inner", "later"], _calls);
    }

    [Fact]
    public void Work_may_wait_for_a_thread_that_queues_and_a_failure_stops_nobody_else()
    {
        MainThreadDispatcher.Enqueue(() =>
        {
            // The action waits for a thread that queues. If the dispatcher held a lock while
            // running work, this would time out.
            Assert.True(Task.Run(() => MainThreadDispatcher.Enqueue(() => Add("from the thread"))).Wait(5000));
            throw new InvalidOperationException();
        });
        Host.Frame();
        Assert.Equal(["from the thread"], _calls);
    }

    [Fact]
    public void A_second_dispatcher_gives_way_and_the_first_lives_with_the_application()
    {
        MainThreadDispatcher.AddDispatcherToScene();
        Host.Frame();
        Assert.Equal("_app_", Assert.Single(Scenes.FindAll<MainThreadDispatcher>()).Object.Parent!.Name);
    }

    [Fact]
    public void Work_left_by_a_destroyed_dispatcher_waits_for_the_next_one()
    {
        // The first action destroys the dispatcher in mid-frame. The second must neither run nor
        // get lost, so the queue has to outlive the object.
        MainThreadDispatcher.Enqueue(() => EngineObject.DestroyNow(Root));
        MainThreadDispatcher.Enqueue(() => Add("left over"));
        Frames(2);
        Assert.Empty(_calls);
        MainThreadDispatcher.AddDispatcherToScene();
        Host.Frame();
        Assert.Equal(["left over"], _calls);
    }

    private void Add(string call) => _calls.Add(call);
}
