/*
 * Checks the life of scene objects: the order of their callbacks, destruction at once or at the
 * end of a frame, searches, and what survives a change of scene or host. Most tests put a Recorder
 * on an object, drive it with Host.Frame, and compare the recorded calls through Expect, which
 * also empties the list. Tests that must act or fail inside a callback do so through
 * Recorder.During. Both members are static, so the constructor resets them before each test.
 */
using System.Runtime.CompilerServices;

namespace Engine.Tests;

public class LifecycleTests : HostFixture
{
    public LifecycleTests()
    {
        Recorder.Calls.Clear();
        Recorder.During = null;
    }

    [Fact]
    public void An_active_object_goes_through_its_callbacks_in_order()
    {
        var o = new SceneObject("a");
        o.Add<Recorder>();
        Expect("a.fields", "a.created", "a.enabled");

        Host.Frame();
        Expect("a.started", "a.step", "a.update", "a.late");

        EngineObject.Destroy(o);
        // Destroy only marks the object. It goes through one more whole frame, and only then is it
        // disabled, destroyed and equal to null.
        Assert.True(o != null);
        Host.Frame();
        Expect("a.step", "a.update", "a.late", "a.disabled", "a.destroyed");
        Assert.True(o == null);
    }

    [Fact]
    public void An_inactive_object_wakes_with_its_first_activation()
    {
        // Active is set before the component is added, so adding it sets the fields but wakes
        // nothing.
        var o = new SceneObject("a") { Active = false };
        o.Add<Recorder>();
        Host.Frame();
        Expect("a.fields");

        o.Active = true;
        Expect("a.created", "a.enabled");
        // No frame ran while the object was active, so it is disabled without ever having started.
        // The later activation therefore brings the start, but no second creation.
        o.Active = false;
        Host.Frame();
        Expect("a.disabled");

        o.Active = true;
        Host.Frame();
        Expect("a.enabled", "a.started", "a.step", "a.update", "a.late");
    }

    [Fact]
    public void An_object_that_never_woke_is_destroyed_silently()
    {
        var o = new SceneObject("a") { Active = false };
        o.Add<Recorder>();
        // Only a component that was created gets the calls for disabling and destroying.
        EngineObject.DestroyNow(o);
        Expect("a.fields");
    }

    [Fact]
    public void A_tree_is_created_whole_before_any_of_it_is_enabled()
    {
        var root = new SceneObject("root") { Active = false };
        root.Add<Recorder>();
        Child(root, "child").Add<Recorder>();
        // Drops the two calls for the fields, which came while the tree was being built.
        Recorder.Calls.Clear();

        root.Active = true;
        Expect("root.created", "child.created", "root.enabled", "child.enabled");

        EngineObject.DestroyNow(root);
        Expect("root.disabled", "child.disabled", "root.destroyed", "child.destroyed");
    }

    [Fact]
    public void An_object_created_in_an_update_starts_in_this_frame_and_updates_from_the_next()
    {
        new SceneObject("a").Add<Recorder>();
        Host.Frame();
        Recorder.During = (_, call) =>
        {
            if (call != "update") return;
            // Without this, the updates of the next frame would create further objects.
            Recorder.During = null;
            new SceneObject("b").Add<Recorder>();
        };
        Recorder.Calls.Clear();
        Host.Frame();
        // The new object wakes inside the update of the first one, so its calls stand between the
        // update and the late update. It starts at the end of the frame.
        Expect("a.step", "a.update", "b.fields", "b.created", "b.enabled", "a.late", "b.started");
        Host.Frame();
        Expect("a.step", "b.step", "a.update", "b.update", "a.late", "b.late");
    }

