/*
 * Runs small tutorials written as XML in a bare room, and checks that whatever a step takes from
 * the player, such as his locks, his panels, the sound or the monster's brain, comes back. The
 * constructor sets up the monster and the panels and starts listening to the tutorial service. Run
 * puts the given steps in place of the registered tutorial and starts them, Pass lets time go by,
 * and LetGo checks the state at the end. Tests that call Tutorial.Run themselves put in no steps
 * of their own.
 */
namespace Noxel.Tests.Level.Tutorial;

/// <summary>Steps of all kinds, in a room with the player, the monster and the panels of the game.</summary>
public class TutorialStepTests : RoomFixture
{
    /// <summary>
    /// An object that a step can switch off by its name. LetGo looks it up in each test and expects
    /// it to be on.
    /// </summary>
    private const string Marker = """<object name="marker"><Transform position="0 0 4"/></object>""";

    /// <summary>
    /// The tutorial's events in the order in which they came. LetGo expects exactly one start and
    /// one finish, so a test that uses it can play only one tutorial.
    /// </summary>
    private readonly List<string> _heard;

    public TutorialStepTests() : base(Marker)
    {
        Spawn("monster", new Vector3(0, 0, 5));
        // The player looks away from the monster, since no lesson is shown while he sees it.
        Player.SetRotation(0, 180, 0);
        Get<MonsterService>().InitMonster();
        // The panels ask for adverts.
        var configuration = new Configuration();
        // The configuration must be in place before the panels are loaded below.
        configuration.LoadXml(XmlUtils.Parse("<config><ad type='none'/></config>"));
        Config.Init(configuration);
        Get<RightMenuManager>().LoadRightPanel();
        // The left panel loads over several frames, so the constructor waits for it before it
        // shows the interface.
        Wait(Get<LeftMenuManager>().LoadLeftPanel().Then(() => true));
        Frames(2);
        Get<PlayerService>().ShowGameInterface(selectionEnabled: true);
        // Comes last but before any tutorial has started, so the first event isn't missed.
        _heard = Heard(Get<TutorialService>());
    }

    private static TutorialService Tutorial => Get<TutorialService>();
    private static bool HuntsAgain => Get<MonsterService>().MonsterController.Object.Get<MonsterGameBrain>()!.Active;

    /// <summary>Whatever the data get wrong, the player gets his game, with sound, free hands and a monster.</summary>
    [Theory]
    [InlineData("""<tutorialAction type="uiArrow"><param name="target" value="nowhere"/><param name="direction" value="N"/></tutorialAction>""", 125)]
    [InlineData("""<tutorialAction type="playVideo"/>""", 2)]
    [InlineData("""<tutorialAction type="materialSelect"><param name="target" value="nowhere"/></tutorialAction>""", 125)]
    [InlineData("""<tutorialCondition type="position"><param name="target" value="nowhere"/></tutorialCondition>""", 2)]
    [InlineData("""<tutorialAction type="freeze"><param name="rotation" value="maybe"/></tutorialAction>""", 2)]
    public void A_step_that_cannot_start_gives_everything_back(string broken, int seconds)
    {
        // The first step takes all that a tutorial can take, and the freeze is told not to end
        // with its step. So everything is still taken when the second step fails, and only the end
        // of the tutorial can give it back.
        var ready = Run($"""
            <tutorialStep id="taking">
              <tutorialAction type="changeBrain"><param name="monsterBrainType" value="tutorialBrain"/></tutorialAction>
              <tutorialAction type="freeze"><param name="rotation" value="true"/><param name="movements" value="true"/><param name="needDestroy" value="false"/></tutorialAction>
              <tutorialAction type="activeUiElement"><param name="target" value="marker"/><param name="active" value="false"/></tutorialAction>
              <tutorialAction type="uiEnabled"><param name="enabled" value="false"/></tutorialAction>
              <tutorialAction type="adviceEnabled"><param name="enabled" value="false"/></tutorialAction>
              {Seconds("0.5")}
            </tutorialStep>
            <tutorialStep id="broken">{broken}</tutorialStep>
            """);
        Frames(2);
        // Loading may go on as soon as the first step runs, although the broken one is still to
        // come.
        Assert.True(ready());
        Assert.Equal((true, true, false), (Player.IsMovementLocked, Player.IsRotationLocked, HuntsAgain));
        // An arrow or a material whose target never appears is given up only after a long wait,
        // hence 125 seconds. The other cases must be over in 2, of which the first step takes half
        // a second.
        Pass(seconds);
        LetGo();
    }

