/*
 * Runs console commands in a real game and checks that each has its effect. Type is the centre: it
 * runs a line and then lets frames pass until a condition holds, which looks at the game's state
 * or, through Said, at the captured log. Play must come first in the long test, since it starts
 * the game, begins a night and opens the log. The commands there share one game and build on each
 * other, so their order matters. The menu test starts its own run without entering the house.
 */
using Framework.Tests;
using GameServer;

namespace Noxel.Tests.Game.Console;

public sealed class CommandTests : IDisposable
{
    /// <summary>
    /// The first word of each line that was typed, for the count at the end of the long test.
    /// </summary>
    private readonly List<string> _called = [];
    private GameRun _run = null!;
    private LogCapture? _log;
    /// <summary>
    /// Days begun since Play, raised by the START_COMPLETED listener. The commands that restart the
    /// game are checked against it.
    /// </summary>
    private int _mornings;

    private static NoxelWorld House => Get<NoxelWorld>();
    private static GameSession Session => Get<SessionService>().GameSession;
    private static int UserId => Get<SelfInfo>().User!.Id;

    public void Dispose()
    {
        _log?.Dispose();
        _run.Dispose();
    }

    [Fact]
    public void Every_command_does_its_work_in_a_running_level()
    {
        Play(options => options with { Admin = true, Season = SeasonMode.On });

        // The house
        Type("mstop", () => !House.Monster.Object.Active);
        Type("mstart", () => House.Monster.Object.Active);
        // Leaves the monster inactive for the commands that follow.
        Type("mstop", () => !House.Monster.Object.Active);
        Type("pin", () => Said("Info: The code is ") && Scenes.FindFirst<PinCodeController>()!.PinCode.Length == 4);
        Type("candles", () => House.GetObjectByName("pfCandleWall_1")!.Get<StateObjectController>()!.ObjectState == ObjectState.ON_FIRE);
        var lockers = House.GetControllers<StateInteractObjectController>().FindAll(thing => thing.ObjectType == WorldObjectType.LOCKER && thing.Object.ActiveInScene);
        // The states are kept before the command, in the order of the lockers, because the check
        // needs one locker that differs from its earlier state.
        var states = lockers.ConvertAll(locker => locker.ObjectState);
        Type("interactLocker", () => lockers.Where((locker, i) => locker.ObjectState != states[i]).Any());
        Type("types", () => Said("Trace: All tools: none, key, ") && Said("Trace: All tasks: dark_book, ") && Said("Trace: All things: none, player, "));
        Type("quest glove", () => Get<QuestManager>().FindQuestByType(QuestType.GLOVE)!.Completed && Said("Info: The task 'glove' is finished"));
        Type("find pfHammer", () => Said("Info: It lies in '"));
        Type("path pfCandleWall_2", () => House.Player!.NavigationController.Object.InChildren<Renderer>() != null);
        Type("tool hammer", () => Said("Info: pfHammer lies in front of you") && Things<ToolModel>().Exists(tool => tool.ToolId == "pfHammer" && IsHere(tool)));
        Type("obj candle", () => Things<PrefabModel>().Exists(thing => thing.ObjectType == WorldObjectType.CANDLE && IsHere(thing)));
        Type("weapon", () => House.GetControllers<WeaponController>().Exists(weapon => weapon.CurrentAmmoCount == 1));
        Type("trap", () => Said("Info: pfMonsterTrap stands in front of you"));

        // The player
        Type("god true", () => !House.Player!.Object.Get<NavAgent>()!.Enabled);
        Type("god false", () => House.Player!.Object.Get<NavAgent>()!.Enabled);
        Type("postproc false", () => !House.Player!.PostProcessEnabled);
        Type("postproc true", () => House.Player!.PostProcessEnabled);
        // Read beforehand, since starting the game may already have counted plays.
        var plays = Get<TechSettingsService>().CurrentTechSettings.PlayCount;
        Type("incPlayCount 3", () => Get<TechSettingsService>().CurrentTechSettings.PlayCount == plays + 3);

        // Shop, decor, season and messages
        Type("buttons 5000 " + UserId, () => Said($"Info: Player {UserId} has 5000 buttons") && Get<MoneyService>().Money == 5000);
        // Pays from the 5000 buttons just given; a smaller sum shows that the price was taken.
        Type("buySkin skinAsh", () => Said("Info: skinAsh is yours") && Get<MoneyService>().Money < 5000);
        Type("skin skinFrost", () => Renewed() && Get<SkinService>().HasSkin("skinFrost"));
        Type("buyDecor wallGreen", () => Said("Info: wallGreen is yours") && Get<RoomService>().HasDecor("wallGreen"));
        // Removes the decor bought above, and the next line puts it back, so these three must stay
        // in this order.
        Type("droom wallGreen", () => Said("Info: wallGreen is gone") && !Get<RoomService>().HasDecor("wallGreen"));
        Type("room wallGreen", () => Said("Info: wallGreen hangs") && Get<RoomService>().HasDecor("wallGreen"));
        Type("buyLife", () => Said("Info: You have one more day"));
        Type("vip " + UserId, () => Renewed() && Get<SelfInfo>().VipActive);
        Type("rvip " + UserId, () => Renewed() && !Get<SelfInfo>().VipActive);
        Type("showalert", () => Scenes.FindFirst<AlertNotificationPanel>() != null);
        Type("showProgress true", () => Scenes.FindFirst<ChristmasProgressNotificationPanel>() != null);
        Type("progress 40 2", () => Get<ChristmasChallengeService>().ChristmasChallenge is { Progress: 40, Level: 2 });
        Type("award 3", () => Said("Info: Level 3 is reached"));
        // The command moves the time in hours but the model holds seconds: -3 gives 3 * 3600 =
        // 10800 less.
        var taken = Get<DailyGiftService>().DailyGiftModel.TakeTime;
        Type("hdaily -3", () => Get<DailyGiftService>().DailyGiftModel.TakeTime == taken - 3 * 3600);
        Opens<ChristmasChallengeEndReward>("christwin");
        Opens<ChristmasChallengeEndReward>("christlose");
        Opens<ChristmasBannerDialog>("firstbanner");
        // No effect is checked here, just that the table accepts the line and the call doesn't
        // throw.
        Type("christmasFinish", () => true);

        // Outside services
        Type("vad", () => Said("Warn: No advert network answers"));
        Type("iask", () => Said("Warn: Answer: AUTHORIZED"));
        Type("fcrash", () => _log!.Events.Exists(record => record.Exception?.Message == "Nothing is wrong: this error was asked for"));
        Type("firetoken abc", () => true);
        // Five prefixes with three endings give 15 commands, such as "gauth", "gatt" and "gdett".
        // Here the logged failure is the expected result.
        foreach (var (prefix, provider) in new[] { ("g", "Google"), ("gpg", "Google play games"), ("a", "Apple"), ("agc", "Apple Game Center"), ("vc", "Vk") })
        {
            Type(prefix + "auth", () => Said($"Error: Signing in with {provider} failed"));
            Type(prefix + "att", () => Said($"Error: Linking the {provider} account failed"));
            Type(prefix + "dett", () => Said($"Error: Unlinking the {provider} account failed"));
        }

        // Commands that end the running game come last.
        Type("snCreate", () => Said("Info: The game is saved"));
        var place = House.Player!.Transform.Position;
        // Moves the player two units away from the saved place, so that being back within 0.1
        // proves the saved game was applied.
        House.Player.SetPosition(new(place.X, place.Y, place.Z + 2));
        Type("snApply", () => _mornings == 1 && Vector3.Distance(House.Player!.Transform.Position, place) < 0.1f);
        // Each restart adds one morning, so the expected number rises by one from line to line. A
        // command put in between that starts a day would shift the ones after it.
        Type("die", () => _mornings == 2 && Session.DayCount == 2);
        Type("test 1", () => _mornings == 3 && Get<TutorialService>().TutorialActive);
        Type("test 0", () => _mornings == 4 && Session is { Level: LevelDifficulty.PRACTICE, DayCount: 1, NeedTutorial: false });
        Type("lose", () => Get<DialogManager>().HasDialog<LoseDialog>());
        // The 43 other names and the 15 for outside accounts make 58. Names typed twice, such as
        // mstop, god and test, count once. A new command in this test needs a higher number.
        Assert.Equal(58, _called.Distinct().Count());
    }

