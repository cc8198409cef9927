/*
 * Tests the hints in a small room with rules that each test supplies itself. Give replaces the
 * rules, the rules service keeps track of the step that is due, and MakeSuggest shows a hint for
 * it with a notification, an arrow in the world and a way on the floor. Progress lies in the
 * repository, which the tests set or read directly. Rules must be given before a way is chosen or
 * the service is asked for a step.
 */
namespace Noxel.Tests.Level.Hints;

public sealed class SuggestTests : RoomFixture
{
    public SuggestTests() : base("""
        <object name="pfBoard"><Transform position="0 1 5"/><use template="World/Board/pfBoardHole"><BoardModel objectId="pfBoard"/></use></object>
        <object name="pfHide" layer="12">
          <SafePlaceModel objectType="CUPBOARD" interactDistance="2" playerPositionEnter="pfHide/Enter" playerPositionExit="pfHide/Exit" monsterInteractPosition="pfHide/Exit"/>
          <object name="Enter"><Transform position="8 0 0"/></object>
          <object name="Exit"><Transform position="5 0 0"/></object>
        </object>
        <object name="pfSafe"><Transform position="-4 0 0"/><use template="World/PinCodeLocker/pfSafe"><PinCodeLockerModel objectId="pfSafe"/></use></object>
        <use template="World/PinCode/pfPinCode" name="pfPinCode"><Transform position="0 1.5 -2"/><PinCodeModel objectId="pfPinCode"/></use>
        """)
    {
        var configuration = new Configuration();
        configuration.LoadXml(XmlUtils.Parse("<config><ad type='none'/></config>"));
        Config.Init(configuration);
        Frames(10);
    }

    private static SuggestRulesService Rules => Get<SuggestRulesService>();
    private static SuggestRuleRepository State => Get<SuggestRuleRepository>();
    private static SuggestService Hints => Get<SuggestService>();
    private static SceneObject Arrow => House.GetGameObjectByName("SuggestWorldArrow")!;

    /// <summary>
    /// The container is looked up even while it is inactive; the way counts as shown once any of
    /// its arrows is active.
    /// </summary>
    private bool WayIsShown => Player.Object.RequireChildRecursive("NavigationContainer", true).Children.Any(arrow => arrow.Active);

    [Fact]
    public void What_the_player_does_without_hints_counts_and_the_rest_goes_on_in_order()
    {
        Give("""
            <suggestRules id="out"><suggestStep type="findTool" toolType="hammer"/><suggestStep type="useTool" objectId="pfBoard"/><suggestStep type="object" objectId="pfSafe" state="open"/></suggestRules>
            <suggestRules id="side"><suggestStep type="findTool" toolType="key" toolId="pfLockerKey"/></suggestRules>
            """);
        State.SetCurrentRule("out", 0);
        var heard = Heard(Rules);
        // The board is the second step while the hammer is still due, so the answer is false. The
        // step is noted all the same, as the one event shows.
        Assert.False(Rules.CheckUseToolSuggest("pfBoard"));
        Assert.Single(heard);
        // Neither key is a step of the current way. The second one belongs to the other way, but
        // it neither raises an event nor changes the current way.
        Assert.False(Rules.CheckToolSuggest("pfOtherKey", ToolType.KEY));
        Assert.False(Rules.CheckToolSuggest("pfLockerKey", ToolType.KEY));
        Assert.Single(heard);
        Assert.Equal(("out", 0), (State.GetCurrentRuleId(), State.GetCurrentStep()));
        Assert.True(Rules.CheckToolSuggest("pfHammer", ToolType.HAMMER));
        // The hammer completes step 0, and step 1 was done earlier with the board, so the count
        // goes from 0 straight to 2.
        Assert.Equal(2, State.GetCurrentStep());
        // The right object in the wrong state doesn't complete the step.
        Assert.False(Rules.CheckObjectSuggest("pfSafe", ObjectState.CLOSE));
        Assert.True(Rules.CheckObjectSuggest("pfSafe", ObjectState.OPEN));
        Assert.Null(Rules.SuggestStepDescriptor);
        Assert.False(Hints.CanSuggest());
    }

