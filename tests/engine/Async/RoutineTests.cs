/*
 * Checks the two ways to spread work over frames: routines, which are iterators run by a
 * component, and tasks that await the next frame. Count and After are the sample routines; they
 * write into _seen, so the list after each Host.Frame shows which step ran when. The routines
 * belong to _owner and depend on its state, while tasks have no owner.
 */
using System.Collections;

namespace Engine.Tests;

public class RoutineTests : HostFixture
{
    private readonly List<string> _seen = [];
    private readonly Recorder _owner;

    public RoutineTests()
    {
        // The hook is static, so one left over from another test would run in this one.
        Recorder.During = null;
        _owner = new SceneObject("owner").Add<Recorder>();
    }

    [Fact]
    public void The_first_step_runs_in_the_call_and_each_further_one_in_a_frame()
    {
        _owner.Run(Count(3));
        Assert.Equal(["0"], _seen);
        Host.Frame();
        Assert.Equal(["0", "1"], _seen);
        Frames(5);
        Assert.Equal(["0", "1", "2", "end"], _seen);
    }

    [Fact]
    public void A_routine_that_starts_during_a_frame_goes_on_in_the_next()
    {
        Host.Frame();
        Recorder.During = (_, call) =>
        {
            if (call != "update") return;
            // Clears the hook first, or each later update would start one more routine.
            Recorder.During = null;
            _owner.Run(Count(3));
        };
        Host.Frame();
        // Only the step inside Run has been taken; the rest of the same frame may not take
        // another.
        Assert.Equal(["0"], _seen);
        Host.Frame();
        Assert.Equal(["0", "1"], _seen);
    }

    [Theory]
    [InlineData("stopped")]
    [InlineData("destroyed")]
    [InlineData("inactive")]
    [InlineData("failed")]
    public void However_a_routine_ends_its_finally_blocks_run(string how)
    {
        var fail = false;
        var routine = _owner.Run(Steps());
        switch (how)
        {
            // The iterator now waits inside its try block. Its finally block runs only if the
            // routine disposes it, which stopping, destroying and deactivating must all lead to.
            case "stopped": routine.Stop(); break;
            case "destroyed": EngineObject.DestroyNow(_owner.Object); break;
            case "inactive": _owner.Object.Active = false; break;
            default: fail = true; break;
        }
        Frames(2);
        Assert.Equal(["finally"], _seen);
        Assert.False(routine.Running);
        Assert.Equal(how == "failed" ? 1 : 0, Complaints.Count);

        IEnumerator Steps()
        {
            try
            {
                yield return null;
                if (fail) throw new Exception("broken");
                // Is never reached: the first three cases end the routine before, the last one
                // throws.
                yield return Wait.Real(10);
            }
            finally
            {
                _seen.Add("finally");
            }
        }
    }

    [Fact]
    public void Waits_follow_their_clock()
    {
        Clock.TimeScale = 0;
        _owner.Run(After(Wait.Real(0.1f), "real"));
        _owner.Run(After(Wait.Game(0.1f), "game"));
        // The inner routine writes "0" during this call and "end" in the first frame, and only
        // then does the outer one go on.
        _owner.Run(After(_owner.Run(Count(1)), "routine"));
        Frames(10);
        // Ten frames give 0.2 s of real time, enough for the wait of 0.1 s, but no game time.
        Assert.Equal(["0", "end", "routine", "real"], _seen);
        Clock.TimeScale = 1;
        Frames(10);
        Assert.Equal("game", _seen[^1]);
    }

    [Fact]
    public void Tasks_go_on_in_frames_also_while_time_stands_still()
    {
        Clock.TimeScale = 0;
        Task? task = null;
        // Posted and not called, so that the task starts inside the first frame. It then needs two
        // more, one for each await.
        MainQueue.Post(() => task = Walk());
        MainQueue.Post(Fail);
        Host.Frame();
        Assert.Empty(_seen);
        Host.Frame();
        Assert.Equal(["1"], _seen);
        Host.Frame();
        Assert.True(task!.IsCompleted);
        // No task holds the exception of an async void method, so it can be seen only if the
        // engine catches and reports it.
        Assert.Contains("InvalidOperationException: lost", Complaints);

        async Task Walk()
        {
            // The prefix is needed, because the plain name Frames means the fixture's method here.
            await Engine.Frames.Next();
            _seen.Add("1");
            await Engine.Frames.Next();
        }

        static async void Fail()
        {
            await Engine.Frames.Next();
            throw new InvalidOperationException("lost");
        }
    }

    [Fact]
    public void An_inactive_object_runs_no_routine_and_reports_it()
    {
        _owner.Object.Active = false;
        _owner.Run(Count(1));
        // Not even the first step ran, which otherwise happens inside Run.
        Assert.Empty(_seen);
        Assert.Single(Complaints);
    }

    private IEnumerator Count(int to)
    {
        for (var i = 0; i < to; i++)
        {
            _seen.Add($"{i}");
            yield return null;
        }
        _seen.Add("end");
    }

    private IEnumerator After(object wait, string text)
    {
        yield return wait;
        _seen.Add(text);
    }
}
