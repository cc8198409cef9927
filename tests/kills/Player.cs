using System.Diagnostics;
using System.Web;
using GameServer;

namespace Noxel.Kills;

/// <summary>
/// Plays the game at random, as fast as the machine can, and prints what is saved meanwhile. Whatever the player takes, hangs up or
/// buys, his buttons and points and those that still lie in the house always have the same sum. If a saved game has another sum,
/// something was lost or counted twice.
/// </summary>
internal sealed class Player
{
    /// <summary>The first words of the printed lines.</summary>
    public const string Offers = "offers", Resumed = "resumed", Plays = "plays", Sends = "sends", Saved = "saved", Fails = "fails";
    public const string Nothing = "nothing";

    private static readonly Key[] _keys = [Key.W, Key.W, Key.W, Key.S, Key.A, Key.D, Key.E, Key.E, Key.E, Key.Q, Key.L, Key.LeftShift];

    private const int Pile = 10, Ball = 5, FirstMoney = 200;

    private readonly HeadlessInput _hands = new();
    private readonly Random _random;
    private readonly EngineHost _host;
    private string _saved = Nothing;
    private bool _morning;

    private Player(string folder, int seed)
    {
        _random = new Random(seed);
        _host = new EngineHost(new HostOptions { Level = HouseRules.Level, DataFolder = Path.Combine(folder, "game"), Input = _hands });
    }

    public static int Play(string folder, int seed)
    {
        // The watching program reads only the standard output, and errors count as failures.
        System.Console.SetError(System.Console.Out);
        var server = Task.Run(() => LocalGameServer.StartAsync(new ServerOptions { DataFolder = Path.Combine(folder, "server"), Port = 0, Season = SeasonMode.On })).Result;
        LocalConfigBootstrap.Complete = text => server.Secrets.Fill(text, server.Address);
        var player = new Player(folder, seed);
        using (player._host)
        {
            Web.Handler = new Postman();
            Scenes.Load(GameApplication.SCENE_NAME);
            player.Play();
        }
        Task.Run(server.StopAsync).Wait();
        return 0;
    }

    private static void Say(string what, string of = "") => System.Console.WriteLine($"{what} {of}");

    /// <summary>Describes a saved game by its lives, time and place. Two games that agree in these are the same.</summary>
    private static string Name(GameSnapshot? game)
    {
        if (game?.HouseSnapshot.ObjectSnapshots.OfType<PlayerSnapshot>().FirstOrDefault() is not { } player) return Nothing;
        var session = game.GameSessionSnapshot;
        return $"{session.PlayerLivesCount}+{session.PlayerBonusLivesCount} lives{(session.DayLost ? ", dead" : "")}, {session.SessionDuration} s {player.Position}";
    }

    /// <param name="money">The buttons that the player has on the server when this game is saved there.</param>
    /// <param name="points">The points of the season that he has there then.</param>
    private static string NameWithWorth(GameSnapshot? game, int money, int points)
    {
        if (game == null) return Nothing;
        var (session, things) = (game.GameSessionSnapshot, game.HouseSnapshot.ObjectSnapshots);
        money += Pile * things.OfType<StateSnapshot>().Count(thing => thing.PrefabId == "buttonsPile" && ObjectStateExtension.ValueOf(thing.State) == ObjectState.NORMAL);
        money += Get<BonusLifeDescriptor>().Price * (session.MaxPlayerBonusLivesCount - session.PlayerBonusLivesCount);
        points += Ball * things.Count(thing => thing.PrefabId == "christmasBall");
        return $"{Name(game)}, worth {money} buttons and {points} points";
    }

    private static int Money => Get<MoneyService>().Money;
    private static int Points => Get<ChristmasChallengeService>().ChristmasChallenge?.Progress ?? 0;

    private static T Get<T>() where T : class => AppContext.Resolve<T>();

    private void Play()
    {
        Until(() => Scenes.FindFirst<MainMenuPanel>() != null, "menu");
        for (var i = 0; i < 100; i++) _host.Frame();
        var offered = Get<SnapshotRepository>().Get();
        _saved = Name(offered);
        Say(Offers, NameWithWorth(offered, Money, Points));
        Get<IterationService>().AddListener<IterationEvent>(IterationEvent.START_COMPLETED, _ => _morning = true);
        // Both events come before the game deletes the saved game, so the output says it in time.
        Get<SessionService>().AddListener<SessionFinishedEvent>(SessionFinishedEvent.FINISHED, evt =>
        {
            if (evt.FinishReason != FinishReason.EXIT) Say(Sends, Nothing);
        });
        Get<IterationService>().AddListener<IterationEvent>(IterationEvent.LOST, _ =>
        {
            if (Get<SessionService>().GameSession.IsOver()) Say(Sends, Nothing);
        });
        if (_saved == Nothing) Get<ApiClient>().Request<bool>(ApiRequest.Create("buttons/add").AddParam("buttonCount", FirstMoney).Build()).Then(_ => Get<SelfInfoService>().Update()).Done();
        if (_saved != Nothing && Scenes.Find("StartButtonContinue") is { } button)
        {
            // A dialog about a gift may cover the button.
            while (Get<DialogManager>().HasAnyDialog()) Press(Key.Escape, 50);
            _hands.Click(button);
            Until(() => _morning || Get<DialogManager>().HasDialog<BuyLifeDialog>(), "saved game");
            Say(Resumed);
        }
        else
        {
            if (_saved != Nothing) Say(Fails, "to show the button of the saved game");
            NewGame();
        }
        Say(Plays);
        // One player in four closes the window himself. The others play until they are killed.
        var end = _random.Next(4) == 0 ? _random.Next(60, 600) : float.MaxValue;
        while (Clock.RealTime < end)
        {
            if (Scenes.FindFirst<NoxelWorld>() != null) DoSomething();
            else if (Get<DialogManager>() is var dialogs && (dialogs.HasDialog<WinDialog>() || dialogs.HasDialog<LoseDialog>())) NewGame();
            // The cutscene that ends a game is playing.
            else Frame();
        }
        _hands.Window.CloseAsked = true;
        _host.Run();
        Listen();
    }