    [Fact]
    public void In_the_menu_commands_for_the_house_say_that_there_is_none()
    {
        // Adverts are on here, so "vad" gets an answer, unlike in the long test.
        _run = new GameRun(options => options with { Admin = true, Adverts = AdvertMode.On });
        _run.WaitForMenu();
        foreach (var line in new[] { "mstart", "mstop", "trap", "obj candle", "die" })
        {
            // Each line gets a new log; otherwise the message of the first command would satisfy
            // the check for the next ones.
            _log?.Dispose();
            _log = new LogCapture();
            Type(line, () => Said("Info: World doesn't exist"));
        }
        Type("vad", () => Said("Info: The network for trials answers 'On'"));
        Assert.DoesNotContain(_log!.Events, record => record.Exception != null);
    }

    private static T Get<T>() => AppContext.Resolve<T>();

    private static List<T> Things<T>() where T : class => House.GetObjectComponents<T>();

    private static bool IsHere(PrefabModel thing) => Vector3.Distance(thing.Transform.Position, House.Player!.Transform.Position) < 3;

    private void Opens<T>(string line)
    {
        var dialogs = Get<DialogManager>();
        Type(line, () => dialogs.IsDialogReady(typeof(T)));
        // The dialog must be gone before the next command: "christwin" and "christlose" open the
        // same type, so one left open would pass for the other.
        dialogs.HideAll();
        _run.Until(() => !dialogs.HasAnyDialog());
    }