    /// <summary>The room has none of the real house's places, ways and doors.</summary>
    [Fact]
    public void The_tutorial_ends_even_where_everything_that_it_needs_is_missing()
    {
        Tutorial.Run();
        // This is the limit too: LetGo fails if the tutorial is still active after 200 seconds.
        Pass(200);
        LetGo();
    }

    /// <summary>Each time, one thing that the tutorial uses is missing. The tutorial must leave the others as it found them.</summary>
    [Theory]
    [InlineData("LedgeTop")]
    [InlineData("pfRounds")]
    [InlineData("TutorialWays")]
    [InlineData("pfRightPanel")]
    [InlineData("pfPlayerStandModeButton")]
    [InlineData("pfSuggestButton")]
    public void The_tutorial_ends_even_if_one_of_its_things_is_missing(string missing)
    {
        // If "pfRounds" is missing, the house gets the other two. If a button is missing, it gets
        // all three. The ways begin switched off and the others on, and the last check expects the
        // same again.
        var things = new[] { "LedgeTop", "pfRounds", "TutorialWays" }.Where(name => name != missing)
            .Select(name => new SceneObject(name) { Active = name != "TutorialWays" }).ToList();
        things.ForEach(thing => thing.Transform.SetParent(House.Transform, false));
        // A control is made to be missing by another name, so that nobody finds it. For the things
        // of the house no control is found, and nothing is renamed.
        if (Screen.GetChildByPath(missing, includeNotActive: true) is { } control) control.Name = "Another";
        Tutorial.Run();
        Pass(200);
        LetGo();
        Assert.All(things, thing => Assert.Equal(thing.Name != "TutorialWays", thing.Active));
    }

    [Fact]
    public void A_player_who_has_looked_around_and_walked_is_no_longer_told_how()
    {
        Run("""
            <tutorialStep id="look">
              <tutorialCondition type="lesson"><param name="done" value="lookedAround"/></tutorialCondition>
              <tutorialCondition type="lesson"><param name="done" value="walked"/></tutorialCondition>
            </tutorialStep>
            """);
        Pass(5);
        // Time alone must not end the step: after five seconds without a turn or a move it is
        // still there.
        Assert.Equal("look", Tutorial.StepId);
        // A turn of 130 degrees, since the constructor has set him to 180. The move comes some
        // frames later, so the two lessons are done one after the other.
        Player.SetRotation(0, 50, 0);
        Frames(2);
        Player.SetPosition(new Core.Model.Position(0.4f, 0, 0));
        Pass(1);
        Assert.False(Tutorial.TutorialActive);
    }

    [Theory]
    [InlineData(false, "tutorial_end", "pnlIteration_lblCountDay")]
    [InlineData(true, "tutorial_endOneLife", "pnlIteration_lblNumberDay_OnlyDay")]
    public void A_player_with_one_life_is_told_of_one_day(bool oneLife, string goal, string day)
    {
        Session.SetLives(oneLife ? 1 : 5, 0);
        // A written-off life is what makes it day 1, the number that both texts below are about.
        Session.WriteOffLife();
        if (oneLife) Session.Options.Add(LevelOption.ONE_LIFE);
        var texts = Get<L10nService>();
        // The panel of the morning and the tutorial must agree about the number of days, so both
        // texts are checked for the same session.
        Assert.Equal(texts.Message("#" + day, new Dictionary<string, string> { ["dayNumber"] = "1" }), IterationPanel.DayText(texts, Session));
        Tutorial.Run();
        Assert.True(Host.RunUntil(() => Tutorial.StepId == "end", 200));
        Pass(1);
        Assert.Equal(texts.Message("#" + goal), Scenes.Find("TutorialUiMessagePanel")!.RequireChildRecursive("HintText").Get<TextGraphic>()!.Text);
    }

    [Fact]
    public void Loading_waits_ten_seconds_for_the_first_step_and_no_longer()
    {
        // The message has no place to go, so this first step never gets started and only the time
        // limit can let loading go on.
        var ready = Run("""<tutorialStep id="first"><tutorialAction type="uiMessage"><param name="target" value="nowhere"/><param name="message" value="tutorial_end"/></tutorialAction></tutorialStep>""");
        Pass(9);
        // The limit lies between the two checks, at 9 and at 11 seconds. Until then the player
        // waits without sound.
        Assert.False(ready());
        Assert.Equal(0, Mixer.MasterVolume);
        Pass(2);
        Assert.True(ready());
        LetGo();
    }

