/*
 * Saving is checked against a running server, including failed requests, lost answers and a full
 * database. Begin plays up to the first saved morning, so tests count from one save. A snapshot is
 * Waiting from its creation until the server has taken it, while Saves counts the tries, failed
 * ones included. Run.Outage disturbs the requests to one address until its At is set to null.
 */
using Microsoft.Data.Sqlite;

namespace Noxel.Tests.Level.Snapshot;

/// <summary>Checks when the game saves itself. A second has 50 frames.</summary>
public sealed class AutosaveTests : SavedGameRun
{
    [Fact]
    public void What_happens_together_is_saved_once_and_shortly_after()
    {
        Begin();
        foreach (var step in Get<QuestManager>().FindQuestByType(QuestType.PUMP)!.Steps.Take(2))
        {
            World.GetStateObjectControllerById(step.TargetId)!.ObjectState = step.TargetState;
            Run.Frames(50);
        }
        // With the 50 frames after the second step this makes 90 in which nothing may be saved;
        // the loop below allows 20 more.
        Run.Frames(40);
        Assert.Null(Waiting);
        // The server may take the saved game within a frame.
        for (var frame = 0; frame < 20 && Waiting == null; frame++) Run.Frames(1);
        var saved = Assert.NotNull(Waiting);
        Run.WaitFor(() => Waiting == null);
        Assert.Equal(saved, Get<SnapshotRepository>().Get()?.Number);
        // Eleven seconds without another save show that the two steps shared one.
        Run.Frames(550);
        Assert.Equal((null, 2), (Waiting, Saves));
    }

    [Fact]
    public void With_autosave_off_the_game_is_saved_only_when_the_player_comes_back_to_the_window()
    {
        Begin();
        Get<SnapshotAutosaveProducer>().AutosaveEnabled = false;
        // Seventy seconds pass without a save.
        Run.Frames(3500);
        Assert.Equal((null, 1), (Waiting, Saves));
        // Minimising leaves the count at 1; coming back raises it to 2.
        foreach (var (minimised, saves) in new[] { (true, 1), (false, 2) })
        {
            Run.Minimised = minimised;
            Run.Frames(5);
            // The server answers this only after all saves before it.
            Run.WaitFor(Storage.HasSaved());
            Assert.Equal(saves, Saves);
        }
    }

    [Fact]
    public void A_failed_save_is_reported_once_and_tried_again_until_it_succeeds()
    {
        Begin();
        (Run.Outage.At, Run.Outage.Answer) = ("snapshot/save", "false");
        // The start of a day triggers a save, which the server now refuses.
        Get<IterationService>().Dispatch(new IterationEvent(IterationEvent.START_COMPLETED, false));
        Run.WaitFor(Notified);
        Assert.Equal(2, Saves);
        // The notification stays for seven seconds; the next try comes after ten.
        Run.Frames(450);
        // After nine seconds the notification is gone and the next try is still to come.
        Assert.False(Notified());
        Assert.Equal(2, Saves);
        Run.WaitFor(() => Saves == 3);
        Run.Frames(50);
        // The second failure must stay silent, and the snapshot must still be waiting for a later
        // try.
        Assert.False(Notified());
        Assert.NotNull(Waiting);
        Run.Outage.At = null;
        Run.WaitFor(() => Waiting == null);
        Assert.Equal(4, Saves);
        // The server ends up with the newest snapshot, not with an older one that had failed.
        Assert.Equal(Get<SnapshotRepository>().Get()!.Number, GameSnapshot.LastNumber);
    }

    /// <summary>The power fails in the very frame in which the server has answered, or before it hears anything.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Buttons_that_were_taken_are_in_the_purse_or_in_the_house(bool heard)
    {
        // A practice game has no buttons to take.
        Begin(LevelDifficulty.NORMAL);
        var money = Get<MoneyService>();
        var (had, piles) = (money.Money, World.GetControllers<ButtonController>().Count);
        if (!heard) Run.Outage.At = "buttons/add";
        World.GetControllers<ButtonController>()[0].Interact();
        if (heard) Run.WaitFor(() => money.Money > had);
        else Run.WaitFor(() => Run.Outage.Calls.Exists(call => call.EndsWith("buttons/add")));
        // Reopens without waiting for a save, so the last saved morning still has the pile. Purse
        // and house have to be brought into agreement when the game is continued.
        OpenAgain();
        Run.Outage.At = null;
        // The service is resolved again because the variable belongs to the game that was closed.
        Assert.Equal(heard, Get<MoneyService>().Money > had);
        Run.Click("StartButtonContinue");
        Morning();
        // A taken pile remains in the house in its last state, so the piles that aren't in it are
        // counted.
        Assert.Equal(heard ? piles - 1 : piles, World.GetControllers<ButtonController>().Count(pile => !pile.IsLastState(pile.ObjectState)));
    }

