/*
 * Plays events in a furnished room and compares the names of the sound clips that start with the
 * expected ones. The room gets one object for each row of _things, besides the ladder, storm,
 * lock, hiding place and clock of the other tests. Ear takes the place of the sound backend and
 * records clips, and After clears that record, runs an action, lets time pass and returns the
 * names as one string. An empty string therefore means silence, and the order of the names is the
 * order in which the clips started.
 */
namespace Noxel.Tests.Level.World.Effects;

/// <summary>Checks which sounds are heard when something happens.</summary>
public sealed class HeardTests : RoomFixture
{
    // A thing, its new state, the sounds of the change, and the sounds that are heard if a saved game is loaded in this state.
    private static readonly (string Template, ObjectState State, string Heard, string GoesOn)[] _things =
    [
        ("Barrier/pfBarrier", ObjectState.OPEN, "Chain", ""),
        ("Board/pfBoard", ObjectState.BROKEN, "WoodBreak", ""),
        ("Buttons/pfButtonsPile", ObjectState.DONE, "ButtonsTake", ""),
        ("Candle/pfCandle", ObjectState.ON_FIRE, "MatchLight", ""),
        ("Chain/pfChain", ObjectState.BROKEN, "Chain", ""),
        ("Coffin/pfCoffin", ObjectState.CLOSE, "DoorSlam", ""),
        ("Door/pfDoor", ObjectState.OPEN_OUT, "DoorOpen", ""),
        ("Fireplace/pfFireplace", ObjectState.CONNECTED, "Gas", ""),
        ("Fireplace/pfFireplace", ObjectState.FIRE, "MatchLight FireLoop", "FireLoop"),
        ("Fridge/pfFridge", ObjectState.OPEN, "LockerOpen", ""),
        ("FuseBox/pfFuseBox", ObjectState.FIXED, "Spark", ""),
        ("Latch/pfLatch", ObjectState.OPEN, "Lever", ""),
        ("Lattice/pfLattice", ObjectState.BROKEN, "Saw ToolDropHeavy", ""),
        ("Lever/pfLever", ObjectState.ON, "Lever", ""),
        ("Lock/pfPadlock", ObjectState.UNLOCK, "Padlock", ""),
        ("Locker/pfDrawers", ObjectState.OPEN, "LockerOpen", ""),
        ("MetalGrid/pfVent", ObjectState.OPEN, "ToolDropHeavy", ""),
        ("Mirror/pfMirror", ObjectState.BROKEN, "GlassBreak", ""),
        ("MovingBoard/pfMovingBoard", ObjectState.MOVED, "FloorCreak2", ""),
        ("Pedestal/pfPedestal", ObjectState.TOOL_APPLIED, "FloorCreak1", ""),
        ("Pump/pfPump", ObjectState.ON, "PumpLoop", "PumpLoop"),
        ("Rune/pfRuneTeddy", ObjectState.TOOL_APPLIED, "Spark", ""),
        ("Shelf/pfShelf", ObjectState.DROPPED, "ToolDropHeavy", ""),
        ("Switch/pfSwitch", ObjectState.ON, "SwitchClick", ""),
        ("Valve/pfTube", ObjectState.ON, "Pipe", ""),
        ("Valve/pfTube", ObjectState.OFF, "Valve", ""),
        ("Water/pfWater", ObjectState.OFF, "WaterDrain", ""),
        ("Workbench/pfWorkbench", ObjectState.CRAFTING, "CraftDone", ""),
    ];

