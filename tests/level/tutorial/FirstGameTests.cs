/*
 * Plays the tutorial in a running game, frame by frame, and checks the current step, the monster
 * and the panels on the way. A test starts with Begin, which opens a GameRun if there is none yet
 * and starts a first session. Reach then runs frames until a named step is current, and
 * BecameAGame checks what must hold once the tutorial is inactive. The services are resolved
 * through AppContext at each use, so they belong after Open or Begin. Durations are measured with
 * Clock.Time, short settling pauses in frames.
 */
namespace Noxel.Tests.Level.Tutorial;

/// <summary>A player's first game, with its tutorial, in the real house. However he plays it, it becomes a game like any other.</summary>
public sealed class FirstGameTests : IDisposable
{
    /// <summary>
    /// The order counts: the first test compares it with the steps it has seen, and another leaves
    /// the game once in nearly each of them. A new step of the tutorial must be entered here at its
    /// place, or the comparison fails, unless the step is also listed as brief there.
    /// </summary>
    private static readonly string[] _steps =
        ["start", "intro", "wake", "look", "torch", "room", "sight", "come", "crouch", "listen", "visit", "stare", "down", "leave", "danger", "out", "steps", "end", "tasks"];

    /// <summary>
    /// Null until Open has run. Begin relies on this to open the run just once, so a test may begin
    /// several games in the same run, and Dispose copes with a test that failed before that.
    /// </summary>
    private GameRun _run = null!;
    private HousePlayer _player = null!;

    /// <summary>
    /// Resolved at each access, so a test that starts one session after another doesn't go on with
    /// a world it got earlier.
    /// </summary>
    private static NoxelWorld House => Get<NoxelWorld>();
    private static PlayerController Player => House.Player!;
    private static TutorialService Tutorial => Get<TutorialService>();
    /// <summary>
    /// Can be null, which is why the first test matches it against a pattern before it records a
    /// step.
    /// </summary>
    private static string? Step => Tutorial.StepId;

    public void Dispose() => _run?.Dispose();

    [Fact]
    public void However_late_the_player_opens_the_door_the_monster_comes_then_and_hunts_afterwards()
    {
        Begin();
        List<string> seen = [];
        // Times on the game's clock: when the step "look" was first seen, and when "sight" was.
        var (free, crosses) = (0f, 0f);
        while (Tutorial.TutorialActive)
        {
            // Each step gets in here once, in the first frame in which the loop sees it, so the
            // checks below apply to the beginning of a step.
            if (Step is { } step && !seen.Contains(step))
            {
                seen.Add(step);
                if (step == "sight") crosses = Clock.Time;
                // The text that somebody crosses the hall must be gone when the monster stands there.
                if (step == "come") Assert.InRange(Clock.Time - crosses, 4, 9);
                if (step == "look") free = Clock.Time;
                if (step == "crouch") Assert.InRange(Distance("TutorialWayHall"), 0, 1.5f);
                // A player who stays in his room can't see any place in the hall, so the monster goes to the first one.
                if (step == "visit") Assert.InRange(Distance("TutorialWayHall"), 0, 1.5f);
                // The monster's normal brain is still off when this step begins; BecameAGame
                // expects it to be on after the end.
                if (step == "danger") Assert.False(Hunts());
                // Each new step is interrupted once. This takes at least 62 frames, so a short
                // step can begin and end in here without being recorded.
                Minimise();
            }
            // The step is read again, since it may have changed while the window was minimised.
            // Only after 300 seconds in "look" does the door open, and until then nothing else in
            // this loop moves the tutorial on.
            if (Step == "look" && Clock.Time > free + 300) OpenDoor();
            _run.Frames(1);
        }
        // Some steps are over while the window is minimised.
        string[] brief = ["torch", "room", "visit", "stare", "down", "out"];
        // Except keeps the order of what is left, so this checks order and completeness at once.
        // The brief steps are taken out on both sides and may be seen or missed.
        Assert.Equal(_steps.Except(brief), seen.Except(brief));
        Assert.True(Clock.Time > free + 300);
        BecameAGame();
        // The monster does go back to the cellar, and lets the player find his way.
        _run.WaitFor(() => House.Monster.Transform.Position.Y < -2.5f);
    }