    /// <summary>The player's locks are counted: with one too many, or one too few, he never walks again.</summary>
    [Theory]
    [InlineData("""<param name="movements" value="true"/>""", 1, 0)]
    [InlineData("""<param name="movements" value="true"/><param name="needDestroy" value="true"/>""", 1, 0)]
    [InlineData("""<param name="movements" value="true"/><param name="needDestroy" value="false"/>""", 1, 1)]
    [InlineData("""<param name="movements" value="false"/>""", 0, 0)]
    public void A_freeze_never_touches_the_locks_of_others(string parameters, int during, int after)
    {
        // A lock that isn't the tutorial's, so the count is 1 before it starts and must be 1 after
        // it.
        Get<PlayerService>().MovementLocked = true;
        Run($"""
            <tutorialStep id="freeze"><tutorialAction type="freeze">{parameters}</tutorialAction>{Seconds("1")}</tutorialStep>
            <tutorialStep id="after">{Seconds("1")}</tutorialStep>
            """);
        // The checks fall at 0.5 seconds in the first step, at 1.5 in the second and at 3.5 after
        // the end. With needDestroy false the count goes 2, 2, 1; with true, or without it, 2, 1,
        // 1.
        Pass(0.5f);
        Assert.Equal(1 + during, Player.MovementLockCount);
        Pass(1);
        Assert.Equal(1 + after, Player.MovementLockCount);
        Pass(2);
        Assert.Equal(1, Player.MovementLockCount);
        // The lock from above is still held, so here the player may not be free to move.
        LetGo(movementLocked: true);
    }

    [Fact]
    public void A_button_does_what_its_step_wants_once_and_its_own_work_again_afterwards()
    {
        Run("""
            <tutorialStep id="button">
              <tutorialCustomHandler type="onDoorButtonClick"><param name="button" value="pfPlayerStandModeButton"/></tutorialCustomHandler>
              <tutorialCondition type="uiClick"><param name="target" value="pfPlayerStandModeButton"/></tutorialCondition>
            </tutorialStep>
            """);
        Frames(3);
        Strike(Key.LeftShift);
        // The key works the button, but the step's handler takes the click: the player doesn't
        // crouch, and the buttons are off.
        Assert.Equal((PlayerMode.STAND, false), (Player.Mode, Get<RightMenuManager>().ButtonsEnabled));
        Assert.False(Tutorial.TutorialActive);
        // The same key once more. Now that the step is over, the button must do its own work
        // again.
        Strike(Key.LeftShift);
        Assert.Equal(PlayerMode.SIT, Player.Mode);
    }

    [Fact]
    public void Under_the_overlay_only_the_target_answers_to_mouse_and_keys()
    {
        Get<MonsterService>().MonsterEnabled = false;
        Pass(4);
        var clicks = new List<string>();
        foreach (var name in new[] { "pfQuestButton", "pfPauseButton" })
        {
            var button = Screen.RequireChildRecursive(name).Get<Button>()!;
            // The buttons only note their names from here on, so a click on the pause button
            // doesn't pause the game under test.
            button.OnClick = new UiEvent();
            button.OnClick.Add(() => clicks.Add(name));
        }
        Run($"""
            <tutorialStep id="cover">
              <tutorialAction type="overlay"><param name="target" value="pfPauseButton"/></tutorialAction>
              <tutorialAction type="uiArrow"><param name="target" value="pfPauseButton"/><param name="direction" value="w"/></tutorialAction>
              {Seconds("5")}
            </tutorialStep>
            """);
        Hands.Press(Key.Tab);
        Pass(1);
        ClickBoth();
        Assert.Equal(["pfPauseButton"], clicks);
        // The key belongs to a button that isn't the target, so the overlay must hold it back as
        // well.
        Strike(Key.LeftShift);
        Assert.Equal(PlayerMode.STAND, Player.Mode);
        var (arrow, target) = ((RectTransform)Scenes.Find("TutorialUiArrow")!.Transform, (RectTransform)Screen.RequireChildRecursive("pfPauseButton").Transform);
        // An arrow that points west stands to the right of its target, at least 60 away and at the
        // same height.
        Assert.InRange(arrow.Center.X - target.Center.X, 60, 1000);
        Assert.Equal(target.Center.Y, arrow.Center.Y, 1f);

        // With the second above this makes 7, so the step of 5 seconds is over and its overlay and
        // arrow must be gone.
        Pass(6);
        Assert.Null(Scenes.Find("TutorialUiArrow"));
        clicks.Clear();
        ClickBoth();
        Assert.Equal(["pfQuestButton", "pfPauseButton"], clicks);

        void ClickBoth()
        {
            foreach (var name in new[] { "pfQuestButton", "pfPauseButton" })
            {
                Hands.Click(Screen.RequireChildRecursive(name));
                Frames(5);
            }
        }
    }