    /// <summary>
    /// The row's index is part of the name, so the two fireplaces and the two tubes are separate
    /// objects. Row 7 becomes pfThing7 at x = 7 % 5 - 2 = 0, and rows five apart share a place.
    /// </summary>
    public HeardTests() : base($"""
        {string.Concat(_things.Select((thing, i) => $"""<use template="World/{thing.Template}" name="pfThing{i}"><Transform position="{i % 5 - 2} 0 4"/></use>"""))}
        <use template="World/Stairs/pfLadder" name="pfLadder"><Transform position="-4 0 0"/></use>
        <use template="World/Storm/pfStorm" name="pfStorm"><Transform position="3 2 0"/></use>
        <use template="World/FlashLight/pfFlashLight" name="pfFlashLight"><Transform position="0 1.7 1"/></use>
        <use template="World/AmmoBox/pfAmmoBox" name="pfAmmoBox"><Transform position="-3 0 -3"/></use>
        <use template="World/Lock/pfPadlock" name="pfRefusedLock"><Transform position="0 1.6 -1"/></use>
        <object name="pfHide" layer="12">
          <SafePlaceModel objectType="CUPBOARD" interactDistance="2" playerPositionEnter="pfHide/Enter" playerPositionExit="pfHide/Exit" monsterInteractPosition="pfHide/Exit"/>
          <object name="Enter"><Transform position="5 0 0"/></object>
          <object name="Exit"><Transform position="4 0 0"/></object>
        </object>
        <object name="HallClock"><Transform position="0 3 -12"/><DayClock/><SoundSource in3D="true" range="30"/></object>
        """) => Get<AudioService>().UnMute();

    /// <summary>
    /// An initializer runs before the base constructor, so the Ear already exists while the fixture
    /// sets up the room.
    /// </summary>
    protected override ISoundBackend Sound { get; } = new Ear();

    private List<string> Clips => ((Ear)Sound).Clips;

    [Fact]
    public void Things_sound_when_they_change_but_not_again_when_a_saved_game_is_loaded()
    {
        Seconds(1);
        // Mismatches are collected, so that one run names every row that fails and not just the
        // first.
        List<string> wrong = [];
        foreach (var (row, i) in _things.Select((row, i) => (row, i)))
        {
            var thing = Thing<StateObjectController>($"pfThing{i}");
            var changed = After(3.5f, () => thing.ChangeAnimation(row.State, defaultSpeed: true));
            // Ear notes only the start of a clip. A loop still running from the change has to end
            // here, so that FireLoop or PumpLoop must start anew to be counted as resumed.
            thing.Object.RequireComponent<SoundSource>().Halt();
            // Forcing the state plays the part of loading a saved game: loops go on, while sounds
            // that belong to the change itself stay silent.
            var resumed = After(1, () => thing.ForceState(row.State));
            // All objects share one list of clips, so a loop left on here could reach into the
            // following rows.
            thing.ForceState(thing.DefaultState);
            if ((changed, resumed) != (row.Heard, row.GoesOn)) wrong.Add($"{row.Template} {row.State}: {changed} | {resumed}");
        }
        Assert.Empty(wrong);
    }

    [Fact]
    public void The_player_hears_what_happens_to_him()
    {
        var (player, light, stairs) = (Get<PlayerService>(), Get<FlashlightService>(), Get<StairsService>());
        // The controller appears only some time after the start, and the code below uses it
        // without a null check.
        Assert.True(Host.RunUntil(() => light.FlashlightTakeController != null, 2));
        // One click is for switching on, the other for switching off.
        Assert.Equal("SwitchClick SwitchClick", After(1, () =>
        {
            light.Activate(light.FlashlightTakeController!.FlashlightModel);
            light.SwitchOff();
        }));
        Assert.Equal("Hurt", After(1, () => player.Hit(Vector3.Zero)));
        // Each step on the ladder starts one clip. The ends of the names may differ, so just their
        // beginning and the count of four are compared.
        var rungs = After(3, () => stairs.InteractStairs(Thing<StairsController>("pfLadder").Object.Name)).Split(' ');
        Assert.Equal((4, true), (rungs.Length, rungs.All(step => step.StartsWith("FootstepPlank", StringComparison.Ordinal))));
    }

    [Fact]
    public void Being_pulled_out_of_a_hiding_place_sounds_different_from_leaving_it()
    {
        var (hide, monster) = (Thing<SafePlaceController>("pfHide"), Spawn<MonsterController>("monster", new Vector3(2, 0, 0)));
        // After returns the clips of the whole room, so the monster's own sounds would spoil the
        // comparison.
        monster.AudioEnabled = false;
        Player.SetPosition(new Position(4, 0, 0));
        Assert.Equal("HideEnter", After(1.5f, () => hide.Enter(Player)));
        Assert.Equal("HideExit", After(1.5f, hide.Exit));
        // This entry runs outside After. Its HideEnter is dropped when the next After clears the
        // list, and the wait lets the entry finish before the monster reaches in.
        hide.Enter(Player);
        Seconds(1.5f);
        Assert.Equal("DragOut", After(1.5f, () => hide.AiInteract(monster.Position)));
    }

