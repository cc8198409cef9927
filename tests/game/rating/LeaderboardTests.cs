/*
 * Checks the leaderboard dialog and the saving of results against a server whose database the test
 * fills directly. The constructor starts the game, notes the server's folder, reopens the game
 * with a raised play count and then adds 200 results on normal. Most tests save a result of the
 * player, open the dialog and read rows through Part and Texts; Open and Choose end with Loaded,
 * so rows are read after the list has arrived. Two tests leave the player unnamed to see how the
 * name is asked for before a result is saved.
 */
namespace Noxel.Tests.Game.Rating;

/// <summary>Two hundred players are on the leaderboard. Every second one lives in the player's country.</summary>
public sealed class LeaderboardTests : IDisposable
{
    private readonly GameRun _run;
    private string _serverFolder = "";

    public LeaderboardTests()
    {
        _run = new GameRun(options =>
        {
            // The options pass through unchanged; the callback is there to learn the folder that
            // AddResults writes to.
            _serverFolder = options.DataFolder;
            return options;
        });
        _run.WaitForStart();
        Get<TechSettingsService>().IncreasePlayCount();
        _run.OpenAgain();
        _run.WaitForStart();
        // Comes after the start, because it needs the country of the player, who must be known to
        // the server by then.
        AddResults();
    }

    private static SceneObject Dialog => Get<DialogManager>().GetDialog<RatingDialog>()!.Object;
    private static List<RatingPanel> Rows => Part("RatingList").AllInChildren<RatingPanel>();
    /// <summary>
    /// Null when the player is among the rows of the list or has no result, so nothing is shown
    /// below it.
    /// </summary>
    private static RatingPanel? OwnBelow => Part("SelfRatingContainer").InChildren<RatingPanel>();

    public void Dispose() => _run.Dispose();

    [Fact]
    public void The_player_finds_himself_among_the_best_or_below_them()
    {
        Save(LevelDifficulty.NORMAL, time: 1700);
        Open();
        Assert.Equal(["easy", "normal", "hard", "extreme", "nightmare"], Part("RatingTabContainer").Children.Select(tab => tab.Name));
        Assert.False(Part("TabFriends").Active);
        Assert.Equal(100, Rows.Count);
        // The best of the added players has the highest number. His time is 3725 seconds: 1 hour,
        // 2 minutes and 5 seconds.
        Assert.Equal(["1", "Player 200", "01:02:05"], Texts(Rows[0], "Place", "Name", "Time"));
        // The list ends at 100 rows and all 200 others are better, so the player's own row stands
        // below it.
        Assert.Equal(["201"], Texts(OwnBelow!, "Place"));
        Assert.True(Part("SelfRatingBackground").Active);

        Choose("TabTopCountry");
        Assert.Equal(["1", "Player 200"], Texts(Rows[0], "Place", "Name"));
        // Players with even numbers share the player's country. So 198 follows 200, and after
        // these 100 the player comes 101st.
        Assert.Equal(["2", "Player 198"], Texts(Rows[1], "Place", "Name"));
        Assert.Equal(["101"], Texts(OwnBelow!, "Place"));

        Choose("hard");
        // The constructor added results for normal alone, so hard is still empty.
        Assert.Empty(Rows);
        Assert.Null(OwnBelow);
        Assert.False(Part("SelfRatingBackground").Active);
        Assert.Equal("Nobody has escaped here yet. Be the first.", Part("EmptyLabel").Get<UILabel>()!.StyledText);
    }

    [Fact]
    public void The_list_opens_where_the_player_stands()
    {
        // The player's result is in the middle of the list.
        AddResults(LevelDifficulty.HARD, count: 80, best: 3000);
        Save(LevelDifficulty.HARD, time: 1000);
        Open();
        Choose("hard");
        // The player's row is known by its active background. Exactly one row may have it.
        var own = Assert.Single(Rows, row => row.Object.RequireChildRecursive("SelfBg", true).Active);
        Assert.Null(OwnBelow);
        // The 80 scores rise evenly to 3000. The wide range asks for a place away from both ends
        // without fixing the score.
        Assert.InRange(int.Parse(Texts(own, "Place")[0]), 20, 70);
        var (row, view) = (((RectTransform)own.Transform).Center, (RectTransform)Part("View").Transform);
        // Takes the row's centre into the view's own coordinates: between top and bottom means the
        // list was scrolled to it.
        Assert.InRange(view.ToLocal(row).Y, view.Rect.Top, view.Rect.Bottom);
    }

    /// <summary>The game shows its own score, the leaderboard that of the server: both must calculate the same.</summary>
    [Fact]
    public void After_an_escape_the_leaderboard_shows_the_result()
    {
        _run.WaitFor(() => Scenes.FindFirst<MainMenuPanel>() != null);
        // A player with a name is not asked for one, so the dialog for it cannot come between the
        // win and the leaderboard.
        Get<SelfInfo>().User!.Name = "Mira";
        var started = false;
        // Listens before the session is created, or the event could be missed.
        Get<SessionService>().AddListener<SessionStartEvent>(SessionStartEvent.STARTED, _ => started = true);
        Get<SessionService>().CreateSession(Get<SessionBuilder>().Build(new GameSettings { LevelDifficulty = LevelDifficulty.HARD }));
        _run.WaitFor(() => started);
        // Puts the target of each step into the state the step asks for, which fulfils the quest
        // without walking through the house.
        foreach (var step in Get<QuestManager>().FindQuestByType(QuestType.MAIN_DOOR)!.Steps)
            Get<NoxelWorld>().GetStateObjectControllerById(step.TargetId)!.ObjectState = step.TargetState;
        _run.WaitFor(() => Scenes.FindFirst<CutsceneOverlay>() is { Object.Active: true });
        _run.Click("SkipCutsceneButton");
        _run.WaitForDialog<WinDialog>();
        // Has to be read before ExitButton closes the dialog that shows it.
        var score = Scenes.Find("RatingLabel")!.Get<UILabel>()!.StyledText!;
        _run.Click("ExitButton");
        _run.WaitForDialog<RatingDialog>();
        Loaded();
        // No other results were added for hard, so the list holds this one row and its place is 1.
        Assert.Equal(["1", score], Texts(Assert.Single(Rows), "Place", "Score"));
    }

