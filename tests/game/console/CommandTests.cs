using Framework.Tests;
using GameServer;

namespace Noxel.Tests.Game.Console;

public sealed class CommandTests : IDisposable
{
    private readonly List<string> _called = [];
    private GameRun _run = null!;
    private LogCapture? _log;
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
        Type("mstop", () => !House.Monster.Object.Active);
        Type("pin", () => Said("Info: Pin code = ") && Scenes.FindFirst<PinCodeController>()!.PinCode.Length == 4);
        Type("candles", () => House.GetObjectByName("pfCandleWall_1")!.Get<StateObjectController>()!.ObjectState == ObjectState.ON_FIRE);
        var lockers = House.GetControllers<StateInteractObjectController>().FindAll(thing => thing.ObjectType == WorldObjectType.LOCKER && thing.Object.ActiveInScene);
        var states = lockers.ConvertAll(locker => locker.ObjectState);
        Type("interactLocker", () => lockers.Where((locker, i) => locker.ObjectState != states[i]).Any());
        Type("types", () => Said("Trace: All toolTypes:   'none'  'key' ") && Said("Trace: All questTypes:   'dark_book' ") && Said("Trace: All worldObjectTypes:   'none'  'player' "));
        Type("quest glove", () => Get<QuestManager>().FindQuestByType(QuestType.GLOVE)!.Completed && Said("Info: Quest 'glove' was completed."));
        Type("find pfHammer", () => Said("Info: Container is '"));
        Type("path pfCandleWall_2", () => House.Player!.NavigationController.Object.InChildren<Renderer>() != null);
        Type("tool hammer", () => Said("Info: Tool 'pfHammer' was spawned") && Things<ToolModel>().Exists(tool => tool.ToolId == "pfHammer" && IsHere(tool)));
        Type("obj candle", () => Said("Info: Object 'CANDLE' was spawned") && Things<PrefabModel>().Exists(thing => thing.ObjectType == WorldObjectType.CANDLE && IsHere(thing)));
        Type("weapon", () => Said("Info: Object 'WEAPON' was spawned") && House.GetControllers<WeaponController>().Exists(weapon => weapon.CurrentAmmoCount == 1));
        Type("trap", () => Said("Info: Object 'MONSTER_TRAP' was spawned"));

        // The player
        Type("god true", () => !House.Player!.Object.Get<NavAgent>()!.Enabled);
        Type("god false", () => House.Player!.Object.Get<NavAgent>()!.Enabled);
        Type("postproc false", () => !House.Player!.PostProcessEnabled);
        Type("postproc true", () => House.Player!.PostProcessEnabled);
        var plays = Get<TechSettingsService>().CurrentTechSettings.PlayCount;
        Type("incPlayCount 3", () => Get<TechSettingsService>().CurrentTechSettings.PlayCount == plays + 3);

        // What lies around the games
        Type("buttons 5000 " + UserId, () => Said($"Info: Set buttons 5000 for user {UserId} completed succes") && Get<MoneyService>().Money == 5000);
        Type("buySkin skinAsh", () => Said("Info: skin purchased successfully, item = skinAsh") && Get<MoneyService>().Money < 5000);
        Type("skin skinFrost", () => Renewed() && Get<SkinService>().HasSkin("skinFrost"));
        Type("buyDecor wallGreen", () => Said("Info: decor purchased successfully, item = wallGreen") && Get<RoomService>().HasDecor("wallGreen"));
        Type("droom wallGreen", () => Said("Info: decor delete successfully, item = wallGreen") && !Get<RoomService>().HasDecor("wallGreen"));
        Type("room wallGreen", () => Said("Info: decor add successfully, item = wallGreen") && Get<RoomService>().HasDecor("wallGreen"));
        Type("buyLife", () => Said("Info: life purchased successfully"));
        Type("vip " + UserId, () => Renewed() && Get<SelfInfo>().VipActive);
        Type("rvip " + UserId, () => Renewed() && !Get<SelfInfo>().VipActive);
        Type("showalert", () => Scenes.FindFirst<AlertNotificationPanel>() != null);
        Type("showProgress true", () => Scenes.FindFirst<ChristmasProgressNotificationPanel>() != null);
        Type("progress 40 2", () => Get<ChristmasChallengeService>().ChristmasChallenge is { Progress: 40, Level: 2 });
        Type("award 3", () => Said("Warn: Level added "));
        var taken = Get<DailyGiftService>().DailyGiftModel.TakeTime;
        Type("hdaily -3", () => Get<DailyGiftService>().DailyGiftModel.TakeTime == taken - 3 * 3600);
        Opens<ChristmasChallengeEndReward>("christwin");
        Opens<ChristmasChallengeEndReward>("christlose");
        Opens<ChristmasBannerDialog>("firstbanner");
        Type("christmasFinish", () => true);