    [Fact]
    public void A_lock_that_refuses_does_not_sound_as_if_it_opened()
    {
        // Turns the player towards negative z, where pfRefusedLock hangs. He holds no tool, so the
        // lock refuses.
        Player.SetRotation(0, 180, 0);
        Seconds(0.5f);
        Assert.Equal("RefusedIron", After(1, Get<AnswerService>().AnswerUse));
    }

    [Fact]
    public void The_toy_monkey_claps_once_when_nobody_looks()
    {
        Spawn("monkey", Player.MainCameraContainer.Transform.Position + new Vector3(1.7f, 0, 0));
        // The monkey sits on the positive x side, which is in view at 90 degrees and behind the
        // player at 270. It claps at the first turn away, and the second turn away stays silent.
        Assert.Equal(["", "ToyClap", "", ""], new[] { 90, 270, 90, 270 }.Select(yaw => After(3, () => Player.SetRotation(0, yaw, 0))));
    }

    [Theory]
    [InlineData(3, MonsterState.PATROLLING, true)]
    [InlineData(8, MonsterState.PATROLLING, false)]
    [InlineData(8, MonsterState.CHASING_PLAYER, true)]
    public void On_its_rounds_the_monster_is_heard_through_the_floor_only_from_close_by(float aside, MonsterState state, bool heard)
    {
        // The slab at a height of 3 separates the monster at 0 from the player at 4.
        var floor = new SceneObject("floor") { Layer = (int)WorldLayers.GEOMETRY };
        floor.Transform.Position = new Vector3(0, 3, 0);
        floor.Add<BoxCollider>().Size = new Vector3(30, 0.2f, 30);
        var monster = Spawn<MonsterController>("monster", new Vector3(2, 0, 0));
        House.Dispatch(new MonsterStateEvent(MonsterStateEvent.CHANGED, state));
        // For aside = 8 the player is at x = 2 - 8 = -6, eight metres to the side of the monster.
        // That is too far while it patrols, but not while it chases him.
        Player.SetPosition(new Position(2 - aside, 4, 0));
        // The step is triggered directly, so the test doesn't depend on the walking animation.
        // Contains allows other clips to sound along with it.
        Assert.Equal(heard, After(0.1f, monster.Object.InChildren<MonsterFeet>()!.OnStep).Contains("MonsterStepBelow"));
    }

    [Fact]
    public void A_stone_is_heard_when_it_is_shot_and_where_it_hits()
    {
        // The order matters: the slingshot must be in hand before it is used on the ammo box, and
        // that has to happen before the shot.
        Assert.Equal("ToolTake", After(1, () => Taken<WeaponController>("slingshot")));
        Assert.Equal("Rubber", After(1, () => Tools.Use(Thing<AmmoBoxController>("pfAmmoBox"))));
        Assert.Equal("Crossbow ToolDropLight", After(2, Get<WeaponService>().Shoot));
        // Two seconds after the shot neither the bullet nor the object of its impact may be left
        // in the scene.
        Assert.Null(Scenes.FindFirst<BulletController>());
        Assert.Null(Scenes.Find("Hit"));
    }

    [Fact]
    public void The_clock_strikes_the_day_each_morning_but_not_when_a_saved_game_is_loaded()
    {
        (Session.MaxPlayerLivesCount, Session.PlayerLivesCount) = (5, 2);
        Get<AudioService>().Mute();
        // With 2 of 5 lives left, 5 - 2 = 3 are gone, and the clock strikes three times.
        Assert.Equal("DayStrike DayStrike DayStrike", After(20, () => Get<PlayerService>().PlayStartAnimation().Done()));
        // Gives the snapshot animation the same muted start as the animation before.
        Get<AudioService>().Mute();
        Assert.Equal("", After(20, () => Get<PlayerService>().PlaySnapshotAnimation().Done()));
    }

