/*
 * Plays the game up to some state, leaves it by the exit button, by closing the window or by a
 * sudden end, opens it again and checks what came back. Play, OpenAgain, Morning and
 * CloseWindowAndContinue come from SavedGameRun, and the tests steer the game through its services
 * and the buttons on the screen. Opening again builds a new world, so a test keeps ids, positions
 * and snapshots from before and fetches the controllers anew. TouchAll brings the house into a
 * state that differs widely from a fresh one, and SavedRecords then compares the snapshots from
 * before and after.
 */
namespace Noxel.Tests.Level.Snapshot;

/// <summary>Games in the real house that are left and resumed, with the real server.</summary>
public sealed class ResumeTests : SavedGameRun
{
    /// <summary>Members that hold passing time, and so may differ.</summary>
    private static readonly string[] _clocks = ["/sesDur", "/itrDur", "/exprStrtStnTm", "/exprdChngTm", "/exprdStrRngTm", "/expdStrLckTm"];

    /// <summary>
    /// Ids of things and of the tool that is used on each. The test takes and uses them in this
    /// order, one pair after the other.
    /// </summary>
    private static readonly (string Thing, string Tool)[] _put =
    [
        ("pfRuneTeddy", "pfTeddy"), ("pfRuneRabbit", "pfRabbit"), ("pfRuneMonkey", "pfMonkey"), ("pfPumpDevice", "pfBelt"), ("pfFuseBox", "pfFuse"),
        ("pfSeweragTube", "pfValve"), ("pfFireplace", "pfPipe"), ("pfPedestalCoffin", "pfDarkBook"), ("pfCoffin", "pfSkull"),
    ];

    [Fact]
    public void A_game_that_was_left_goes_on_the_next_day_and_can_be_won()
    {
        Play(LevelDifficulty.NORMAL);
        // The option is added to the running session and not by the level, so it can only come
        // back through the saved game.
        Get<SessionRepository>().Require().Options.Add(LevelOption.TRAP_KILLS);
        TouchAll();
        // Some things take time to change. A stun and a ringing bell are started again, or they would be over by then.
        Run.Frames(300);
        World.Monster.StunStartTime = Clock.Time;
        World.GetControllers<BellController>().ForEach(bell => bell.RingBell());
        Run.WaitFor(Get<LocationObjectCreateService>().CreateObjectByWorldType(WorldObjectType.MONSTER_TRAP, World.Monster.Position, World.InteractGameObjectsContainer));
        Get<PauseService>().PauseGame();
        Run.WaitForDialog<PlayerSettingsGameDialog>();
        // The game is paused here, so the times stay at known values. They are checked on their
        // own below, as passing time is left out of the comparison.
        Get<SessionTimeService>().Restore(1000, 100);
        // Started only to check below that leaving for the menu stops it.
        Get<SoundService>().PlaySound(Sounds.BREATH);
        // Both are taken after the last change and before the exit, since the world they describe
        // is gone afterwards.
        var (before, inside) = (Get<NoxelSnapshotService>().CreateSnapshot(), Senses);
        Run.Click("pfExitButton");
        Run.WaitForDialog<ConfirmDialog>();
        Run.Click("YesButton");
        Menu();
        Assert.False(Get<SoundService>().IsClipPlaying(Sounds.BREATH.SoundName));
        // The menu alone would not do: after a new start, the game has to come from what was
        // stored.
        OpenAgain();
        Assert.Equal("Day 1 · Normal", Scenes.Find("SavedGame")!.Get<UILabel>()!.StyledText);
        Run.Click("StartButtonContinue");
        Morning();
        Assert.Empty(SavedRecords.Differences(before, Get<NoxelSnapshotService>().CreateSnapshot(), _clocks));
        Assert.Equal(inside, Senses);
        Assert.Equal((1000, 100), (Get<SessionTimeService>().SessionDuration, Get<SessionTimeService>().IterationDuration));
        // One of the two traps that the monster may set on this level stands in the house.
        Assert.Equal(1, World.Monster.Object.Get<MonsterModel>()!.TrapsCount);

        // Sets the things straight to the states that the quest asks for, instead of playing its
        // steps. This brings on the cutscene and then the win.
        foreach (var step in Get<QuestManager>().FindQuestByType(QuestType.PUMP)!.Steps)
            World.GetStateObjectControllerById(step.TargetId)!.ObjectState = step.TargetState;
        Run.WaitFor(() => Scenes.FindFirst<CutsceneOverlay>() is { Object.Active: true });
        Run.Click("SkipCutsceneButton");
        Run.WaitForDialog<WinDialog>();
        Run.Click("ExitButton");
        Menu();
        Assert.Null(Scenes.Find("StartButtonContinue"));
        // Asks once more after a new start, so that the won game is known to be gone from the
        // store and not just from this menu.
        OpenAgain();
        Assert.False(Get<SnapshotNetService>().ExistsSnapshot());
    }