    /// <summary>
    /// Asks the server for the player's data and gives the answer 20 frames to arrive. It returns
    /// true so that it can stand before the real check in a condition, and it asks again each time
    /// that condition is tried.
    /// </summary>
    private bool Renewed()
    {
        Get<SelfInfoService>().Update();
        _run.Frames(20);
        return true;
    }

    /// <summary>
    /// Looks through the log since it was last replaced for a console record that begins with the
    /// text, written as "Level: message". An earlier command's message counts too, so the texts
    /// have to differ.
    /// </summary>
    private bool Said(string text) => _log!.Events.Exists(record => record.LoggerName == "Console" && $"{record.Level}: {record.FormattedMessage}".StartsWith(text, StringComparison.Ordinal));

    private void Play(Func<ServerOptions, ServerOptions>? options = null)
    {
        _run = new GameRun(options);
        new HousePlayer(_run).BeginNight(LevelDifficulty.NORMAL);
        // Added after the night has begun, so the first START_COMPLETED isn't counted and
        // _mornings starts from 0.
        Get<IterationService>().AddListener<IterationEvent>(IterationEvent.START_COMPLETED, _ => _mornings++);
        _log = new LogCapture();
    }

    /// <summary>
    /// The condition is first tried after the command has run, so values to compare with must be
    /// read before the call. If it doesn't come true in time, the failure shows the last 20 log
    /// lines without Trace and Debug.
    /// </summary>
    private void Type(string line, Func<bool> done)
    {
        _called.Add(line.Split(' ')[0]);
        ConsoleHelp.Commands.Run(line);
        Assert.True(_run.Until(done), $"'{line}' did not work\n" + string.Join('\n', _log!.Texts.Where(text => !text.StartsWith("Trace") && !text.StartsWith("Debug")).TakeLast(20)));
    }
}
