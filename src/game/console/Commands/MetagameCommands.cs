namespace Noxel.Console;

/// <summary>Commands about what lies around the games: shop, decor, season and messages.</summary>
public static partial class ConsoleCommandFactory
{
    private const int TestProgressSeconds = 15;

    [ConsoleMethod("buySkin", "you can buy a skin")]
    public static void BuySkin([ShopItem(InventoryType.SKIN)] string itemId) => IfAllowed(() =>
        Report(AppContext.Resolve<ShopService>().BuySkin(itemId), "skin purchased successfully, item = " + itemId, "failed to buy"));

    [ConsoleMethod("buyDecor", "you can buy a decor")]
    public static void BuyDecor([ShopItem(InventoryType.DECOR)] string itemId) => IfAllowed(() =>
        Report(AppContext.Resolve<ShopService>().BuyDecor(itemId), "decor purchased successfully, item = " + itemId, "failed to buy"));

    [ConsoleMethod("buyLife", "you can buy a bonus life")]
    public static void BuyLife() => IfAllowed(() => Report(AppContext.Resolve<ShopService>().BuyLife(), "life purchased successfully", "failed to buy"));

    [ConsoleMethod("room", "Add decor")]
    public static void AddDecor([ShopItem(InventoryType.DECOR)] string decorId) => IfAllowed(() =>
        Report(Accepted(AppContext.Resolve<RoomService>().AddDecor(decorId)), "decor add successfully, item = " + decorId, "failed to add"));

    [ConsoleMethod("droom", "will delete room decor from user")]
    public static void RemoveDecor([ShopItem(InventoryType.DECOR)] string decorId) => IfAllowed(() =>
        Report(Accepted(AppContext.Resolve<RoomService>().RemoveDecor(decorId)), "decor delete successfully, item = " + decorId, "failed to delete"));

    [ConsoleMethod("showalert", "show alert")]
    public static void ShowAlert() => IfAllowed(() =>
        AppContext.Resolve<NotificationService>().ShowAlertNotification(AlertNotification.Create("test").Timeout(AlertNotification.DEFAULT_TIMEOUT).Get()));

    [ConsoleMethod("showProgress", "Showing test progreess Notification")]
    public static void ShowProgress(bool effect) => AppContext.Resolve<NotificationService>().ShowChristmasProgressNotification(
        ChristmasProgressNotification.Create(15, 45)
            .SetRewardIcon("Textures/UiTexture/Icons/txVkIcon@embeded")
            .NeedEffect(effect)
            .Timeout(TestProgressSeconds)
            .Get());

    [ConsoleMethod("christwin", "Show christmas win dialog")]
    public static void ShowSeasonWon() => ShowSeasonEnd(new ChristmasResultDto { Progress = 400, Level = 9 });

    [ConsoleMethod("firstbanner", "Show banner christmas")]
    public static void ShowSeasonBanner() => IfAllowed(() => AppContext.Resolve<DialogManager>().Show<ChristmasBannerDialog>());

    [ConsoleMethod("christlose", "Show christmas lose dialog")]
    public static void ShowSeasonLost() => ShowSeasonEnd(new ChristmasResultDto { Progress = 100, Level = 2 });

    private static void ShowSeasonEnd(ChristmasResultDto result) => IfAllowed(() => AppContext.Resolve<DialogManager>().Show<ChristmasChallengeEndReward>(result));

    private static void Report(IPromise work, string success, string failure) => work.Done(() => _logger.Info(success), error => _logger.Warn(failure, error));

    /// <summary>A refusal of the server counts as a failure.</summary>
    private static IPromise Accepted(IPromise<bool> answer) => answer.Then(accepted =>
    {
        if (!accepted) throw new InvalidOperationException("The server refused");
    });
}