    [Fact]
    public void The_house_is_heard_again_while_the_player_reads_how_he_died()
    {
        House.Dispatch(new MonsterStateEvent(MonsterStateEvent.CHANGED, MonsterState.PATROLLING));
        // The hit has to come before the start animation, which then belongs to the morning after
        // a death.
        House.Dispatch(new HitEvent(HitEvent.CRITICAL_HIT));
        Get<AudioService>().Mute();
        Get<PlayerService>().PlayStartAnimation().Done();
        // The volume is read after one second and after three: first still 0, then 1 while the
        // panel is open.
        Seconds(1);
        Assert.Equal(0, Mixer.MasterVolume);
        Seconds(2);
        Assert.Equal(1, Mixer.MasterVolume);
        Assert.True(Scenes.FindFirst<IterationPanel>() is { Object.ActiveInScene: true });
    }

    [Fact]
    public void Near_and_far_thunder_alternate_and_rain_is_heard_as_long_as_the_house_is_active()
    {
        var storm = Thing<StormController>("pfStorm");
        // The storm remembers which thunder came last, so the three calls must run in this order
        // on the same controller.
        Assert.Equal(["ThunderNear", "ThunderFar", "ThunderNear"], Enumerable.Range(0, 3).Select(_ => After(4, storm.TurnOnStorm)));
        var rain = storm.Object.RequireChildRecursive("Rain");
        Assert.True(rain.Get<SoundSource>()!.Playing);
        House.WorldEnabled = false;
        Assert.False(rain.Get<SoundSource>()!.Playing);
        House.WorldEnabled = true;
        Assert.True(rain.Get<SoundSource>()!.Playing);
        // Disabling the world stops the rain, whereas a pause is expected to mute its source.
        House.Pause();
        Assert.True(rain.Get<SoundSource>()!.Mute);
    }

    [Fact]
    public void Notices_quests_and_errors_have_their_own_sounds()
    {
        var notices = Get<NotificationService>();
        // The short timeout lets a notice go before the next one is shown, so that each After
        // hears one of them.
        Assert.Equal("UiNotice", After(3, () => notices.ShowAlertNotification(AlertNotification.Create("A storm").Timeout(1).Get())));
        Assert.Equal("UiNotice", After(3, () => notices.ShowQuestProgressNotification(QuestProgressNotification.Create(1, 2, "Out").Timeout(1).Get())));
        // The panel type decides on the sound: an alert with this controller gives QuestDone in
        // place of UiNotice.
        Assert.Equal("QuestDone", After(3, () =>
            notices.ShowAlertNotification(AlertNotification.Create("Out").Controller(typeof(QuestDoneNotificationPanel)).Timeout(1).Get())));
        Assert.Equal("UiError", After(1, () => Get<DialogService>().ShowSystemError("Nobody answers")));
    }

    /// <summary>
    /// Returns the clips started during the action and the given seconds after it, such as "Saw
    /// ToolDropHeavy". RainLoop is left out because the storm is part of the room in all tests
    /// here.
    /// </summary>
    private string After(float seconds, Action action)
    {
        Clips.Clear();
        action();
        Seconds(seconds);
        return string.Join(' ', Clips.Where(clip => clip != "RainLoop"));
    }

    /// <summary>Remembers the clips that were started loud enough to be heard.</summary>
    private sealed class Ear : ISoundBackend
    {
        public List<string> Clips { get; } = [];

        public int Start(AudioClip clip, Voice voice)
        {
            // The volume counts only at the start: a clip that begins at 0 and is turned up later
            // is not recorded. Of a path such as "Audio/Sound/BellSingle" the last part is kept.
            if (voice.Volume > 0) Clips.Add(clip.Name.Split('/')[^1]);
            // All voices may share one id, because Change and End ignore it.
            return 1;
        }

        public void Change(int id, Voice voice)
        {
        }

        public void End(int id)
        {
        }
    }
}