    [Theory]
    [InlineData("created")]
    [InlineData("enabled")]
    [InlineData("started")]
    [InlineData("step")]
    [InlineData("update")]
    [InlineData("late")]
    [InlineData("disabled")]
    [InlineData("destroyed")]
    public void A_failing_callback_is_logged_and_does_not_stop_other_objects(string failing)
    {
        // Recorder notes a call before it runs this, so a failing call is on the list too. The bad
        // object is added first, so its failure could hold up the good one.
        Recorder.During = (recorder, call) =>
        {
            if (recorder.Name == "bad" && call == failing) throw new InvalidOperationException("broken");
        };
        var bad = new SceneObject("bad");
        bad.Add<Recorder>();
        var good = new SceneObject("good");
        good.Add<Recorder>();
        Host.Frame();
        EngineObject.Destroy(bad);
        EngineObject.Destroy(good);
        Host.Frame();

        // The first frame runs from the start to the late update. The second repeats step, update
        // and late update, and then carries out the destruction.
        string[] all = ["fields", "created", "enabled", "started", "step", "update", "late", "step", "update", "late", "disabled", "destroyed"];
        Assert.Equal(all.Select(call => "good." + call), Recorder.Calls.Where(call => call.StartsWith("good.")));
        Assert.Contains("InvalidOperationException: broken", Complaints);
    }

    [Theory]
    [InlineData("created")]
    [InlineData("enabled")]
    [InlineData("update")]
    [InlineData("disabled")]
    [InlineData("destroyed")]
    public void An_object_may_destroy_its_own_tree_in_any_callback(string moment)
    {
        var root = new SceneObject("root");
        var child = Child(root, "child");
        // Does not look at who is calling, so the other child also destroys the root, even when
        // the tree is already gone or in the middle of being destroyed.
        Recorder.During = (_, call) =>
        {
            if (call == moment) EngineObject.DestroyNow(root);
        };
        child.Add<Recorder>();
        Child(root, "other").Add<Recorder>();
        Host.Frame();
        // Brings about the disabled and destroyed cases, which no earlier line triggers. In the
        // other cases it destroys the tree a second time, which must change nothing.
        EngineObject.DestroyNow(root);

        Assert.True(root == null && child == null);
        Assert.Single(Recorder.Calls, call => call == "child.destroyed");
        Assert.Empty(Complaints);
    }

    [Fact]
    public void What_is_created_below_a_dying_object_dies_with_it()
    {
        var root = new SceneObject("root");
        root.Add<Recorder>();
        SceneObject? late = null;
        Recorder.During = (recorder, call) =>
        {
            // The check of the name matters: the new child has a Recorder too, and its own
            // destruction would otherwise create the next child, without end.
            if (recorder.Name != "root" || call != "destroyed") return;
            late = Child(root, "late");
            late.Add<Recorder>();
        };
        EngineObject.DestroyNow(root);
        Assert.True(late == null);
        // The variable would also be null if the callback had never run. This call proves that the
        // child existed and was destroyed.
        Assert.Contains("late.destroyed", Recorder.Calls);
    }

    [Fact]
    public void An_object_marked_for_destruction_is_not_found_but_still_runs()
    {
        var root = new SceneObject("root");
        var child = Child(root, "child");
        var recorder = child.Add<Recorder>();
        EngineObject.Destroy(child);

        Assert.Empty(root.Children);
        // Searches leave out a marked object from the moment of the mark, although its component
        // keeps running until the frame ends.
        Assert.Null(root.InChildren<Recorder>());
        Assert.Null(Scenes.Find("child"));
        Assert.True(recorder != null && recorder.Running);
    }

    [Fact]
    public void A_destroyed_component_is_null_also_behind_an_interface()
    {
        var component = new SceneObject("a").Add<Caller>();
        ICaller behind = component;
        EngineObject.DestroyNow(component);
        // The comparison uses the operator of the engine's objects, which treats a destroyed one
        // as null although the reference is still there.
        Assert.True(component == null);
        // An interface does not have that operator, so the plain reference is seen here. OrNull
        // turns it into a real null.
        Assert.NotNull(behind);
        Assert.Null(behind.OrNull());
    }

    [Fact]
    public void Needed_components_come_first()
    {
        var o = new SceneObject("a");
        o.Add<Needing>();
        // Only Needing was added by hand. Its Needs attribute brings in the Recorder, which is
        // placed before it.
        Assert.Equal([typeof(Transform), typeof(Recorder), typeof(Needing)], o.GetAll<SceneComponent>().Select(c => c.GetType()));
    }

