namespace Noxel.Console;

/// <summary>Commands that try out the outside components.</summary>
public static partial class ConsoleCommandFactory
{
    [ConsoleMethod("vad", "Validate cas integration")]
    public static void ValidateAdverts() => AppContext.Resolve<IAdMediation>().ValidateIntegration();

    [ConsoleMethod("firetoken", "Send test Firebase Token to server")]
    public static void SendPushToken(string token) => IfAllowed(() => AppContext.Resolve<PushNotificationEndpoint>().SaveFirebaseToken(token));

    /// <summary>A desktop has no crash reporter: what it would be told goes to the log.</summary>
    [ConsoleMethod("fcrash", "Make crash for firebase")]
    public static void ReportCrash() => _logger.Error("Non-fatal exception", new InvalidOperationException("This is TEST exception"));

    [ConsoleMethod("iask", "Asks ios permithions ")]
    public static void AskForTracking() => AppContext.Resolve<AdTrackingService>().AskPermission().Done(
        status => _logger.Warn("Method complited " + status), error => _logger.Error("Error while ask", error));
}