    [Fact]
    public void A_game_that_nobody_saved_saves_itself_also_in_the_middle_of_things()
    {
        Play(LevelDifficulty.PRACTICE);
        // Nothing here asks for a save, so the wait ends only when the game has saved by itself.
        Run.WaitFor(Storage.ExistsSnapshot);
        var taken = TakenPlaces();
        // The program ends as if the power had failed.
        OpenAgain();
        Run.Click("StartButtonContinue");
        Morning();
        // Two empty lists would also be equal, so the comparison below needs at least one taken
        // place.
        Assert.NotEmpty(taken);
        // Taken places must stay taken, or the next morning would put one thing into another.
        Assert.Equal(taken, TakenPlaces());

        // The game is left while a door swings, the player reads, and his foot is in a trap.
        var door = ShutDoor();
        // The controller belongs to the world that is about to be closed. Only the id leads to the
        // same door in the next one.
        var name = door.ObjectId;
        Run.WaitFor(Get<LocationObjectCreateService>().CreateObjectByPrefabId(LocationObject.LocationObjectBuilder.Create()
            .SetPrefabId("monsterTrap").SetContainer(World.InteractGameObjectsContainer).SetPosition(Player.Position).SetWorldPosition(true).Build()));
        Run.WaitFor(() => Player.IsMovementLocked);
        Get<NoteService>().OpenDialog(World.GetControllers<NoteController>()[0].Object.Get<NoteModel>()!);
        door.Open(Player.Position);
        // The trap and the open note each lock movement, which makes 2, but only the note locks
        // rotation.
        Assert.Equal((2, 1), (Player.MovementLockCount, Player.RotationLockCount));
        CloseWindowAndContinue();
        // The trap still holds the foot, so one movement lock is left. The note isn't opened
        // again, so its two locks must not come back.
        Assert.Equal((1, 0), (Player.MovementLockCount, Player.RotationLockCount));
        Assert.Equal((1, 1), (Mixer.MasterVolume, Clock.TimeScale));
        door = (DoorController)World.GetStateObjectControllerById(name)!;
        // The door was left in mid-swing. It comes back open and at rest, as a half-finished
        // movement is not taken up again.
        Assert.Equal((true, false), (door.Opened, door.DoorMoving));
        while (Player.IsMovementLocked) Get<TrapService>().UnlockTrap();
        Assert.Equal(0, Player.MovementLockCount);
        Assert.DoesNotContain("ERROR", Run.Log);
    }

    [Fact]
    public void What_was_put_into_a_thing_is_still_in_it()
    {
        Play(LevelDifficulty.NORMAL);
        foreach (var (thing, tool) in _put)
        {
            // Tools that are not active are searched too, as a tool may not be active yet when its
            // turn comes.
            Get<ToolService>().Take(World.GetToolById(tool, onlyActive: false)!.Object.RequireComponent<IToolController>());
            Run.Frames(5);
            Get<ToolService>().Use((IToolUsable)World.GetStateObjectControllerById(thing)!);
            Run.Frames(100);
        }
        Run.Frames(200);
        var before = Places();
        // A tool still in the hand would make the comparison meaningless, so all of them must have
        // arrived in their things first.
        Assert.DoesNotContain(before, place => place.Contains("Hand", StringComparison.Ordinal));
        CloseWindowAndContinue();
        Run.Frames(200);
        Assert.Equal(before, Places());

        // Describes each pair in one line: the tool, its parent, its position to two decimals and
        // whether the thing still blocks on a tool. The parent's name is cut at the first dash, so
        // "pfCoffin-3" counts as "pfCoffin".
        static string[] Places() => [.. _put.Select(put => (Tool: World.GetToolById(put.Tool, onlyActive: false)!.Object, Thing: World.GetStateObjectControllerById(put.Thing)))
            .Select(put => $"{put.Tool.Name} in {put.Tool.Parent!.Name.Split('-')[0]} at {put.Tool.Transform.Position:0.00}, {((put.Thing as StateInteractObjectController)?.BlockedTool == true ? "still wanted" : "used")}")];
    }