        // Outside components
        Type("vad", () => Said("Warn: The network for trials does not answer"));
        Type("iask", () => Said("Warn: Method complited AUTHORIZED"));
        Type("fcrash", () => _log!.Events.Exists(record => record.Exception?.Message == "This is TEST exception"));
        Type("firetoken abc", () => true);
        foreach (var (prefix, provider) in new[] { ("g", "Google"), ("gpg", "Google play games"), ("a", "Apple"), ("agc", "Apple Game Center"), ("vc", "Vk") })
        {
            Type(prefix + "auth", () => Said($"Error: {provider} auth error"));
            Type(prefix + "att", () => Said($"Error: {provider} attached failed"));
            Type(prefix + "dett", () => Said($"Error: {provider} detached failed"));
        }
        Assert.True(Said("Info: Invoke done "));

        // Those that end the game come last.
        Type("snCreate", () => Said("Info: Save gameSnapshot successfully"));
        var place = House.Player!.Transform.Position;
        House.Player.SetPosition(new(place.X, place.Y, place.Z + 2));
        Type("snApply", () => _mornings == 1 && Vector3.Distance(House.Player!.Transform.Position, place) < 0.1f);
        Type("die", () => _mornings == 2 && Session.DayCount == 2);
        Type("test 1", () => _mornings == 3 && Get<TutorialService>().TutorialActive);
        Type("test 0", () => _mornings == 4 && Session is { Level: LevelDifficulty.PRACTICE, DayCount: 1, NeedTutorial: false });
        Type("lose", () => Get<DialogManager>().HasDialog<LoseDialog>());
        Assert.Equal(58, _called.Distinct().Count());
    }

    private static T Get<T>() => AppContext.Resolve<T>();

    private static List<T> Things<T>() where T : class => House.GetObjectComponents<T>();

    private static bool IsHere(PrefabModel thing) => Vector3.Distance(thing.Transform.Position, House.Player!.Transform.Position) < 3;

    private void Opens<T>(string line)
    {
        var dialogs = Get<DialogManager>();
        Type(line, () => dialogs.IsDialogReady(typeof(T)));
        dialogs.HideAll();
        _run.Until(() => !dialogs.HasAnyDialog());
    }

    private bool Renewed()
    {
        Get<SelfInfoService>().Update();
        _run.Frames(20);
        return true;
    }

    private bool Said(string text) => _log!.Events.Exists(record => record.LoggerName is "Console" or "DevMediation" && $"{record.Level}: {record.FormattedMessage}".StartsWith(text, StringComparison.Ordinal));

    private void Play(Func<ServerOptions, ServerOptions>? options = null)
    {
        _run = new GameRun(options);
        new HousePlayer(_run).BeginNight(LevelDifficulty.NORMAL);
        Get<IterationService>().AddListener<IterationEvent>(IterationEvent.START_COMPLETED, _ => _mornings++);
        _log = new LogCapture();
    }

    private void Type(string line, Func<bool> done)
    {
        _called.Add(line.Split(' ')[0]);
        ConsoleHelp.Commands.Run(line);
        Assert.True(_run.Until(done), $"'{line}' did not work\n" + string.Join('\n', _log!.Texts.Where(text => !text.StartsWith("Trace") && !text.StartsWith("Debug")).TakeLast(20)));
    }
}