    /// <summary>Another program holds the database, or the disk is full. Then the player stays in the house, leaves it and comes back, or closes the window.</summary>
    [Theory]
    [InlineData("stays", true)]
    [InlineData("leaves", false)]
    [InlineData("closes", true)]
    public void Buttons_that_the_server_could_not_write_down_count_once(string then, bool counted)
    {
        Begin(LevelDifficulty.NORMAL);
        var (had, piles) = (Get<MoneyService>().Money, World.GetControllers<ButtonController>().Count);
        // Without pooling, disposing the connection really closes the file.
        using var database = new SqliteConnection($"Data Source={Path.Combine(App.DataFolder, "..", "server", "game.db")};Pooling=False");
        database.Open();
        // The trigger makes inserts into the snapshot table fail, and with them the booking of the
        // buttons, as the error awaited below shows.
        Change("CREATE TRIGGER full BEFORE INSERT ON snapshot BEGIN SELECT RAISE(ABORT, 'full'); END");
        World.GetControllers<ButtonController>()[0].Interact();
        Run.WaitFor(() => Run.Log.Contains("Api Request error [buttons/add]"));
        if (then == "leaves")
        {
            // Leaving before the server could write gives the buttons up: the purse stays as it
            // was and the pile lies there again.
            Get<SessionService>().CloseSession();
            Get<NavigationService>().LoadMenuScreen(showAd: false, showAdvice: false).Done();
            Menu();
            Run.Frames(100);
        }
        Change("DROP TRIGGER full");
        if (then == "stays")
        {
            // The server books them now, but its answers get lost.
            (Run.Outage.At, Run.Outage.AnswersLost) = ("buttons/add", true);
            // The same buttons are sent again and again while the answers are lost, which gives
            // the server several chances to book them twice.
            Run.WaitFor(() => Run.Outage.Calls.Count(call => call.EndsWith("buttons/add")) == 7);
            Run.Frames(50);
            Run.Outage.At = null;
            Run.WaitFor(() => Get<MoneyService>().Money > had);
        }
        else
        {
            if (then == "closes")
            {
                Run.Live(() => Task.CompletedTask);
                OpenAgain();
            }
            Run.Click("StartButtonContinue");
            Morning();
            Assert.True(Run.WaitFor(Storage.Save(Get<NoxelSnapshotService>().CreateSnapshot())));
            Run.Frames(50);
        }
        var has = Get<MoneyService>().Money;
        // Fetches the purse from the server. Had a repeated request been booked twice, the amount
        // would now differ from the one the game showed before.
        Run.WaitFor(Get<SelfInfoService>().Update());
        Assert.Equal((has, counted), (Get<MoneyService>().Money, has > had));
        Assert.Equal(counted ? piles - 1 : piles, World.GetControllers<ButtonController>().Count(pile => !pile.IsLastState(pile.ObjectState)));

        void Change(string sql)
        {
            using var command = database.CreateCommand();
            command.CommandText = sql;
            command.ExecuteNonQuery();
        }
    }

    private static bool Notified() => Get<NotificationManager>().HasNotification<AlertNotificationPanel>();

    private static int? Waiting => Get<SnapshotAutosaveRepository>().Get()?.Number;

    /// <summary>Begins a game and waits until its first morning is saved.</summary>
    private void Begin(LevelDifficulty level = LevelDifficulty.PRACTICE)
    {
        Play(level);
        // A snapshot must exist and none may be waiting; with one still under way, the count of 1
        // would be no firm starting point.
        Run.WaitFor(() => Storage.ExistsSnapshot() && Waiting == null);
        Assert.Equal(1, Saves);
    }
}