    [Fact]
    public void A_new_game_begins_anew_and_a_saved_one_goes_on_even_with_other_data()
    {
        Give("""<suggestRules id="out"><suggestStep type="findTool" toolType="hammer"/><suggestStep type="findTool" toolType="pliers"/></suggestRules>""");
        Rules.Configure();
        State.SetCurrentRule("out", 1);
        // Step 0 is recorded as done besides the current step being 1. The check with the unknown
        // way below depends on this record.
        State.AddStep("out", 0);
        Get<SessionService>().Dispatch(new SessionStartEvent(SessionStartEvent.STARTED, resumed: true));
        Assert.Equal(ToolType.PLIERS, Rules.SuggestStepDescriptor?.ToolType);
        // The saved way no longer exists in the data. The service falls back on a way that does,
        // and there the record of step 0 still leads to the pliers.
        State.SetCurrentRule("gone", 7);
        Assert.Equal(ToolType.PLIERS, Rules.SuggestStepDescriptor?.ToolType);
        // A game that isn't resumed drops the record too, so the hammer is due again.
        Get<SessionService>().Dispatch(new SessionStartEvent(SessionStartEvent.STARTED, resumed: false));
        Assert.Equal(ToolType.HAMMER, Rules.SuggestStepDescriptor?.ToolType);
    }

    [Fact]
    public void Hints_pass_over_what_is_carried_or_missing_and_end_when_the_tool_is_taken()
    {
        // Step 0 is carried, step 1 names an object that isn't in the room, step 2 can be
        // followed, and step 3 asks for pliers that are never spawned.
        Give("""
            <suggestRules id="out">
              <suggestStep type="findTool" toolType="key" toolId="pfLockerKey" hint="a"/><suggestStep type="object" objectId="pfNowhere" state="open" hint="b"/>
              <suggestStep type="findTool" toolType="hammer" toolId="pfHammer" arrowOffset="0 2 0" hint="hint_find_pfHammer"/>
              <suggestStep type="findTool" toolType="pliers" toolId="pfPliers" hint="c"/>
            </suggestRules>
            """);
        // The key ends up in a pocket, not in the hand.
        Taken("lockerKey");
        // A second tool takes the place of the key in the hand.
        Taken("screwdriver");
        var hammer = Spawn("hammer", new Vector3(3, 0.5f, 4));
        Rules.CheckRuleRelevance();
        Assert.True(Hints.CanSuggest());
        // Asking whether there is a hint must not move the step; MakeSuggest does that, from 0 to
        // 2.
        Assert.Equal(0, State.GetCurrentStep());
        Hints.MakeSuggest();
        Assert.Equal((2, true), (State.GetCurrentStep(), Arrow.Active));
        // The offset is added to the hammer's position: (3, 0.5, 4) becomes (3, 2.5, 4).
        Assert.Equal(hammer.Transform.Position + new Vector3(0, 2, 0), Arrow.Transform.Position);
        Frames(2);
        Assert.True(WayIsShown);

        Tools.Take(hammer.Get<Location.DefaultToolObjectController>()!);
        Assert.False(Arrow.Active);
        // The arrow in the world goes out at once, but the way on the floor is checked after two
        // more frames.
        Frames(2);
        Assert.False(WayIsShown);
        // What remains is the step for the missing pliers, so there is nothing to suggest.
        Assert.False(Hints.CanSuggest());
        Hints.MakeSuggest();
        Assert.Null(Rules.SuggestStepDescriptor);
        Assert.False(Arrow.Active);
    }

