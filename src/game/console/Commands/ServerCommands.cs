namespace Noxel.Console;

/// <summary>Commands that the game server carries out.</summary>
public static partial class ConsoleCommandFactory
{
    [ConsoleMethod("skin", "change skin to monster")]
    public static void ChangeSkin([ShopItem(InventoryType.SKIN)] string skinId) =>
        Send(ConsoleCommand.Create("changeSkin").AddParam("skinId", skinId), "Can't give skin to user");

    [ConsoleMethod("buttons", "Set buttons. [buttons {value} userID {userId}]")]
    public static void SetButtons(int buttonsValue, int userId) =>
        Send(ConsoleCommand.Create("setButtons").AddParam("buttonsValue", buttonsValue).AddParam("userId", userId),
            "Can't set buttons. User does't exist or buttons is negative",
            () =>
            {
                _logger.Info($"Set buttons {buttonsValue} for user {userId} completed succes");
                AppContext.Resolve<SelfInfoService>().Update().Done();
            });

    [ConsoleMethod("vip", "Give vip to user ")]
    public static void AddVip(int userId) =>
        Send(ConsoleCommand.Create("addVip").AddParam("userId", userId), $"Can't add vip to user {userId}. He does't exists");

    [ConsoleMethod("rvip", "Remove  user's vip  ")]
    public static void RemoveVip(int userId) =>
        Send(ConsoleCommand.Create("removeVip").AddParam("userId", userId), $"Can't remove vip to user {userId}");

    [ConsoleMethod("progress", "Give the progress to chrismas")]
    public static void AddProgress(int progress, int level) =>
        SendConsoleCommand(ConsoleCommand.Create("addProgress").AddParam("progress", progress).AddParam("level", level)).Done(done =>
        {
            if (!done) _logger.Warn("Can't add give progress ");
            if (AppContext.Resolve<ChristmasChallengeService>().ChristmasChallenge is { } challenge) (challenge.Progress, challenge.Level) = (progress, level);
        });

    [ConsoleMethod("award", "Level up christmasTree")]
    public static void GiveAward(int level) =>
        Send(ConsoleCommand.Create("giveAward").AddParam("level", level), "Can't add level", () => _logger.Warn("Level added "));

    [ConsoleMethod("christmasFinish", "Finish the christmas challenge")]
    public static void FinishChristmas() => SendConsoleCommand(ConsoleCommand.Create("christmasFinish")).Done(done =>
    {
        if (!done) _logger.Error("Can't finish christmas challenge");
    });

    [ConsoleMethod("hdaily", "Change take time dayily gift on hours. Can be -3  or 3 hour")]
    public static void MoveDailyGift(int hours) => SendConsoleCommand(ConsoleCommand.Create("hoursDaily").AddParam("hours", hours)).Done(done =>
    {
        if (!done) _logger.Warn("Can't add give progress ");
        AppContext.Resolve<DailyGiftService>().Initialize().Done();
    });

    private static void Send(ConsoleCommand command, string refused, Action? done = null) => SendConsoleCommand(command).Done(accepted =>
    {
        if (!accepted) _logger.Warn(refused);
        else done?.Invoke();
    });
}