    [Fact]
    public void Players_without_a_name_choose_one_before_their_result_is_saved()
    {
        _run.WaitFor(() => Scenes.FindFirst<MainMenuPanel>() != null);
        // The save does not finish yet: it waits for the name that is chosen below.
        var saved = Get<RatingNetService>().Save(Result(LevelDifficulty.NORMAL, time: 1700));
        _run.WaitForDialog<AccountNameDialog>();
        Get<DialogManager>().GetDialog<AccountNameDialog>()!.Object.InChildren<InputField>()!.Text = "Mira";
        _run.Frames(50);
        _run.Click("SafeButton");
        var done = false;
        saved.Done(answer => done = answer);
        _run.WaitFor(() => done);
        Assert.True(Get<SelfInfo>().HasRating);
        Assert.Equal("Mira", Get<SelfInfo>().User!.Name);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_dialog_for_the_name_can_be_left_without_one_also_when_the_server_fails(bool tries)
    {
        _run.WaitFor(() => Scenes.FindFirst<MainMenuPanel>() != null);
        // Makes the request that changes the name fail. It is set before the dialog opens, so the
        // first try already meets it.
        _run.Outage.At = "user/changeName";
        var dialogs = Get<DialogManager>();
        // Starts as true, so the last wait can end only when the save has answered false.
        var saved = true;
        Get<RatingNetService>().Save(Result(LevelDifficulty.NORMAL, time: 1700)).Done(answer => saved = answer);
        _run.WaitForDialog<AccountNameDialog>();
        var dialog = dialogs.GetDialog<AccountNameDialog>()!.Object;
        // With a try, the error has to be closed first; the dialog for the name must still be
        // there behind it.
        if (tries)
        {
            dialog.InChildren<InputField>()!.Text = "Mira";
            _run.Frames(50);
            _run.Hands.Click(dialog.RequireChildRecursive("SafeButton"));
            _run.WaitForDialog<ErrorDialog>();
            _run.Hands.Click(dialogs.GetDialog<ErrorDialog>()!.Object.InChildren<Button>()!.Object);
            _run.WaitFor(() => !dialogs.HasDialog<ErrorDialog>());
        }
        _run.Frames(5);
        _run.Hands.Click(dialog.RequireChildRecursive("Back"));
        _run.WaitFor(() => !saved);
    }

    private static T Get<T>() => AppContext.Resolve<T>();

    /// <summary>
    /// Finds hidden parts too, so callers can ask whether a part is active.
    /// </summary>
    private static SceneObject Part(string name) => Dialog.RequireChildRecursive(name, true);

    private static string[] Texts(RatingPanel row, params string[] names) =>
        [.. names.Select(name => row.Object.RequireChildRecursive(name).Get<UILabel>()!.StyledText!)];

    private void Open()
    {
        _run.WaitFor(() => Scenes.FindFirst<MainMenuPanel>() != null);
        _run.Frames(50);
        _run.Click("RatingButton");
        _run.WaitForDialog<RatingDialog>();
        Loaded();
    }

    /// <summary>
    /// The five frames after the click let the waiting label appear. Loaded could otherwise take
    /// the old list for the new one.
    /// </summary>
    private void Choose(string tab)
    {
        _run.Hands.Click(Part(tab));
        _run.Frames(5);
        Loaded();
    }

    private void Loaded()
    {
        _run.WaitFor(() => !Part("WaitLabel").Active);
        // The rows and the scroll position get some frames to settle after the label has gone.
        _run.Frames(50);
    }

    /// <summary>
    /// Names the player first, because a save without a name would open a dialog and wait. Returns
    /// when the server has accepted the result.
    /// </summary>
    private void Save(LevelDifficulty difficulty, int time)
    {
        var saved = false;
        Get<SelfInfo>().User!.Name = "Mira";
        Get<RatingNetService>().Save(Result(difficulty, time)).Done(answer => saved = answer);
        _run.WaitFor(() => saved);
    }

    private static RatingModel Result(LevelDifficulty difficulty, int time) => new(time, 1, difficulty, [], [], 0, 0);

    /// <summary>
    /// With the defaults, player i scores 1000 times i. A second call for another difficulty keeps
    /// the users that exist and adds their results there.
    /// </summary>
    private void AddResults(LevelDifficulty difficulty = LevelDifficulty.NORMAL, int count = 200, int best = 200_000) =>
        LeaderboardRows.Add(_serverFolder, difficulty, count, best, Get<SelfInfo>().User!.Country!, others: "LV");
}
