namespace Noxel.Console;

/// <summary>Commands that try out signing in and linking accounts.</summary>
public static partial class ConsoleCommandFactory
{
    [ConsoleMethod("gauth", "google auth")]
    public static void GoogleAuth() => Authenticate(AccountType.GOOGLE, "Google");

    [ConsoleMethod("gatt", "google attach")]
    public static void GoogleAttach() => Attach(AccountType.GOOGLE, "Google").Done(() => _logger.Info("Invoke done "));

    [ConsoleMethod("gdett", "google detach")]
    public static void GoogleDetach() => Detach(AccountType.GOOGLE, "Google");

    [ConsoleMethod("gpgauth", "google play games auth")]
    public static void PlayGamesAuth() => Authenticate(AccountType.GOOGLE_PLAY_GAMES, "Google play games");

    [ConsoleMethod("gpgatt", "google play games attach")]
    public static void PlayGamesAttach() => Attach(AccountType.GOOGLE_PLAY_GAMES, "Google play games");

    [ConsoleMethod("gpgdett", "Google play games detach")]
    public static void PlayGamesDetach() => Detach(AccountType.GOOGLE_PLAY_GAMES, "Google play games");

    [ConsoleMethod("aauth", "Apple auth")]
    public static void AppleAuth() => Authenticate(AccountType.APPLE, "Apple");

    [ConsoleMethod("aatt", "Apple attach")]
    public static void AppleAttach() => Attach(AccountType.APPLE, "Apple");

    [ConsoleMethod("adett", "Apple detach")]
    public static void AppleDetach() => Detach(AccountType.APPLE, "Apple");

    [ConsoleMethod("agcauth", "Apple Game Center auth")]
    public static void GameCenterAuth() => Authenticate(AccountType.APPLE_GAME_CENTER, "Apple Game Center");

    [ConsoleMethod("agcatt", "Apple Game Center attach")]
    public static void GameCenterAttach() => Attach(AccountType.APPLE_GAME_CENTER, "Apple Game Center");

    [ConsoleMethod("agcdett", "Apple Game Center detach")]
    public static void GameCenterDetach() => Detach(AccountType.APPLE_GAME_CENTER, "Apple Game Center");

    [ConsoleMethod("vcauth", "Vk auth")]
    public static void VkAuth() => Authenticate(AccountType.VK, "Vk");

    [ConsoleMethod("vcatt", "Vk attach")]
    public static void VkAttach() => Attach(AccountType.VK, "Vk");

    [ConsoleMethod("vcdett", "Vk detach")]
    public static void VkDetach() => Detach(AccountType.VK, "Vk");

    private static void Authenticate(AccountType type, string provider) =>
        Try(accounts => accounts.Authenticate(type), provider + " auth success", provider + " auth error");

    private static IPromise Attach(AccountType type, string provider) =>
        Try(accounts => accounts.Attach(type), provider + " attached succesed", provider + " attached failed");

    private static void Detach(AccountType type, string provider) =>
        Try(accounts => accounts.Detach(type), provider + " detached succesed", provider + " detached failed");

    /// <summary>Resolves after either outcome. These change whose game this is, so they want the right, too.</summary>
    private static IPromise Try(Func<IAuthFacade, IPromise> operation, string success, string failure)
    {
        var tried = new Promise();
        IfAllowed(() => Promise.Resolved()
            .Then(() => operation(AppContext.Resolve<IAuthFacade>()))
            .Then(() => _logger.Warn(success), error => _logger.Error(failure, error))
            .Done(tried.Resolve));
        return tried;
    }
}