    /// <summary>Saved games may lack a step, as older ones lack those of the front door's handle and second padlock.</summary>
    [Fact]
    public void A_step_that_the_saved_game_lacks_counts_if_the_player_had_done_it()
    {
        Play(LevelDifficulty.EXTREME);
        foreach (var (thing, tool) in new[] { ("pfEscapeDoor", "pfHandle"), ("pfExitExtraLock", "pfExtraKey") })
        {
            Get<ToolService>().Take(World.GetToolById(tool, onlyActive: false)!.Object.RequireComponent<IToolController>());
            Run.Frames(5);
            Get<ToolService>().Use((IToolUsable)World.GetStateObjectControllerById(thing)!);
            Run.Frames(100);
        }
        var game = Get<NoxelSnapshotService>().CreateSnapshot();
        // Takes the two steps just done out of the saved quests, while the things themselves stay
        // saved with their tools applied.
        foreach (var quest in game.QuestSnapshots)
            quest.QuestStepSnapshots.RemoveAll(step => step is { TargetId: "pfEscapeDoor", TargetState: "toolApplied" } or { TargetId: "pfExitExtraLock" });
        Assert.True(Run.WaitFor(Storage.Save(game)));
        OpenAgain();
        Run.Click("StartButtonContinue");
        Morning();
        var door = Get<QuestManager>().FindQuestByType(QuestType.MAIN_DOOR)!;
        // All six steps are there again, and the two that were cut out count as done. This can't
        // come from the saved steps, so it has to follow from the state of the things.
        Assert.Equal((2, 6), (door.GetCompletedStepsCount(), door.Steps.Count));
    }

    [Fact]
    public void A_player_who_was_following_a_hint_is_led_on_but_not_in_a_new_game()
    {
        Play(LevelDifficulty.NORMAL);
        Assert.False(World.GetObjectByName("SuggestWorldArrow")!.Active);
        Get<SuggestService>().MakeSuggest();
        // A copy of the position, which stays valid when the world with this arrow is gone.
        var goal = World.GetObjectByName("SuggestWorldArrow")!.Transform.Position;
        CloseWindowAndContinue();
        var arrow = World.GetObjectByName("SuggestWorldArrow")!;
        Assert.True(arrow.Active);
        Assert.InRange(Vector3.Distance(goal, arrow.Transform.Position), 0, 0.1f);
        // The same program goes on here without a new start, so a hint left over from the resumed
        // game would show.
        Get<SessionService>().ReplaySession();
        Morning();
        Assert.False(World.GetObjectByName("SuggestWorldArrow")!.Active);
    }

    [Fact]
    public void A_player_who_comes_back_finds_the_monster_in_its_bed_and_has_time_to_look_around()
    {
        Play(LevelDifficulty.NORMAL);
        var bed = World.Monster.Home!.Value;
        var beside = Player.Transform.Position + new Vector3(1, 0, 0);
        // Puts the monster one unit from the player just before the game is left. Without a return
        // to its bed it would be upon him at once.
        World.Monster.Spawn(new Position(beside.X, beside.Y, beside.Z));
        CloseWindowAndContinue();
        // Sixty rounds of 50 frames. The distance is checked after each round, so that a monster
        // that goes out and comes back is noticed as well.
        for (var second = 0; second < 60; second++)
        {
            Run.Frames(50);
            Assert.InRange(Vector3.Distance(bed, World.Monster.Transform.Position), 0, 7);
        }
        Assert.False(Player.Dead);
    }

    [Fact]
    public void A_player_who_leaves_during_a_hunt_has_a_moment_to_look_around_before_the_monster_comes()
    {
        Play(LevelDifficulty.NORMAL);
        var monster = World.Monster;
        Player.SetPosition(new Position(-10.6f, 3.3f, -7));
        // Three units from the player, at the same height and turned along the X axis towards him,
        // so that a hunt begins.
        monster.Spawn(new Position(-13.6f, 3.3f, -7));
        monster.Transform.Rotation = Angles.Look(Vector3.UnitX);
        monster.RestrictViewAngle();
        Run.WaitFor(() => monster.Hunts);
        CloseWindowAndContinue();
        monster = World.Monster;
        var (began, at) = (Clock.Time, monster.Transform.Position);
        // The monster waits on the player's floor but out of his sight: near enough to come soon,
        // yet not in view when he wakes.
        Assert.False(NoxelWorld.IsDifferentFloor(at, Player.Transform.Position));
        Assert.False(Get<PlayerSight>().Reaches(monster.MonsterHead.Transform.Position));
        Run.WaitFor(() => Player.Hitted);
        // The first hit may come no sooner than 4 and no later than 30 on the game's clock: he
        // gets his moment, but the hunt isn't forgotten.
        Assert.InRange(Clock.Time - began, 4, 30);
        Run.WaitFor(() => Player.Dead);
        Assert.Equal(Get<L10nService>().Message("#death_seen"), Get<DeathLessonService>().Lesson);
    }