    [Fact]
    public void A_player_who_knows_the_keys_is_through_the_tutorial_in_a_minute()
    {
        Begin();
        Reach("intro");
        _run.WaitFor(() => Scenes.Find("SkipCutsceneButton") is { ActiveInScene: true });
        Assert.Equal(1, Mixer.MasterVolume);
        _run.Click("SkipCutsceneButton");
        Reach("wake");
        _run.WaitFor(() => Scenes.FindFirst<IterationPanel>() != null);
        _player.Strike(Key.E);
        _run.Frames(10);
        Assert.Equal("look", Step);
        // The time starts when the player has his hands free, so the limits of 5 and 60 seconds
        // leave out the opening scene and the waking up.
        _run.WaitFor(() => !Player.IsMovementLocked && Get<LeftMenuManager>().LeftPanelEnabled);
        var awake = Clock.Time;
        _player.LookAt(House.GetObjectByName("pfTutorialDoor")!);
        _player.Strike(Key.E);
        Reach("sight");
        Assert.InRange(Clock.Time - awake, 0, 5);
        _player.Strike(Key.LeftShift);
        Reach("leave");
        _run.WaitFor(() => !Tutorial.TutorialActive);
        Assert.InRange(Clock.Time - awake, 0, 60);
        BecameAGame();
    }

    /// <summary>The tutorial must not get stuck on what the player has done early.</summary>
    [Fact]
    public void A_player_who_does_everything_before_he_is_told_can_still_do_it_afterwards()
    {
        Begin();
        Reach("wake");
        _player.Strike(Key.LeftShift);
        _player.Strike(Key.E);
        _player.Strike(Key.Q);
        Reach("look");
        _run.WaitFor(() => !Player.IsMovementLocked && Get<LeftMenuManager>().LeftPanelEnabled);
        // The crouch key struck during "wake" must have had no effect. If it had, the strike
        // further down would make him stand up instead of crouch.
        Assert.Equal(PlayerMode.STAND, Get<PlayerService>().Mode);
        _run.Hands.Press(Key.Tab);
        _run.Frames(3);
        _run.Click("pfSuggestButton");
        _run.Hands.Release(Key.Tab);
        Assert.True(Scenes.Find("SuggestWorldArrow") is { ActiveInScene: true });
        _player.LookAt(House.GetObjectByName("HideWardrobe")!);
        _player.Strike(Key.E);
        _run.WaitFor(() => Player.HiddenInSafePlace);
        _run.Frames(100);
        _player.Strike(Key.E);
        // He is out of the wardrobe before his movement is free again, so both are awaited before
        // the next key is struck.
        _run.WaitFor(() => !Player.HiddenInSafePlace && !Player.IsMovementLocked);
        _player.Strike(Key.LeftShift);
        Assert.Equal(PlayerMode.SIT, Get<PlayerService>().Mode);

        Reach("danger");
        // It is still the first day, so nothing he did early has cost him a life.
        Assert.Equal(1, Get<SessionService>().GameSession.DayCount);
        _run.WaitFor(() => !Tutorial.TutorialActive);
        BecameAGame();
    }

