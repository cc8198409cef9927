/*
 * Tests how an event travels through GameEventDispatcher. Dispatch calls the listeners of the
 * event's name, then those added for all events, and then the event rises to the nearest
 * dispatcher above unless a listener stops it. Listeners append to _calls, which shows who was
 * called and in what order. Problems with listeners don't reach the caller of Dispatch; they are
 * read from LogLines.
 */
namespace Framework.Tests.Events;

public class DispatcherTests : HostFixture
{
    private readonly List<string> _calls = [];
    private readonly GameEventDispatcher _dispatcher;

    public DispatcherTests() => _dispatcher = new SceneObject("source").Add<GameEventDispatcher>();

    [Fact]
    public void Listeners_of_the_name_come_before_those_of_all_events()
    {
        // Added first but called last, which shows that the kind of listener counts before the
        // order of adding.
        _dispatcher.AddAllEventListener(_ => _calls.Add("all"));
        _dispatcher.AddListener("ring", _ => _calls.Add("first"));
        _dispatcher.AddListener<Ring>("ring", ring => _calls.Add("typed " + ring.Tone));
        _dispatcher.AddListener("other", _ => _calls.Add("other"));
        _dispatcher.Dispatch(new Ring(4));
        Assert.Equal(["first", "typed 4", "all"], _calls);
    }

    [Fact]
    public void The_same_handler_is_kept_once_and_can_be_removed_by_a_new_delegate()
    {
        _dispatcher.AddListener("ring", OnAny);
        // Names the same method on the same object as the line above, now bound for Ring. The
        // dispatcher must see both as one listener and warn.
        _dispatcher.AddListener<Ring>("ring", OnAny);
        _dispatcher.Dispatch(new Ring());
        Assert.Equal(["any"], _calls);
        Assert.Contains("Warn: Handler already registered for GameEvent=ring", LogLines.Texts);

        // The method group makes a new delegate here, so removal can't depend on the identity of
        // the delegate object.
        _dispatcher.RemoveListener("ring", OnAny);
        Assert.False(_dispatcher.HasListener("ring", OnAny));
        _dispatcher.RemoveListener("ring", OnAny);
        _dispatcher.RemoveListener("unknown", OnAny);
        // The log names the calling class and method, so renaming this test means changing this
        // text too.
        const string Caller = "caller='DispatcherTests.The_same_handler_is_kept_once_and_can_be_removed_by_a_new_delegate'";
        Assert.Contains("Debug: Remove Listener error: handler not registered. GameEvent='ring' " + Caller, LogLines.Texts);
        Assert.Contains("Debug: Remove Listener error: no handlers found. GameEvent='unknown' " + Caller, LogLines.Texts);
    }

    [Fact]
    public void A_listener_for_any_event_hears_all_of_the_name_it_was_added_to()
    {
        // OnAny takes a plain GameEvent, so it can hear Other although it was added for Ring. A
        // lambda that takes the wrong type fails instead, as a later test shows.
        _dispatcher.AddListener<Ring>("other", OnAny);
        _dispatcher.Dispatch(new Other());
        Assert.Equal(["any"], _calls);
    }

    [Fact]
    public void Changes_during_an_event_count_from_the_next_one_on()
    {
        void Later(GameEvent _) => _calls.Add("later");
        _dispatcher.AddListener("ring", _ =>
        {
            _dispatcher.RemoveListener("ring", Later);
            _dispatcher.AddListener("ring", OnAny);
        });
        _dispatcher.AddListener("ring", Later);
        // The listeners are fixed when the event starts: Later is removed but still called, and
        // OnAny is added but has to wait for the next event.
        _dispatcher.Dispatch(new Ring());
        Assert.Equal(["later"], _calls);
        _dispatcher.Dispatch(new Ring());
        Assert.Equal(["later", "any"], _calls);
    }

    [Fact]
    public void Events_rise_to_the_nearest_dispatcher_unless_stopped()
    {
        var grandparent = new SceneObject("grandparent");
        var parent = new SceneObject("parent");
        parent.Transform.SetParent(grandparent.Transform, false);
        // The parent has no dispatcher, so the event must pass it to reach the grandparent. Its
        // target stays the source.
        _dispatcher.Transform.SetParent(parent.Transform, false);
        grandparent.Add<GameEventDispatcher>().AddListener("ring", evt => _calls.Add("above, from " + evt.Target!.Name));

        _dispatcher.Dispatch(new Ring());
        Assert.Equal(["above, from source"], _calls);

        _dispatcher.AddListener("ring", evt => evt.StopPropagation());
        _dispatcher.AddAllEventListener(OnAny);
        _dispatcher.Dispatch(new Ring());
        // The one entry is from the first event. Stopping also silences the source's own listener
        // for all events, not just the dispatcher above.
        Assert.Single(_calls);
    }

    [Fact]
    public void Failing_dead_and_unfitting_listeners_are_logged_and_the_rest_is_called()
    {
        var listener = new SceneObject("listener").Add<Listener>();
        _dispatcher.AddListener("ring", listener.Hear);
        _dispatcher.AddListener("ring", OnNobody);
        _dispatcher.AddListener("ring", _ => throw new InvalidOperationException("broken bell"));
        _dispatcher.AddListener<Other>("ring", _ => _calls.Add("never"));
        _dispatcher.AddListener("ring", OnAny);
        // Destroyed after it was added, so the dispatcher still holds a listener whose target is
        // gone.
        EngineObject.DestroyNow(listener);
        _dispatcher.Dispatch(new Ring());

        Assert.Equal(["any"], _calls);
        Assert.Equal(
            [
                "Handler can't be invoked as target destroyed for evt 'ring'",
                "Handler can't be invoked for null target for evt 'ring'",
                "Invoke handler exception for event 'ring'",
                "Invoke handler exception for event 'ring'",
            ],
            LogLines.Events.Select(e => e.FormattedMessage));
        Assert.Equal("broken bell", LogLines.Events[2].Properties["innerExceptionMessage"]);
        // The third failure comes from inside the listener and carries its message. The fourth has
        // none, because a Ring doesn't fit a listener for Other and its body never runs.
        Assert.False(LogLines.Events[3].Properties.ContainsKey("innerExceptionMessage"));
    }

    [Fact]
    public void A_dispatcher_that_dies_during_an_event_calls_nobody_else()
    {
        _dispatcher.AddListener("ring", _ => EngineObject.DestroyNow(_dispatcher));
        _dispatcher.AddListener("ring", OnAny);
        _dispatcher.Dispatch(new Ring());
        // The first event ends when its first listener destroys the dispatcher; this second one
        // finds it dead and must do nothing, without throwing.
        _dispatcher.Dispatch(new Ring());
        Assert.Empty(_calls);
    }

    /// <summary>
    /// Static, so its delegate has no target. It is skipped, and a call would show up as another
    /// log message.
    /// </summary>
    private static void OnNobody(GameEvent evt) => throw new InvalidOperationException(evt.Name);

    private void OnAny(GameEvent evt) => _calls.Add("any");

    private sealed class Ring(int tone = 0) : GameEvent("ring")
    {
        public int Tone { get; } = tone;
    }

    private sealed class Other() : GameEvent("other");

    private sealed class Listener : SceneComponent
    {
        public void Hear(GameEvent evt) => throw new InvalidOperationException(evt.Name);
    }
}
