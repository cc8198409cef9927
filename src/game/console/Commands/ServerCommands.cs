/*
 * Builds a named command with its parameters, sends it to the game server and reacts to the yes or
 * no that comes back. Send suits commands that only need a warning on no and perhaps a step on
 * yes. Execute gives the bare answer to commands that handle it themselves. Both check the
 * permission first and go through SendConsoleCommand. Some commands then bring the client's own
 * services up to date, since the change was made on the server.
 */
namespace Noxel.Console;

/// <summary>Commands that the game server carries out.</summary>
public static partial class ConsoleCommandFactory
{
    [ConsoleMethod("skin", "Change the look of the monster")]
    public static void ChangeSkin([ShopItem(InventoryType.SKIN)] string skinId) =>
        Send(ConsoleCommand.Create("changeSkin").AddParam("skinId", skinId), "The monster can't wear that");

    [ConsoleMethod("buttons", "Set a player's buttons")]
    public static void SetButtons(int buttonsValue, int userId) =>
        Send(ConsoleCommand.Create("setButtons").AddParam("buttonsValue", buttonsValue).AddParam("userId", userId),
            "There is no such player, or nobody can have so many buttons",
            () =>
            {
                _logger.Info($"Player {userId} has {buttonsValue} buttons");
                // The player whose buttons changed may be the one signed in here, so the client's
                // own data is fetched again.
                AppContext.Resolve<SelfInfoService>().Update().Done();
            });

    [ConsoleMethod("vip", "Make a player a VIP")]
    public static void AddVip(int userId) =>
        Send(ConsoleCommand.Create("addVip").AddParam("userId", userId), $"There is no player {userId}");

    [ConsoleMethod("rvip", "End a player's VIP time")]
    public static void RemoveVip(int userId) =>
        Send(ConsoleCommand.Create("removeVip").AddParam("userId", userId), $"There is no player {userId}");

    [ConsoleMethod("progress", "Set points and level of the season")]
    public static void AddProgress(int progress, int level) =>
        Execute(ConsoleCommand.Create("addProgress").AddParam("progress", progress).AddParam("level", level), done =>
        {
            if (!done) _logger.Warn("The season could not be set");
            // Copies both values into the challenge that the client holds, so that it needn't be
            // loaded again. Without a challenge there is nothing to set.
            if (AppContext.Resolve<ChristmasChallengeService>().ChristmasChallenge is { } challenge) (challenge.Progress, challenge.Level) = (progress, level);
        });

    [ConsoleMethod("award", "Reach a level of the season")]
    public static void GiveAward(int level) =>
        Send(ConsoleCommand.Create("giveAward").AddParam("level", level), "There is no such level, or no season", () => _logger.Info($"Level {level} is reached"));

    /// <summary>
    /// Success is silent here; only a no is logged.
    /// </summary>
    [ConsoleMethod("christmasFinish", "End the season")]
    public static void FinishChristmas() => Execute(ConsoleCommand.Create("christmasFinish"), done =>
    {
        if (!done) _logger.Error("There is no season to end");
    });

    /// <summary>
    /// The hours go to the server as typed, with their sign. Afterwards the gift service is set up
    /// again to take in the moved time.
    /// </summary>
    [ConsoleMethod("hdaily", "Move the time of the last daily gift by hours, such as -24")]
    public static void MoveDailyGift(int hours) => Execute(ConsoleCommand.Create("hoursDaily").AddParam("hours", hours), done =>
    {
        if (!done) _logger.Warn("The gift could not be moved");
        AppContext.Resolve<DailyGiftService>().Initialize().Done();
    });

    /// <summary>
    /// Without a done step, a yes leaves no trace in the log, as with vip and skin.
    /// </summary>
    private static void Send(ConsoleCommand command, string refused, Action? done = null) => Execute(command, accepted =>
    {
        if (!accepted) _logger.Warn(refused);
        else done?.Invoke();
    });

    /// <summary>Checks here, too, whether the user may use the command: the server's "false" doesn't tell what was wrong.</summary>
    private static void Execute(ConsoleCommand command, Action<bool> done) => IfAllowed(() => SendConsoleCommand(command).Done(done));
}