    /// <summary>The monster hears the player from the first minute on, but gives him a moment to run.</summary>
    [Theory]
    [InlineData("walks behind it", true)]
    [InlineData("creeps behind it", false)]
    [InlineData("stands before it", true)]
    [InlineData("drops something", true)]
    public void A_player_who_comes_near_the_tutorials_monster_is_hunted_unless_he_creeps(string what, bool hunted)
    {
        Begin();
        Reach("sight");
        var monster = House.Monster;
        _run.WaitFor(() => monster.Transform.Position.Z > -8);
        // Zero stands for "not yet". The listener writes each time only while it is zero, so later
        // changes of state don't move the first moment.
        var (noticed, hunts) = (0f, 0f);
        House.AddListener<MonsterStateEvent>(MonsterStateEvent.CHANGED, evt =>
        {
            // Any state besides idling and patrolling counts as noticing, also one that comes
            // before the chase.
            if (noticed == 0 && evt.MonsterState is not (MonsterState.IDLE or MonsterState.PATROLLING)) noticed = Clock.Time;
            if (hunts == 0 && evt.MonsterState is MonsterState.CHASING_PLAYER or MonsterState.ATTACKING) hunts = Clock.Time;
        });
        if (what == "creeps behind it") _player.Strike(Key.LeftShift);
        // Metres along the monster's forward direction. If it stood at z = -7 and looked towards
        // +z, the player would be put at -4.5 before it, or at -9 behind it. The dropped thing
        // sounds at the place behind it too.
        var away = what == "stands before it" ? 2.5f : -2;
        var place = monster.Transform.Position + monster.Transform.Forward * away;
        _player.Face(place, monster.MonsterHead.Transform.Position);
        // Walking and creeping differ only in the crouch key struck above; both go towards the
        // monster for the same 40 frames.
        if (what.EndsWith("behind it", StringComparison.Ordinal)) _run.Hands.Press(Key.W);
        if (what == "drops something") Player.Dispatch(new NoizeEvent(NoizeEvent.SOUNDED, 1, place));
        _run.Frames(40);
        _run.Hands.Release(Key.W);
        // The monster has just these 40 frames to notice him. For the creeping player the time
        // must still be zero.
        Assert.Equal(hunted, noticed > 0);
        if (!hunted) return;
        _run.WaitFor(() => hunts > 0);
        // From noticing to chasing it takes at least 1.4 seconds, which is the player's moment to
        // run. Right before the monster he may get none.
        Assert.InRange(hunts - noticed, what == "stands before it" ? 0 : 1.4f, 10);
        // The monster doesn't stay in the hall afterwards.
        Assert.InRange(monster.Home!.Value.Y, -4, -2);
        // A hunted player isn't shown the goal of the game.
        Assert.False(Get<TutorialUIManager>().TutorialContainerActive);
    }

    [Fact]
    public void A_text_that_can_wait_goes_when_the_monster_comes_into_view_and_comes_back_afterwards()
    {
        Begin();
        Reach("end");
        _run.WaitFor(() => IsRead);
        var (monster, home) = (House.Monster, House.Monster.Transform.Position);
        // Without its brain the monster stays where Put places it, so only the test decides
        // whether it is in view.
        monster.Object.Get<MonsterGameBrain>()!.Active = false;
        // The player stands at z = -6 and looks towards -12. The monster is then put at -11, five
        // metres ahead of him.
        _player.Face(new Vector3(-10.7f, 3.3f, -6), new Vector3(-10.7f, 4.6f, -12));
        Put(new Vector3(-10.7f, 3.3f, -11));
        _run.Frames(3);
        // The text is hidden but its step isn't over, otherwise the text could not come back.
        Assert.Equal((false, "end"), (IsRead, Step));
        Put(home);
        _run.WaitFor(() => IsRead);
        Assert.Equal("end", Step);

        void Put(Vector3 place) => monster.Spawn(new Core.Model.Position(place.X, place.Y, place.Z));
    }

