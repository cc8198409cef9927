/*
 * Buys and hangs up shop goods, and shows the season's messages and dialogs for trial. Purchases
 * and decor changes start a service call and give its promise to Report, which logs one of two
 * texts when it settles. Decor changes pass through Accepted first, because their services answer
 * with a bool that may be false without any error. The message and dialog commands fill in sample
 * values here and hand them to NotificationService or DialogManager.
 */
namespace Noxel.Console;

/// <summary>Commands about the shop, decor, the season and messages.</summary>
public static partial class ConsoleCommandFactory
{
    private const int TestProgressSeconds = 15;

    [ConsoleMethod("buySkin", "Buy a look for the monster")]
    public static void BuySkin([ShopItem(InventoryType.SKIN)] string itemId) => IfAllowed(() =>
        Report(AppContext.Resolve<ShopService>().BuySkin(itemId), itemId + " is yours", itemId + " could not be bought"));

    [ConsoleMethod("buyDecor", "Buy a wallpaper")]
    public static void BuyDecor([ShopItem(InventoryType.DECOR)] string itemId) => IfAllowed(() =>
        Report(AppContext.Resolve<ShopService>().BuyDecor(itemId), itemId + " is yours", itemId + " could not be bought"));

    [ConsoleMethod("buyLife", "Buy one more day")]
    public static void BuyLife() => IfAllowed(() => Report(AppContext.Resolve<ShopService>().BuyLife(game: null), "You have one more day", "The day could not be bought"));

    /// <summary>
    /// The id is offered from the whole shop, not only from what the player owns, so a refusal is
    /// an expected answer.
    /// </summary>
    [ConsoleMethod("room", "Hang up a wallpaper")]
    public static void AddDecor([ShopItem(InventoryType.DECOR)] string decorId) => IfAllowed(() =>
        Report(Accepted(AppContext.Resolve<RoomService>().AddDecor(decorId)), decorId + " hangs", decorId + " could not be hung up"));

    [ConsoleMethod("droom", "Take a wallpaper down")]
    public static void RemoveDecor([ShopItem(InventoryType.DECOR)] string decorId) => IfAllowed(() =>
        Report(Accepted(AppContext.Resolve<RoomService>().RemoveDecor(decorId)), decorId + " is gone", decorId + " could not be taken down"));

    [ConsoleMethod("showalert", "Show a message")]
    public static void ShowAlert() => IfAllowed(() =>
        AppContext.Resolve<NotificationService>().ShowAlertNotification(AlertNotification.Create("test").Timeout(AlertNotification.DEFAULT_TIMEOUT).Get()));

    /// <summary>
    /// Needs no permission, unlike the other commands here. The numbers are samples, and only the
    /// effect can be chosen.
    /// </summary>
    [ConsoleMethod("showProgress", "Show a step of the season")]
    public static void ShowProgress(bool effect) => AppContext.Resolve<NotificationService>().ShowChristmasProgressNotification(
        ChristmasProgressNotification.Create(15, 45)
            .SetRewardIcon("Textures/UiTexture/Icons/txVkIcon@embeded")
            .NeedEffect(effect)
            .Timeout(TestProgressSeconds)
            .Get());

    /// <summary>
    /// The result is built here and only shown: 400 points and level 9 stand for a win, 100 points
    /// and level 2 for a loss in christlose.
    /// </summary>
    [ConsoleMethod("christwin", "Show the end of a season that was won")]
    public static void ShowSeasonWon() => ShowSeasonEnd(new ChristmasResultDto { Progress = 400, Level = 9 });

    [ConsoleMethod("firstbanner", "Show what the season is about")]
    public static void ShowSeasonBanner() => IfAllowed(() => AppContext.Resolve<DialogManager>().Show<ChristmasBannerDialog>());

    [ConsoleMethod("christlose", "Show the end of a season that was lost")]
    public static void ShowSeasonLost() => ShowSeasonEnd(new ChristmasResultDto { Progress = 100, Level = 2 });

    private static void ShowSeasonEnd(ChristmasResultDto result) => IfAllowed(() => AppContext.Resolve<DialogManager>().Show<ChristmasChallengeEndReward>(result));

    /// <summary>
    /// The work has already begun when it arrives here; this only waits for its end. Failures are
    /// logged as warnings together with their error.
    /// </summary>
    private static void Report(IPromise work, string success, string failure) => work.Done(() => _logger.Info(success), error => _logger.Warn(failure, error));

    /// <summary>A refusal of the server counts as a failure.</summary>
    private static IPromise Accepted(IPromise<bool> answer) => answer.Then(accepted =>
    {
        // An exception thrown inside Then rejects the promise that Then returned. That is how a
        // plain false reaches the failure branch of Report, and room warns that the wallpaper
        // "could not be hung up" instead of saying that it hangs.
        if (!accepted) throw new InvalidOperationException("The server refused");
    });
}