    [Fact]
    public void A_tool_that_was_lost_in_the_night_comes_before_the_thing_it_is_for()
    {
        Give("""
            <suggestRules id="out"><suggestStep type="findTool" toolType="nailPuller" toolId="pfNailPuller" hint="a"/><suggestStep type="useTool" objectId="pfBoard" hint="b"/></suggestRules>
            """);
        Rules.CheckRuleRelevance();
        var tool = Taken("nailPuller");
        Hints.MakeSuggest();
        // With the tool in hand the hint points at the board. The place is kept to recognise it
        // after the detour.
        var board = Arrow.Transform.Position;
        Tools.DropAll();
        // The start of the next day renews the hint without a new request, and it now leads back
        // to the dropped tool.
        Get<IterationService>().Dispatch(new IterationEvent(IterationEvent.START_COMPLETED, resumed: false));
        Assert.InRange(Vector3.Distance(tool.Target.Transform.Position, Arrow.Transform.Position), 0, 0.2f);
        Tools.Take(tool);
        // Taking the tool again brings back the earlier hint, also without a request.
        Assert.True(Arrow.Active);
        Assert.Equal((1, board), (State.GetCurrentStep(), Arrow.Transform.Position));
    }

    [Fact]
    public void A_player_who_follows_a_hint_can_ask_again_at_once_every_second_time()
    {
        string[] tools = ["hammer", "pliers", "screwdriver", "nailPuller"];
        Give($"<suggestRules id='out'>{string.Concat(tools.Select(tool => $"<suggestStep type='findTool' toolType='{tool}' hint='a'/>"))}</suggestRules>");
        Rules.CheckRuleRelevance();
        // The tools lie one metre apart, so they don't overlap.
        var things = tools.Select((tool, index) => Spawn(tool, new Vector3(index, 0.5f, 4))).ToList();
        List<bool> waits = [];
        foreach (var thing in things)
        {
            Hints.MakeSuggest();
            Tools.Take(thing.Get<DefaultToolObjectController>()!);
            // Read after the tool is taken, since it is following the hint that can lift the wait.
            // The second and fourth time the wait stays.
            waits.Add(Hints.SecondsToNext > 0);
        }
        Assert.Equal([false, true, false, true], waits);
    }

    [Fact]
    public void Hints_are_for_the_way_out_on_which_the_player_has_come_farther()
    {
        Give("""
            <suggestRules id="out"><suggestStep type="object" objectId="pfSafe" state="open" hint="a"/></suggestRules>
            <suggestRules id="side"><suggestStep type="useTool" objectId="pfBoard" hint="b"/><suggestStep type="object" objectId="pfPinCode" state="on" hint="c"/></suggestRules>
            """);
        State.SetCurrentRule("out", 0);
        // This completes the first of two steps on the other way, while the current way still has
        // none of its one step done.
        Rules.CheckUseToolSuggest("pfBoard");
        Assert.Equal("a", Rules.SuggestStepDescriptor?.HintMessage);
        // The current way is left only when a hint is asked for. The board's step is already done
        // there, so the hint is \"c\" and not \"b\".
        Hints.MakeSuggest();
        Assert.Equal("c", Get<SuggestHandlerManager>().Shown?.HintMessage);
    }

    [Fact]
    public void A_player_who_has_read_a_code_is_led_on_to_its_safe()
    {
        // The safe comes first in the rules but can't be opened without its code, so the
        // flashlight step that names it in useObjectId is shown before it.
        Give("""
            <suggestRules id="out">
              <suggestStep type="object" objectId="pfSafe" state="open" hint="a"/><suggestStep type="flashlight" objectId="pfPinCode" useObjectId="pfSafe" hint="b"/>
            </suggestRules>
            """);
        Rules.CheckRuleRelevance();
        Hints.MakeSuggest();
        Assert.Equal("b", Get<SuggestHandlerManager>().Shown?.HintMessage);
        // The code hangs at z -2, behind a player who looks along positive z.
        Player.SetRotation(0, 180, 0);
        Frames(5);
        // Nothing can be read without a light.
        Assert.Equal("b", Get<SuggestHandlerManager>().Shown?.HintMessage);
        // Set directly in place of switching on a light. The hint then changes by itself, without
        // MakeSuggest.
        Thing<PinCodeController>("pfPinCode").CodeTextEnabled = true;
        Frames(5);
        Assert.Equal("a", Get<SuggestHandlerManager>().Shown?.HintMessage);
        Hints.MakeSuggest();
        // The safe stands at x -4.
        Assert.InRange(Arrow.Transform.Position.X, -5, -3);
    }

