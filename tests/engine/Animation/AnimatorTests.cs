/*
 * Plays small state machines on objects built from XML and checks states, blending, events and
 * pauses by where a child named Leaf stands and what a Hearer has written down. Create writes the
 * clips, the controller and the template, makes the object and hands back its Animator. Time
 * passes only through Host.Frame and Frames, where a plain frame lasts 0.02 s, so 50 of them play
 * a clip of one second. Leaf moves 10 units in that second, so its X tells the clip's time: 7 in
 * Slide means 0.7 s.
 */
namespace Engine.Tests;

public class AnimatorTests : ContentFixture
{
    private const string Slide = """
        <clip length="1"><track path="Leaf" field="Position"><key t="0" v="0 0 0"/><key t="1" v="10 0 0"/></track></clip>
        """;

    /// <summary>
    /// Mirrors Slide: at any time t the two add up to 10, so a position belongs to t in one clip
    /// and to 1 - t in the other.
    /// </summary>
    private const string SlideBack = """
        <clip length="1"><track path="Leaf" field="Position"><key t="0" v="10 0 0"/><key t="1" v="0 0 0"/></track></clip>
        """;

    /// <summary>
    /// The conditions in one "when" must all hold, so Hit alone doesn't lead to hurt. "exit" and an
    /// event's "at" count in lengths of the state, not in seconds: hurt has no clip and lasts 0.1
    /// s, so exit="1" leaves it after that time.
    /// </summary>
    private const string Door = """
        <animator start="close">
          <param name="Open" kind="bool"/><param name="Hit" kind="trigger"/><param name="Speed" kind="float"/>
          <state name="close" clip="clClose"><event at="1" call="OnEnd"/></state>
          <state name="open" clip="clOpen"><event at="0.5" call="OnStep"/><event at="1" call="OnEnd"/></state>
          <state name="hurt"/>
          <go from="close" to="open" when="Open"/>
          <go from="open" to="close" when="!Open"/>
          <go from="*" to="hurt" when="Hit Speed>0.5"/>
          <go from="hurt" to="close" exit="1"/>
        </animator>
        """;

    private Animator Create(string controller = Door, bool ui = false)
    {
        // The names carry meaning: the controller finds its clips as clClose and clOpen, the
        // template finds the controller as ac. A Rect turns the object into an interface part,
        // whose animator follows other rules in a pause.
        Write(("Embeded/clOpen.clip.xml", Slide), ("Embeded/clClose.clip.xml", SlideBack), ("Embeded/ac.animator.xml", controller),
            ("pfDoor", $"""<object name="pfDoor">{(ui ? "<Rect/>" : "")}<Hearer/><Animator controller="ac"/><object name="Leaf"/></object>"""));
        var animator = Template("pfDoor").Create().Get<Animator>()!;
        Assert.Empty(Complaints);
        return animator;
    }

    /// <summary>
    /// Needs Leaf to be the first child, as in pfDoor.
    /// </summary>
    private static float Leaf(Animator animator) => animator.Object.Children[0].Transform.LocalPosition.X;

    private static List<string> Heard(Animator animator) => animator.Object.Get<Hearer>()!.Heard;

    [Fact]
    public void States_change_with_their_parameters_and_move_the_object()
    {
        var door = Create();
        // No frame has run yet, so creating the object already applies the first picture of the
        // start state.
        Assert.Equal(10, Leaf(door));
        Frames(50);
        Assert.Equal(0, Leaf(door), 0.001f);
        Assert.True(door.Current.Is("close"));
        Assert.Equal(1, door.Current.Time, 0.001f);

        door.SetBool("Open", true);
        Assert.True(door.GetBool(Animator.Hash("Open")));
        // Of the 0.25 s only 0.1 s count, which puts Leaf at 1 in the new clip and not at 2.5.
        Host.Frame(0.25);
        Assert.True(door.Current.Is("open"));
        // A game frame never counts more than a tenth of a second.
        Assert.Equal(1, Leaf(door), 0.001f);
        Assert.Equal(["end"], Heard(door));
        Frames(50);
        Assert.Equal(["end", "step", "end"], Heard(door));
    }

