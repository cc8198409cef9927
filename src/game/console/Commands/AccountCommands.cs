/*
 * Lets a tester sign in with, link or unlink an account of five providers, with three commands for
 * each. A command only picks an AccountType and a name for the messages. It passes them to
 * Authenticate, Attach or Detach, which choose the call on IAuthFacade and the two texts. All
 * three end in Try, which checks the permission, runs the call and logs how it ended. Nothing is
 * kept between commands.
 */
namespace Noxel.Console;

/// <summary>Commands that try out signing in and linking accounts.</summary>
public static partial class ConsoleCommandFactory
{
    [ConsoleMethod("gauth", "Sign in with the Google account")]
    public static void GoogleAuth() => Authenticate(AccountType.GOOGLE, "Google");

    [ConsoleMethod("gatt", "Link the Google account")]
    public static void GoogleAttach() => Attach(AccountType.GOOGLE, "Google");

    [ConsoleMethod("gdett", "Unlink the Google account")]
    public static void GoogleDetach() => Detach(AccountType.GOOGLE, "Google");

    [ConsoleMethod("gpgauth", "Sign in with the Play Games account")]
    public static void PlayGamesAuth() => Authenticate(AccountType.GOOGLE_PLAY_GAMES, "Google play games");

    [ConsoleMethod("gpgatt", "Link the Play Games account")]
    public static void PlayGamesAttach() => Attach(AccountType.GOOGLE_PLAY_GAMES, "Google play games");

    [ConsoleMethod("gpgdett", "Unlink the Play Games account")]
    public static void PlayGamesDetach() => Detach(AccountType.GOOGLE_PLAY_GAMES, "Google play games");

    [ConsoleMethod("aauth", "Sign in with the Apple account")]
    public static void AppleAuth() => Authenticate(AccountType.APPLE, "Apple");

    [ConsoleMethod("aatt", "Link the Apple account")]
    public static void AppleAttach() => Attach(AccountType.APPLE, "Apple");

    [ConsoleMethod("adett", "Unlink the Apple account")]
    public static void AppleDetach() => Detach(AccountType.APPLE, "Apple");

    [ConsoleMethod("agcauth", "Sign in with the Game Center account")]
    public static void GameCenterAuth() => Authenticate(AccountType.APPLE_GAME_CENTER, "Apple Game Center");

    [ConsoleMethod("agcatt", "Link the Game Center account")]
    public static void GameCenterAttach() => Attach(AccountType.APPLE_GAME_CENTER, "Apple Game Center");

    [ConsoleMethod("agcdett", "Unlink the Game Center account")]
    public static void GameCenterDetach() => Detach(AccountType.APPLE_GAME_CENTER, "Apple Game Center");

    [ConsoleMethod("vcauth", "Sign in with the VK account")]
    public static void VkAuth() => Authenticate(AccountType.VK, "Vk");

    [ConsoleMethod("vcatt", "Link the VK account")]
    public static void VkAttach() => Attach(AccountType.VK, "Vk");

    [ConsoleMethod("vcdett", "Unlink the VK account")]
    public static void VkDetach() => Detach(AccountType.VK, "Vk");

    /// <summary>
    /// The type alone decides which account is used; the provider's name goes only into the log. So
    /// gauth asks for AccountType.GOOGLE and, if that works, logs "You are the owner of the Google
    /// account now".
    /// </summary>
    private static void Authenticate(AccountType type, string provider) =>
        Try(accounts => accounts.Authenticate(type), $"You are the owner of the {provider} account now", $"Signing in with {provider} failed").Done();

    private static void Attach(AccountType type, string provider) =>
        Try(accounts => accounts.Attach(type), $"The {provider} account is linked", $"Linking the {provider} account failed").Done();

    private static void Detach(AccountType type, string provider) =>
        Try(accounts => accounts.Detach(type), $"The {provider} account is unlinked", $"Unlinking the {provider} account failed").Done();

    /// <summary>Resolves after success and failure alike. These commands can change who is signed in, so the user must be allowed to use them, too.</summary>
    private static IPromise Try(Func<IAuthFacade, IPromise> operation, string success, string failure)
    {
        // Tells only that the attempt is over, not whether it worked. If IfAllowed turns the user
        // away, the operation isn't started and this promise stays open.
        var tried = new Promise();
        // The operation runs inside Then so that an exception thrown while finding the facade or
        // starting the call reaches the same error handler as a rejected promise. That handler
        // only logs, which turns the failure into a normal end, and so the last step resolves the
        // promise either way.
        IfAllowed(() => Promise.Resolved()
            .Then(() => operation(AppContext.Resolve<IAuthFacade>()))
            .Then(() => _logger.Warn(success), error => _logger.Error(failure, error))
            .Done(tried.Resolve));
        return tried;
    }
}