    [Fact]
    public void A_way_that_is_shown_in_hiding_begins_at_the_door()
    {
        Player.SetPosition(new(5, 0, 0));
        // The hiding place has its inner position at x 8 and its exit at x 5, and the way has to
        // begin at the exit.
        Thing<SafePlaceController>("pfHide").Enter(Player);
        Get<SuggestPathService>().DisplayPath(Player.Object, new Vector3(-5, 0, 0));
        Frames(2);
        Assert.True(WayIsShown);
        // A failed search is reported in the log, so the log is checked along with the arrows.
        Assert.DoesNotContain(LogLines.Texts, text => text.Contains("path not found"));
    }

    [Fact]
    public void A_hint_replaces_all_other_notifications_at_once()
    {
        Give("<suggestRules id='out'><suggestStep type='findTool' toolType='hammer' hint='hint_find_pfHammer'/></suggestRules>");
        Rules.CheckRuleRelevance();
        Spawn("hammer", new Vector3(3, 0.5f, 4));
        var messages = Get<NotificationService>();
        messages.ShowQuestProgressNotification(QuestProgressNotification.Create(1, 3, "toys").Get());
        messages.ShowAlertNotification(AlertNotification.Create("waits").Get());
        // Gives the notifications time to appear, so that the hint has something to replace.
        Frames(60);
        Hints.MakeSuggest();
        Frames(60);
        Assert.Single(Scenes.FindAll<UINotification>());
        Assert.NotNull(Scenes.FindFirst<SuggestNotificationPanel>());

        // The player hasn't asked for the hint that a new morning repeats, so it must not replace the lesson of his death.
        messages.ShowAlertNotification(AlertNotification.Create("lesson").Controller(typeof(LessonNotificationPanel)).Get());
        // The lesson has to be on screen before the new day starts.
        Frames(2);
        Get<IterationService>().Dispatch(new IterationEvent(IterationEvent.START_COMPLETED, resumed: false));
        Frames(60);
        Assert.NotNull(Scenes.FindFirst<LessonNotificationPanel>());
    }

    [Fact]
    public void Both_arrows_mean_the_same_near_the_thing_and_no_wall_cuts_the_way()
    {
        Give("<suggestRules id='out'><suggestStep type='findTool' toolType='hammer' arrowOffset='2 0 0' hint='a'/></suggestRules>");
        Rules.CheckRuleRelevance();
        Spawn("hammer", new Vector3(0, 0.5f, 2));
        Player.SetPosition(new(0, 0, 0));
        Player.SetRotation(0, 0, 0);
        Hints.MakeSuggest();
        Frames(2);
        var needle = Player.Object.RequireChildRecursive("NavigationContainer", true).RequireChildRecursive("Arrow", true);
        // The hammer is straight ahead at (0, 2) on the floor plan, but the offset moves the mark
        // to (2, 2), which is 45 degrees to the right. A needle that ignored the offset would show
        // 0.
        Assert.Equal(45, Angles.ToEuler(needle.Transform.LocalRotation).Y, 1f);
        // All parts of the needle must be on the layer of held tools; a single part left on
        // another layer could still be cut by a wall.
        Assert.All(needle.AllInChildren<Renderer>(), part => Assert.Equal((int)WorldLayers.TOOL_IN_HAND, part.Object.Layer));
    }

    /// <summary>
    /// Clears the collection first, so that no other rules can supply a step, and wraps the given
    /// XML in the single root element it needs.
    /// </summary>
    private static void Give(string rules)
    {
        var collection = Get<DescriptorCollection<SuggestRulesDescriptor>>();
        collection.Clear();
        ((IDescriptorCollection)collection).PutAll(DescriptorReader.ReadCollection($"<rules>{rules}</rules>", typeof(SuggestRulesDescriptor)));
    }
}