    [Fact]
    public void A_sound_that_is_ended_before_it_has_loaded_never_starts()
    {
        // The step has no condition and ends at once, while its sound is still loading.
        Run("""
            <tutorialStep id="sound"><tutorialAction type="playSound">
              <param name="soundPath" value="Audio/Sound/RainLoop@embeded"/><param name="loop" value="true"/><param name="needDestroy" value="true"/>
            </tutorialAction></tutorialStep>
            """);
        // Long enough for a late load to arrive and, if it weren't dropped, to start the sound.
        Pass(3);
        Assert.Null(Scenes.Find("pfTutorialSoundContainer(Clone)"));
        LetGo();
    }

    [Fact]
    public void A_sound_that_is_wanted_again_while_it_loads_plays_once_and_can_be_ended()
    {
        const string rain = "Audio/Sound/RainLoop@embeded";
        // The step only waits. It keeps the tutorial and its container alive while the test works
        // with the sounds directly.
        Run($"""<tutorialStep id="sound">{Seconds("9")}</tutorialStep>""");
        Pass(1);
        var sounds = Get<TutorialAudioManager>();
        // All three calls come within one frame, before the first load can be done. Two loads may
        // then arrive for one wanted sound, and only one source may come of it.
        sounds.AddSound(rain, loop: true);
        sounds.RemoveSound(rain);
        sounds.AddSound(rain, loop: true);
        Pass(2);
        Assert.Single(Get<TutorialUIManager>().TutorialContainer!.AllInChildren<SoundSource>());
        sounds.RemoveSound(rain);
        Frames(2);
        Assert.Empty(Get<TutorialUIManager>().TutorialContainer!.AllInChildren<SoundSource>());
    }

    [Fact]
    public void A_last_step_named_like_an_earlier_one_does_not_send_the_player_round_in_circles()
    {
        // If the next step were looked up by the id of the last one, the second "again" would lead
        // back to "between" for ever. The three steps take 1.5 seconds, so 5 are plenty.
        Run(string.Concat(new[] { "again", "between", "again" }.Select(id => $"""<tutorialStep id="{id}">{Seconds("0.5")}</tutorialStep>""")));
        Pass(5);
        LetGo();
    }

    private static SceneObject Screen => Get<ScreenStructureManager>().ScreenUiContainer!;

    private static string Seconds(string duration) => $"""<tutorialCondition type="waitTime"><param name="duration" value="{duration}"/></tutorialCondition>""";

    /// <returns>Whether loading may go on.</returns>
    private static Func<bool> Run(string steps)
    {
        // The collection is emptied first, so the steps given here are the only tutorial there is.
        var tutorials = DescriptorRegistry.Instance.RequireCollection<TutorialDescriptor>(Descriptors.TUTORIAL);
        tutorials.Clear();
        var text = $"""<tutorials><tutorial id="startTutorial">{steps}</tutorial></tutorials>""";
        tutorials.Put("startTutorial", (TutorialDescriptor)DescriptorReader.ReadCollection(text, typeof(TutorialDescriptor))["startTutorial"]);
        var ready = false;
        Tutorial.Run().Then(() => { ready = true; });
        // Returns a function and not the value, since the promise may be fulfilled only many
        // frames later.
        return () => ready;
    }

    private void Pass(float seconds)
    {
        // Goes by the game's clock and not by a number of frames, and may run over by part of a
        // frame.
        var end = Clock.Time + seconds;
        while (Clock.Time < end) Frames(1);
    }

    private void Strike(Key key)
    {
        // The key is held for two frames so that the game sees it pressed, and three more let its
        // effect show.
        Hands.Press(key);
        Frames(2);
        Hands.Release(key);
        Frames(3);
    }

    /// <summary>
    /// What each tutorial must leave behind, however it ended. A test that holds a movement lock of
    /// its own says so with movementLocked.
    /// </summary>
    private void LetGo(bool movementLocked = false)
    {
        Assert.Equal([TutorialEvent.STARTED, TutorialEvent.FINISHED], _heard);
        Assert.False(Tutorial.TutorialActive);
        Assert.Equal((movementLocked, false), (Player.IsMovementLocked, Player.IsRotationLocked));
        Assert.True(HuntsAgain && House.GetObjectByName("marker")!.Active);
        Assert.True(Get<RightMenuManager>().ButtonsEnabled && Get<ObjectAdviceInfoService>().Enabled);
        Assert.Equal(1, Mixer.MasterVolume);
    }
}