    private void NewGame()
    {
        _morning = false;
        var level = _random.Next(2) == 0 ? LevelDifficulty.PRACTICE : LevelDifficulty.NORMAL;
        Get<SessionService>().CreateSession(Get<SessionBuilder>().Build(new GameSettings { LevelDifficulty = level }));
        Until(() => _morning, "new game");
    }

    private void DoSomething()
    {
        // Now and then the monster strikes the player down, or he escapes. The result then stays on the screen until the game is killed.
        if (_morning && _random.Next(150) == 0) Get<PlayerService>().CriticalHit(lockPlayer: true);
        if (_morning && _random.Next(600) == 0) GetOut();
        if (Scenes.FindFirst<BuyLifeDialog>() is { } offer && _random.Next(30) == 0) _hands.Click(offer.Object.RequireChildRecursive(_random.Next(3) == 0 ? "ExitButton" : "PriceButton"));
        var awake = _morning && Get<SnapshotAutosaveProducer>().CanSaveGame;
        if (awake && _random.Next(20) == 0 && Get<NoxelWorld>().GetControllers<ButtonController>() is [var pile, ..]) pile.Interact();
        if (awake && _random.Next(20) == 0) HangBall();
        _hands.Look(new Vector2(_random.Next(-200, 200), _random.Next(-40, 40)));
        Press(_keys[_random.Next(_keys.Length)], _random.Next(1, 60));
    }

    private static void HangBall()
    {
        var (world, tools) = (Get<NoxelWorld>(), Get<ToolService>());
        if (world.GetControllers<ChristmasTreeController>() is not [var tree, ..] || world.GetControllers<ChristmasBallToolController>() is not [var ball, ..]) return;
        if (tools.Tool?.Target != ball.Target) tools.Take(ball);
        tools.Use(tree);
    }

    private static void GetOut()
    {
        foreach (var step in Get<QuestManager>().FindQuestByType(QuestType.MAIN_DOOR)!.Steps)
            Get<NoxelWorld>().GetStateObjectControllerById(step.TargetId)!.ObjectState = step.TargetState;
    }

    private void Press(Key key, int frames)
    {
        _hands.Press(key);
        for (var i = 0; i < frames; i++) Frame();
        _hands.Release(key);
        Frame();
    }

    private void Until(Func<bool> done, string what)
    {
        // On a busy machine loading takes many frames.
        var time = Stopwatch.StartNew();
        for (var i = 0; !done(); i++)
        {
            if (i >= 20_000 && time.Elapsed.TotalMinutes > 1)
            {
                Say(Fails, "to come to the " + what);
                Environment.Exit(1);
            }
            Frame();
        }
    }

    private void Frame()
    {
        _host.Frame();
        Listen();
    }

    private void Listen()
    {
        if (AppContext.Container == null) return;
        var saved = Name(Get<SnapshotRepository>().Get());
        if (saved == _saved) return;
        Say(Saved, saved);
        _saved = saved;
    }

    /// <summary>Prints which saved game a call brings to the server, just before it is sent.</summary>
    private sealed class Postman() : DelegatingHandler(new SocketsHttpHandler())
    {
        protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
        {
            var fields = HttpUtility.ParseQueryString(request.Content == null ? "" : await request.Content.ReadAsStringAsync(cancellationToken));
            if (fields["gameSnapshotDto"] is { } game)
            {
                var (money, points) = (Money, Points);
                if (fields["buttonCount"] is { } found) money += int.Parse(found);
                if (fields["progress"] is { } hung) points += int.Parse(hung);
                if (fields["lifeId"] != null) money -= Get<BonusLifeDescriptor>().Price;
                Say(Sends, NameWithWorth(SnapshotEndpoint.Read(Json.Parse<GameSnapshotDto>(game).Object), money, points));
            }
            return await base.SendAsync(request, cancellationToken);
        }
    }
}
