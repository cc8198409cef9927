namespace Noxel.Console;

/// <summary>Commands that try out outside services: adverts, push messages, crash reports.</summary>
public static partial class ConsoleCommandFactory
{
    [ConsoleMethod("vad", "Ask the advert network for an answer")]
    public static void ValidateAdverts() => AppContext.Resolve<IAdMediation>().ValidateIntegration().Done(
        answer => _logger.Info(answer), error => _logger.Warn("No advert network answers", error));

    [ConsoleMethod("firetoken", "Give the server a token for push messages")]
    public static void SendPushToken(string token) => IfAllowed(() => AppContext.Resolve<PushNotificationEndpoint>().SaveFirebaseToken(token));

    /// <summary>A desktop has no crash reporter: what it would be told goes to the log.</summary>
    [ConsoleMethod("fcrash", "Log an error, to see where it goes")]
    public static void ReportCrash() => _logger.Error("An error for trial", new InvalidOperationException("Nothing is wrong: this error was asked for"));

    [ConsoleMethod("iask", "Ask whether adverts may follow the player")]
    public static void AskForTracking() => AppContext.Resolve<AdTrackingService>().AskPermission().Done(
        status => _logger.Warn("Answer: " + status), error => _logger.Error("Nobody answered", error));
}