    [Fact]
    public void A_player_who_leaves_at_a_moment_that_can_not_be_saved_goes_on_from_the_last_one_that_could()
    {
        Play(LevelDifficulty.PRACTICE);
        var door = ShutDoor();
        var name = door.ObjectId;
        // While this is set, the state can't be saved. The door is opened only afterwards, so the
        // last good save still has it shut.
        Player.AnimationPlaying = true;
        door.Open(Player.Position);
        CloseWindowAndContinue();
        Assert.False(((DoorController)World.GetStateObjectControllerById(name)!).Opened);
    }

    [Fact]
    public void A_player_who_leaves_while_nothing_can_be_saved_gets_out_and_is_told()
    {
        Play(LevelDifficulty.PRACTICE);
        // Saving fails from here on. The way to the menu must work all the same, and the error is
        // shown there.
        Run.Outage.At = "snapshot/save";
        Get<PauseService>().PauseGame();
        Run.WaitForDialog<PlayerSettingsGameDialog>();
        Run.Click("pfExitButton");
        Run.WaitForDialog<ConfirmDialog>();
        Run.Click("YesButton");
        Menu();
        Run.WaitForDialog<ErrorDialog>();
    }

    /// <summary>The player's view and hearing, which a hiding place changes.</summary>
    private static (float, float) Senses => (Player.MainCamera.Near, Player.MainCameraContainer.Get<SoundListener>()!.Cover);

    /// <summary>
    /// Sorted, so that two lists are equal when the same places are taken, in whatever order the
    /// world lists them.
    /// </summary>
    private static string[] TakenPlaces() => [.. World.SpawnControllers.Where(place => place.Occupied).Select(place => place.SnapshotId).Order()];

    /// <summary>
    /// The first door that can be opened at this moment. Find gives null if there is none, and the
    /// caller then fails on it.
    /// </summary>
    private static DoorController ShutDoor() => World.GetControllers<DoorController>().Find(door => door.CanOpen())!;

    /// <summary>Changes what can be changed, and leaves the player in a wardrobe with full pockets.</summary>
    private static void TouchAll()
    {
        var (world, tools) = (World, Get<ToolService>());
        world.Monster.HitByBullet(BulletType.STUN_BULLET, 100);
        foreach (var thing in world.GetControllers<StateObjectController>())
        {
            // The order of the cases matters: doors and triggers have their own way to change, and
            // only the rest moves to its next state. The escape door is left alone.
            if (thing is DoorController door) door.Open(Player.Position);
            else if (thing is TriggerStateObjectObjectController trigger) trigger.ReactOnObject();
            else if (thing is not EscapeDoorController) thing.MoveToNextState();
        }
        world.GetControllers<WallpaperController>().ForEach(wall => wall.ChangeWallpaper("World/Wallpaper/mtWallFrost@embeded"));
        var found = world.GetControllers<DefaultToolObjectController>();
        foreach (var bench in world.GetControllers<CraftController>())
            if (found.Find(bench.CanUseTool) is { } part)
            {
                bench.Use(part);
                // A part that was used up on a bench must not be offered to the next one, nor be
                // taken into the pockets below.
                found.Remove(part);
            }
        // Always the same tools, wherever things lie.
        foreach (var tool in found.OrderBy(tool => tool.Target.Name, StringComparer.Ordinal).Take(5)) tools.Take(tool);
        // Goes by the first flashlight that lies in the house. Without one, the player stays
        // without a light.
        if (world.GetControllers<FlashlightTakeController>() is [var light, ..])
        {
            Player.Object.Get<FlashlightController>()!.Activate(light.FlashlightModel);
            Player.Object.Get<FlashlightController>()!.SwitchOn();
            light.Activated = false;
        }
        var place = world.GetControllers<SafePlaceController>()[0];
        Player.SetPosition(place.ExitPosition!);
        place.Enter(Player);
        Assert.True(Player.HiddenInSafePlace);
    }
}