    [Fact]
    public void A_trigger_stays_set_until_a_transition_uses_it()
    {
        var door = Create();
        door.SetBool("Hit", true);
        Frames(5);
        Assert.True(door.Current.Is("close"));
        door.SetFloat("Speed", 1);
        Host.Frame();
        Assert.True(door.Current.Is("hurt"));
        // The transition has used the trigger up. Without that, the "*" transition would be ready
        // to fire again.
        Assert.False(door.GetBool("Hit"));
        Assert.Equal(0.1f, door.Current.Length);
        // 0.12 s, just more than the 0.1 s that a state without a clip lasts.
        Frames(6);
        Assert.True(door.Current.Is("close"));
    }

    [Fact]
    public void A_change_over_time_blends_and_keeps_the_old_state_current()
    {
        // Only the opening transition gets a duration: the closing one reads when="!Open" and
        // doesn't match the replaced text.
        var door = Create(Door.Replace("when=\"Open\"", "when=\"Open\" time=\"0.1\""));
        Frames(25);
        Assert.Equal(5, Leaf(door), 0.001f);
        door.SetBool("Open", true);
        Host.Frame(0.05);
        Assert.True(door.InTransition);
        Assert.True(door.Current.Is("close"));
        Assert.True(door.Next.Is("open"));
        // Half way from where the leaf stood to where the new clip is.
        Assert.Equal(2.75f, Leaf(door), 0.001f);
        Host.Frame(0.05);
        Assert.False(door.InTransition);
        Assert.True(door.Current.Is("open"));
        Assert.Equal(1, Leaf(door), 0.001f);
        Frames(60);
        // The old state was left before its end, so that end sent no event.
        Assert.Equal(["step", "end"], Heard(door));
    }

    [Fact]
    public void A_door_that_is_shut_while_it_opens_turns_back_from_where_it_stands()
    {
        var door = Create();
        Frames(60);
        door.SetBool("Open", true);
        Frames(35);
        var stood = Leaf(door);
        // 35 frames are 0.7 s of Slide.
        Assert.Equal(7, stood, 0.01f);
        Heard(door).Clear();

        door.SetBool("Open", false);
        Host.Frame();
        // Closing from its start would throw Leaf to 10. It enters at 0.3 s instead, where
        // SlideBack also stands at 7, and one frame takes 0.2 off.
        Assert.InRange(stood - Leaf(door), 0.1f, 0.3f);
        // From 0.3 s the clip needs 35 frames to its end. With the one above, 34 have now run, so
        // "end" may not have come; the next two carry it over.
        Frames(33);
        Assert.Empty(Heard(door));
        Frames(2);
        Assert.Equal(0, Leaf(door), 0.001f);
        Assert.Equal(["end"], Heard(door));
    }

    [Fact]
    public void After_a_state_without_a_clip_the_next_one_plays_from_its_first_picture()
    {
        var scene = Create("""
            <animator>
              <param name="Open" kind="bool"/>
              <state name="rest"/><state name="film" clip="clClose"/>
              <go from="rest" to="film" when="Open"/>
            </animator>
            """);
        Frames(2);
        // The leaf stands where the clip ends.
        Assert.Equal(0, Leaf(scene));
        scene.SetBool("Open", true);
        Frames(5);
        // Entering by position would start this clip at its end, where Leaf already stands. It has
        // to start at 10 and be at 9 after 0.1 s.
        Assert.Equal(9, Leaf(scene), 0.001f);
    }

    [Fact]
    public void Events_come_once_per_pass_in_order_also_over_a_jump()
    {
        var animator = Create("""
            <animator>
              <state name="walk" clip="clOpen" loop="true">
                <event at="1" call="OnEnd"/><event at="0" call="OnPlaySound" text="foot"/><event at="0.5" call="StartEffect" template="pfDoor"/>
              </state>
            </animator>
            """);
        // One frame of 0.1 s now covers 2.5 s, so two whole passes and a half fall into it. The
        // controller lists the events out of order, yet they must come by their time.
        animator.Speed = 25;
        Host.Frame(0.1);
        Assert.Equal(["sound foot", "effect pfDoor", "end", "sound foot", "effect pfDoor", "end", "sound foot", "effect pfDoor"], Heard(animator));
        // The time of a looping state isn't wrapped to its length; only the picture is, which
        // shows 0.5 s and so 5.
        Assert.Equal(2.5f, animator.Current.Time, 0.001f);
        Assert.Equal(5, Leaf(animator), 0.001f);
    }