    [Fact]
    public void A_search_that_starts_at_an_inactive_object_finds_its_active_children()
    {
        var root = new SceneObject("root") { Active = false };
        var shown = Child(root, "shown");
        var hidden = Child(root, "hidden");
        hidden.Active = false;
        shown.Add<Recorder>();
        hidden.Add<Recorder>();
        // Activity is judged from the starting object downwards, so the inactive root does not
        // count. The search through the scenes does count it and finds nothing.
        Assert.Equal(["shown"], root.AllInChildren<Recorder>().Select(c => c.Name));
        Assert.Equal(["shown", "hidden"], root.AllInChildren<Recorder>(inactive: true).Select(c => c.Name));
        Assert.Null(Scenes.FindFirst<Recorder>());
    }

    [Fact]
    public void A_new_host_starts_without_the_objects_of_the_last_one()
    {
        var o = new SceneObject("a");
        Restart();
        Assert.True(o == null);
        Assert.Null(Scenes.Find("a"));
    }

    [Fact]
    public void Objects_created_while_a_scene_is_destroyed_do_not_reach_the_next_scene()
    {
        var kept = new SceneObject("kept");
        Scenes.Keep(kept);
        new SceneObject("a").Add<Leaver>();
        Scenes.Load("none");
        Host.Frame();
        // Leaver creates this object while the old scene is being destroyed, and it must be gone
        // once the new one is there.
        Assert.Null(Scenes.Find("left"));
        Assert.Same(kept, Scenes.Find("kept"));

        // The kept object survives a change of scene but not a new host, so its Leaver only runs
        // in Restart. What it leaves behind must die as well.
        kept.Add<Leaver>();
        Restart();
        Assert.True(Leaver.Left == null);
    }

    [Fact]
    public void Destroyed_objects_can_be_garbage_collected()
    {
        var old = Destroyed();
        // The destruction is carried out in a frame, so the collection can only succeed after at
        // least one.
        Frames(2);
        GC.Collect();
        Assert.False(old.IsAlive);

        // A method of its own, because variables of the test would keep the object alive.
        [MethodImpl(MethodImplOptions.NoInlining)]
        WeakReference Destroyed()
        {
            // The components are of many kinds, and the object is also the selected one in the UI,
            // so that a reference left behind in any of these places would keep the listener
            // alive.
            var o = new SceneObject("application", true);
            var listener = o.Add<Listener>();
            o.Add<Image>();
            o.Add<Button>();
            o.Add<SoundSource>();
            o.Add<NavAgent>();
            o.Add<BoxCollider>();
            Frames(2);
            UiInput.Selected = o;
            EngineObject.Destroy(o);
            return new WeakReference(listener);
        }
    }

    private static SceneObject Child(SceneObject parent, string name)
    {
        var child = new SceneObject(name);
        child.Transform.SetParent(parent.Transform, false);
        return child;
    }

    /// <summary>
    /// Compares the whole list in order and then empties it, so each call of Expect covers only
    /// what happened since the one before.
    /// </summary>
    private static void Expect(params string[] calls)
    {
        Assert.Equal(calls, Recorder.Calls);
        Recorder.Calls.Clear();
    }

    private sealed class Listener : SceneComponent
    {
        /// <summary>
        /// Starts a new routine with each update, so one can still be waiting when the object is
        /// destroyed.
        /// </summary>
        protected override void OnUpdate() => Run(Wait());
        protected override void OnAppPause(bool paused) => Log.Message("Paused");

        private static System.Collections.IEnumerator Wait()
        {
            yield return null;
        }
    }

    private interface ICaller;

    private sealed class Caller : SceneComponent, ICaller;

    private sealed class Leaver : SceneComponent
    {
        /// <summary>
        /// Static, so the test can still reach the object after its creator and the host are gone.
        /// </summary>
        public static SceneObject? Left { get; private set; }

        protected override void OnDestroyed() => Left = new SceneObject("left");
    }

    [Needs(typeof(Recorder))]
    private sealed class Needing : SceneComponent;
}