    [Fact]
    public void The_text_that_the_player_can_watch_the_monster_from_here_is_shown_only_there()
    {
        Begin();
        Reach("sight");
        // He looks at the same point from both places, so the second check differs mainly in where
        // he stands, five metres to the side.
        var wall = new Vector3(0, 4.6f, -5);
        _player.Face(new Vector3(-10.7f, 3.3f, -5.5f), wall);
        Reach("listen");
        _run.WaitFor(() => IsSaid);
        _run.Frames(50);
        // The text is still there after 50 frames, so its disappearance below is due to the move
        // and not to the time that has passed.
        Assert.True(IsSaid);
        _player.Face(new Vector3(-5.7f, 3.3f, -4.5f), wall);
        _run.Frames(50);
        Assert.Equal((false, "listen"), (IsSaid, Step));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_key_to_crouch_is_shown_until_the_player_has_crouched_and_no_longer(bool before)
    {
        Begin();
        Reach("look");
        _run.WaitFor(() => !Player.IsMovementLocked && Get<LeftMenuManager>().LeftPanelEnabled);
        if (before) _player.Strike(Key.LeftShift);
        Reach("sight");
        if (!before)
        {
            _run.WaitFor(() => IsShown("pfSight"));
            _player.Strike(Key.LeftShift);
            // Gives the card time to go away after the key, before the loop below forbids it in
            // each frame.
            _run.Frames(25);
        }
        while (Step != "end")
        {
            // The step is passed as the message, so a failure tells where the card was shown.
            Assert.False(IsShown("pfSight") || IsShown("pfCrouch") || IsShown("pfSteps"), Step);
            _run.Frames(1);
        }
        Reach("tasks");
        _run.WaitFor(() => IsShown("pfTasks"));
        _run.Hands.Press(Key.Tab);
        _run.Frames(30);
        Assert.False(IsShown("pfTasks"));
        _run.Hands.Release(Key.Tab);
    }

    /// <summary>A player who is still learning to walk must not fall into the hall.</summary>
    [Fact]
    public void The_boards_of_the_landing_hold_for_the_first_day_also_in_a_saved_game()
    {
        Begin();
        Reach("end");
        Assert.Equal((true, false), (IsOn("GapBoards"), IsOn("LedgeTop")));
        // He starts at z = -5.2 and walks straight towards 0 for 100 frames. Below he must not
        // have got past -4, where the boards stop him.
        _player.Face(new Vector3(-10.7f, 3.3f, -5.2f), new Vector3(-10.7f, 4.6f, 0));
        _run.Hands.Press(Key.W);
        _run.Frames(100);
        _run.Hands.Release(Key.W);
        Assert.InRange(Player.Transform.Position.Z, -5.2f, -4);
        var saved = Get<NoxelSnapshotService>().CreateSnapshot().GameSessionSnapshot;
        // The rebuilt session stands apart from the running game. Writing off a life in it shows
        // that the railing's state comes from the saved days, and the real death follows below.
        var again = Get<SessionBuilder>().BuildSnapshotSession(saved);
        Assert.True(again.RailingHolds);
        again.WriteOffLife();
        Assert.False(again.RailingHolds);

        var mornings = 0;
        Get<IterationService>().AddListener<IterationEvent>(IterationEvent.START_COMPLETED, _ => mornings++);
        Get<PlayerService>().CriticalHit(lockPlayer: true);
        _run.WaitFor(() => mornings > 0);
        // The boards and the broken ledge change places overnight: exactly one of them is on.
        Assert.Equal((false, true), (IsOn("GapBoards"), IsOn("LedgeTop")));
    }

    [Fact]
    public void A_player_who_hides_before_he_has_seen_the_monster_sees_it_from_there()
    {
        Begin();
        Reach("sight");
        var place = House.GetObjectByName("HideWardrobe")!.Get<SafePlaceController>()!;
        Player.SetPosition(place.ExitPosition!);
        _run.Frames(5);
        Get<SafePlaceWorldService>().Enter(place);
        // The sound of the claws has a source of its own, so the monster's other sounds aren't
        // counted.
        var nails = House.Monster.Object.RequireComponent<MonsterVoice>().Claws.RequireComponent<SoundSource>();
        // Both count frames, not seconds.
        var (seen, heard) = (0, 0);
        while (Step != "danger")
        {
            _run.Frames(1);
            if (nails.Playing) heard++;
            // The point is 1.3 above the monster's position, so the ray goes to its body and not
            // to its feet.
            if (IsInSlit(House.Monster.Transform.Position + new Vector3(0, 1.3f, 0))) seen++;
        }
        Assert.InRange(seen, 150, 1000);
        // The player hears the monster's nails here, so that he knows the sound when it warns him later.
        Assert.InRange(heard, 100, 150);
        // The monster has gone before it begins to hunt.
        Assert.True(Player.HiddenInSafePlace);
        Assert.InRange(House.Monster.Transform.Position.Y, -4, 1);
        // Keys that do nothing in a hiding place are explained when the player has come out.
        _run.Frames(500);
        Assert.Equal("out", Step);
        Get<SafePlaceWorldService>().Exit();
        Reach("steps");
    }

    /// <summary>The next morning is like every other, and the tutorial then shows what is left to say. The fifth day is the last.</summary>
    [Theory]
    [InlineData("wake", "sight", "leave", "end")]
    [InlineData("look", "sight", "crouch", "end")]
    public void A_player_who_dies_in_the_tutorial_wakes_up_again(params string[] steps)
    {
        Begin();
        var mornings = 0;
        Get<IterationService>().AddListener<IterationEvent>(IterationEvent.START_COMPLETED, _ => mornings++);
        // Four deaths, one in each named step. The day is 1 before the first of them, so it is 2,
        // 3, 4 and 5 afterwards, and the last death leaves the player on his last day.
        for (var death = 1; death <= steps.Length; death++)
        {
            Reach(steps[death - 1]);
            // The first morning of the game may be completed while Reach waits. Without the reset
            // it would pass for the morning after this death.
            mornings = 0;
            Get<PlayerService>().CriticalHit(lockPlayer: true);
            _run.WaitFor(() => mornings > 0);
            Assert.Equal(1 + death, Get<SessionService>().GameSession.DayCount);
            Assert.Equal((false, false), (Player.IsMovementLocked, Player.IsRotationLocked));
        }
        // The player now reads what he could not read while he died.
        Assert.Equal("end", Step);
        _run.WaitFor(() => !Tutorial.TutorialActive);
        BecameAGame();
    }

    [Fact]
    public void A_player_who_leaves_in_the_middle_finds_the_next_game_untouched()
    {
        // Sixteen first games follow each other in one run, so whatever one of them leaves behind
        // in sound, locks or services meets the next.
        foreach (var step in _steps.Except(["torch", "room", "danger"]))
        {
            Begin();
            Reach(step);
            Get<SessionService>().CloseSession();
            Get<NavigationService>().LoadMenuScreen(showAd: false, showAdvice: false).Done();
            _run.WaitFor(() => Scenes.FindFirst<MainMenuPanel>() != null);
            Assert.Equal(1, Mixer.MasterVolume);
            // A tutorial left halfway doesn't use up the first game, so the dialog below must
            // still offer the tutorial switched on.
            Assert.True(Get<TechSettingsService>().CurrentTechSettings.IsFirstGame);
        }
        Get<DialogManager>().Show<StartGameDialog>();
        _run.WaitForDialog<StartGameDialog>();
        Assert.True(Get<DialogManager>().GetDialog<StartGameDialog>()!.Object.RequireChildRecursive("pfItemSettingToggle").Get<ToggleButton>()!.IsOn);
        var begun = false;
        Get<IterationService>().AddListener<IterationEvent>(IterationEvent.START_COMPLETED, _ => begun = true);
        // An ordinary session, not the one from BuildFirstSession, so BecameAGame has to hold
        // without any tutorial before it.
        Get<SessionService>().CreateSession(Get<SessionBuilder>().Build(new GameSettings { LevelDifficulty = LevelDifficulty.EASY }));
        _run.WaitFor(() => begun);
        BecameAGame();
        Assert.False(Get<TechSettingsService>().CurrentTechSettings.IsFirstGame);
    }

    /// <summary>A game that is left while the monster visits resumes with its coming.</summary>
    [Fact]
    public void A_player_who_leaves_through_the_menu_goes_on_with_the_lesson_he_was_in()
    {
        Begin();
        // Pairs of the step he leaves in and the step he comes back to. The same game goes on
        // through all four: after "listen" it resumes at "sight", and Reach plays the visit again
        // on its way to "end".
        foreach (var (left, resumed) in new[] { ("look", "look"), ("sight", "sight"), ("listen", "sight"), ("end", "end") })
        {
            Reach(left);
            // He leaves only when the game can be saved, since what is checked below comes from
            // the save.
            _run.WaitFor(() => Get<SnapshotAutosaveProducer>().CanSaveGame);
            Get<PauseService>().PauseGame();
            _run.WaitForDialog<PlayerSettingsGameDialog>();
            _run.Click("pfExitButton");
            _run.WaitForDialog<ConfirmDialog>();
            _run.Click("YesButton");
            _run.WaitFor(() => Scenes.FindFirst<MainMenuPanel>() != null);
            _run.Frames(100);
            var awake = false;
            Get<IterationService>().AddListener<IterationEvent>(IterationEvent.START_COMPLETED, _ => awake = true);
            _run.Click("StartButtonContinue");
            _run.WaitFor(() => awake);
            // The day stays 1, as leaving costs no life. The deed of opening the door must be in
            // the save, except where he left before he had opened it.
            Assert.Equal((resumed, 1, resumed != "look"), (Step, Get<SessionService>().GameSession.DayCount, Get<TutorialDeeds>().Has(TutorialDeed.OPENED_DOOR)));
            // In "look" all three are false. In "sight" only the tutorial's ways are on, and in
            // "end" the monster hunts and has its rounds while the ways are off.
            Assert.Equal((resumed == "end", resumed == "end", resumed == "sight"), (Hunts(), IsOn("pfRounds"), IsOn("TutorialWays")));
        }
        _run.WaitFor(() => !Tutorial.TutorialActive);
        BecameAGame();
    }

    [Fact]
    public void Without_its_opening_scene_the_first_game_begins_all_the_same()
    {
        // The template is passed with null for its text. This must come before Begin, which would
        // otherwise open a run with all files intact.
        Open(("Embeded/UI/Tutorial/pfTutorialCutSceneCamera.template.xml", null));
        Begin();
        Reach("look");
        Assert.Equal((false, false), (Player.IsMovementLocked, Player.IsRotationLocked));
        Assert.True(Get<LeftMenuManager>().LeftPanelEnabled && Get<RightMenuManager>().ButtonsEnabled);
        Assert.Equal(1, Mixer.MasterVolume);
    }

    /// <summary>Any game can begin with the tutorial.</summary>
    [Theory]
    [InlineData(LevelDifficulty.PRACTICE)]
    [InlineData(LevelDifficulty.EXTREME)]
    public void A_player_who_wants_the_tutorial_again_gets_it(LevelDifficulty level)
    {
        Open();
        // In a first game the dialog's toggle is already on. The count is raised before the dialog
        // is shown, so that the one click below switches the tutorial on and not off.
        Get<TechSettingsService>().IncreasePlayCount();
        var dialogs = Get<DialogManager>();
        dialogs.Show<StartGameDialog>();
        _run.WaitForDialog<StartGameDialog>();
        _run.Click(level.ToString());
        _run.Click("pfItemSettingToggle");
        _run.Click(dialogs.GetDialog<StartGameDialog>()!.Object.RequireChildRecursive("StartButtonOptions"));
        _run.WaitFor(() => Scenes.FindFirst<NoxelWorld>() != null && Tutorial.TutorialActive);
        Reach("end");
        _run.WaitFor(() => !Tutorial.TutorialActive);
        BecameAGame();
        // In a practice game, the player meets the monster only in the tutorial.
        Assert.Equal(level != LevelDifficulty.PRACTICE, Get<MonsterService>().MonsterEnabled);
    }

    private static T Get<T>() => AppContext.Resolve<T>();

    /// <summary>
    /// A straight line with the height included, so a monster on another floor isn't near a place
    /// that lies right above or below it.
    /// </summary>
    private static float Distance(string place) => System.Numerics.Vector3.Distance(House.Monster.Transform.Position, House.GetObjectByName(place)!.Transform.Position);

    /// <summary>
    /// Whether the player could see the point from where he hides: it lies in front of the camera
    /// and the ray towards it meets the monster, not something in between.
    /// </summary>
    private static bool IsInSlit(Vector3 point)
    {
        var (eye, hits) = (Player.MainCamera.Transform, new RayHit[1]);
        var way = eye.ToLocal(point);
        // The view is 45 degrees to each side. A point at x = 1, z = 4 before the camera is
        // inside, one at x = 5, z = 4 is not.
        return way.Z is > 0.5f and < 6 && MathF.Abs(way.X) < way.Z && Physics.Ray(eye.Position, point - eye.Position, 6, hits) > 0 && hits[0].Object.InParents<MonsterController>() != null;
    }

    /// <summary>
    /// Finds things that are switched off too. A name that the house doesn't have throws, so a
    /// misspelt one can't pass for "off".
    /// </summary>
    private static bool IsOn(string place) => House.Object.GetChildByPattern(place, includeNotActive: true)!.Active;

    /// <summary>
    /// The container can be active while its canvas is off, so both are needed for a text the
    /// player can read.
    /// </summary>
    private static bool IsRead => Get<TutorialUIManager>() is { TutorialContainerActive: true, TutorialContainer: { } lines } && lines.Get<Canvas>()!.Enabled;

    private static bool IsSaid => Scenes.Find("TutorialUiMessagePanel") != null;

    private static bool IsShown(string card) =>
        Get<TutorialUIManager>().TutorialContainer?.AllInChildren<Animator>().Exists(line => line.Name.EndsWith(card, StringComparison.Ordinal)) == true;

    /// <summary>
    /// Tells that the monster's normal brain is on, not that it is chasing anybody at the moment.
    /// </summary>
    private static bool Hunts() => House.Monster.Object.Get<MonsterGameBrain>()!.Active;

    private void Open((string File, string? Text)? broken = null)
    {
        _run = new GameRun(broken: broken);
        _player = new HousePlayer(_run);
        _run.WaitForMenu();
    }

    private void Begin()
    {
        if (_run == null) Open();
        Get<SessionService>().CreateSession(Get<SessionBuilder>().BuildFirstSession());
        _run!.WaitFor(() => Scenes.FindFirst<NoxelWorld>() != null && Tutorial.TutorialActive);
    }

    /// <summary>
    /// Opens the door directly, wherever the player stands and whatever he looks at.
    /// </summary>
    private static void OpenDoor() => House.GetObjectByName("pfTutorialDoor")!.Get<DoorController>()!.Open(null);

    /// <summary>Waits for a step of the tutorial. On the way it opens the bedroom door, for which later steps wait.</summary>
    private void Reach(string step)
    {
        for (var frame = 0; Step != step; frame++)
        {
            // A step that is already over never comes again, so the wait ends when the tutorial
            // does, or after 10000 frames. The log shows what happened until then.
            Assert.True(Tutorial.TutorialActive && frame < 10000, $"{step} never came after {Step}\n{_run.Log}");
            if (Step is "look" or "room") OpenDoor();
            _run.Frames(1);
        }
        // Lets what the step has begun take effect. A step shorter than ten frames may be over
        // when this returns.
        _run.Frames(10);
    }

    /// <summary>Minimises the window and restores it.</summary>
    private void Minimise()
    {
        _run.Minimised = true;
        _run.Frames(2);
        _run.Minimised = false;
        _run.Frames(60);
        // The dialog of the paused game may have opened meanwhile. It is closed with its own
        // button, so that the game goes on.
        if (!Get<DialogManager>().HasDialog<PlayerSettingsGameDialog>()) return;
        _run.WaitForDialog<PlayerSettingsGameDialog>();
        _run.Click("pfResumeButton");
        _run.WaitFor(() => !Get<DialogManager>().HasAnyDialog());
    }

    private void BecameAGame()
    {
        _run.Frames(50);
        Assert.False(Tutorial.TutorialActive);
        Assert.Equal((false, false, false, true), (Player.IsMovementLocked, Player.IsRotationLocked, Player.AnimationPlaying, Player.SelectionEnabled));
        Assert.True(Get<LeftMenuManager>().LeftPanelEnabled && Get<RightMenuManager>().ButtonsEnabled && Get<ObjectAdviceInfoService>().Enabled);
        Assert.Equal((1, 1), (Mixer.MasterVolume, Clock.TimeScale));
        Assert.True(Hunts());
        var session = Get<SessionService>().GameSession;
        // The ledge is still off on the first day of a game with a tutorial. From the second day
        // on, or in a game without one, it must be on.
        Assert.Equal((true, session.DayCount > 1 || !session.NeedTutorial, false), (IsOn("pfRounds"), IsOn("LedgeTop"), IsOn("TutorialWays")));
        // A tutorial that broke off can pass all the checks above, since it gives everything back
        // as well. Only the log tells the difference.
        Assert.True(!_run.Log.Contains("The tutorial ends early"), _run.Log);
    }
}