    [Fact]
    public void An_event_that_halts_its_animator_delays_the_next_one_until_it_goes_on()
    {
        var door = Create();
        Frames(60);
        Heard(door).Clear();
        door.Speed = 100;
        door.SetBool("Open", true);
        // The hook runs inside the event's call. A frame at speed 100 covers 2 s and so both
        // events, but the first one switches the object off before the second is sent.
        door.Object.Get<Hearer>()!.During = heard => door.Object.Active = heard != "step";
        Frames(5);
        Assert.Equal(["step"], Heard(door));
        door.Object.Active = true;
        Frames(5);
        Assert.Equal(["step", "end"], Heard(door));
    }

    [Fact]
    public void Events_reach_all_fitting_components_or_the_nearest_ancestor_with_one()
    {
        Write(("Embeded/ac.animator.xml", """<animator><state name="a"><event call="OnStep"/><event at="1" call="Nobody"/></state></animator>"""), ("pfTree", """
            <object name="pfTree"><Hearer/>
              <object name="Far"><Hearer/><OtherHearer/><object name="Between"><object name="Low"><Animator controller="ac"/></object></object></object>
              <object name="Own"><Hearer/><Animator controller="ac"/></object>
            </object>
            """));
        var tree = Template("pfTree").Create();
        Frames(10);
        // The order is the root, the two on Far, then Own. Low has no Hearer, so its event climbs
        // to Far, reaches both components there and stops, and the root hears nothing. The call to
        // Nobody comes from two animators but is reported once.
        Assert.Equal([0, 1, 1, 1], tree.AllInChildren<Hearer>().Select(hearer => hearer.Heard.Count));
        Assert.Contains("Nobody", Assert.Single(Complaints));
    }

    [Fact]
    public void A_state_forced_by_a_rebind_plays_at_once_and_only_its_own_events_come()
    {
        var door = Create();
        Frames(10);
        // Takes the speed back to 1 from inside the last event, so the change has to hold although
        // the frame began at 100.
        door.Object.Get<Hearer>()!.During = heard => door.Speed = heard == "end" ? 1 : door.Speed;

        door.Rebind();
        door.Speed = 100;
        door.SetBool("Open", true);
        Host.Frame();

        Assert.True(door.Current.Is("open"));
        Assert.Equal(10, Leaf(door), 0.001f);
        // Both states name their last event "end", so one sent by close would show up here before
        // "step".
        Assert.Equal(["step", "end"], Heard(door));
        Assert.Equal(1, door.Speed);
    }

    [Fact]
    public void Every_state_is_current_for_a_whole_frame_also_at_speed_100()
    {
        var animator = Create("""
            <animator>
              <state name="a" clip="clOpen"/><state name="b" clip="clOpen"/><state name="c" clip="clOpen"/>
              <go from="a" to="b" exit="1" time="0.1"/><go from="b" to="c" exit="1" time="0.1"/>
            </animator>
            """);
        animator.Speed = 100;
        var seen = new List<string>();
        for (var i = 0; i < 6; i++)
        {
            Host.Frame();
            // Single throws unless exactly one name fits the current state. Frames within a
            // transition are left out, as the old state still counts as current there.
            if (!animator.InTransition) seen.Add(new[] { "a", "b", "c" }.Single(animator.Current.Is));
        }
        // A frame at speed 100 covers 2 s, more than a clip and its transition together, so b
        // would be missing if one frame could run through it.
        Assert.Equal(["a", "b", "c"], seen.Distinct());
    }

    [Fact]
    public void World_animators_stand_still_in_a_pause_and_go_on_when_activated_again()
    {
        var door = Create();
        door.SetBool("Open", true);
        Frames(25);
        Clock.TimeScale = 0;
        var (time, place) = (door.Current.Time, Leaf(door));
        Frames(10);
        Assert.Equal((time, place), (door.Current.Time, Leaf(door)));

        door.Object.Active = false;
        door.SetBool("Open", false);
        door.Object.Active = true;
        // Activation alone neither resets a world animator nor checks its transitions. The changed
        // parameter takes effect in the next frame in which time passes.
        Assert.True(door.Current.Is("open"));
        Assert.Equal((time, place), (door.Current.Time, Leaf(door)));
        Clock.TimeScale = 1;
        Host.Frame();
        Assert.True(door.Current.Is("close"));
    }

    [Fact]
    public void Interface_animators_run_in_a_pause_and_start_anew_with_each_activation()
    {
        var panel = Create(ui: true);
        Clock.TimeScale = 0;
        panel.SetBool("Open", true);
        Frames(52);
        Assert.Equal(10, Leaf(panel), 0.001f);
        Assert.True(panel.Current.Is("open"));

        panel.Object.Active = false;
        panel.Object.Active = true;
        // Unlike a world animator, this one returns to its start state with Leaf at its first
        // picture, but its parameters keep their values, so Open is still true.
        Assert.True(panel.Current.Is("close"));
        Assert.Equal((10, 0), (Leaf(panel), panel.Current.Time));
        Assert.True(panel.GetBool("Open"));

        // Switching off only the component halts it where it stands.
        Frames(10);
        var time = panel.Current.Time;
        panel.Enabled = false;
        Frames(10);
        panel.Enabled = true;
        Assert.Equal(time, panel.Current.Time);
    }

    [Fact]
    public void Unknown_parameters_and_broken_tracks_are_named_once()
    {
        var door = Create();
        door.SetBool("Fly", true);
        door.SetBool("Fly", false);
        Assert.Contains("Fly", Assert.Single(Complaints));

        EngineObject.DestroyNow(door.Object.Children[0]);
        door.Rebind();
        door.SetBool("Open", true);
        Frames(5);
        Assert.Contains("finds no Leaf", Complaints[1]);
        // Both clips of the door move Leaf and several frames have run, yet the missing child has
        // added just one message to the one about Fly.
        Assert.Equal(2, Complaints.Count);
    }

    [Fact]
    public void Tracks_set_any_field_with_easing_and_steps()
    {
        Write(("Embeded/cl.clip.xml", """
            <clip length="1">
              <track path="Lamp" field="Active"><key t="0" v="false"/><key t="0.5" v="true"/></track>
              <track field="Furniture.Weight"><key t="0" v="0"/><key t="1" v="8" ease="InQuad"/></track>
              <track field="Furniture.label"><key t="0" v="dark"/><key t="0.5" v="bright"/></track>
              <track path="Lamp" field="Rotation"><key t="0" v="0 0 0"/><key t="1" v="0 90 0"/></track>
            </clip>
            """), ("Embeded/ac.animator.xml", """<animator><state name="a" clip="cl"/></animator>"""),
            ("pfLamp", """<object name="pfLamp"><Furniture/><Animator controller="ac"/><object name="Lamp"/></object>"""));
        var o = Template("pfLamp").Create();
        var lamp = o.Children[0];
        // The clip's first key has switched Lamp off at creation. Its tracks must still reach it
        // while it is inactive, or the key at 0.5 could not switch it on.
        Assert.False(lamp.Active);
        Frames(25);
        var furniture = o.Get<Furniture>()!;
        // At 0.5 s InQuad gives 0.5 x 0.5 = 0.25 of 8, which is 2. Truth values and texts have
        // nothing in between and change when their key is reached.
        Assert.Equal((true, 2f, "bright"), (lamp.Active, furniture.Weight, furniture.Label));
        Assert.Equal(45, lamp.Transform.LocalEuler.Y, 0.01f);
        Assert.Empty(Complaints);
    }

    [Fact]
    public void A_frame_full_of_playing_animators_makes_no_garbage()
    {
        // The start state now loops without an event, because a Hearer's growing list and its
        // texts would count as garbage themselves.
        var first = Create(Door.Replace("clip=\"clClose\"", "clip=\"clOpen\" loop=\"true\"").Replace("<event at=\"1\" call=\"OnEnd\"/></state>", "</state>"));
        for (var i = 0; i < 20; i++) Template("pfDoor").Create();
        // Two seconds of running in, so that what is set up once isn't measured.
        Frames(100);
        Assert.Equal(0, Garbage.Of(() => Frames(20)));
        // Proves that the animators were playing while the garbage was measured.
        Assert.True(first.Current.Time > 2);
    }
}
