namespace Noxel.Console;

/// <summary>
/// The commands of the developer console. They use the same services as the game. Most check first whether the user may use
/// them; the game server checks those that it carries out once more.
/// </summary>
public static partial class ConsoleCommandFactory
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger("Console");

    /// <summary>Asked anew for each command: a role may be taken away while the game runs.</summary>
    public static IPromise<bool> IsConsoleAllowed()
    {
        if (!Config.Production) return Promise<bool>.Resolved(true);
        var answer = new Promise<bool>();
        AppContext.Resolve<UserService>().IsRoleAllowed(AclRole.ADMIN).Done(answer.Resolve, _ => { });
        return answer;
    }

    public static IPromise<bool> SendConsoleCommand(ConsoleCommand command) => AppContext.Resolve<ConsoleCommandEndpoint>().Execute(command);

    private static void IfAllowed(Action command) => IsConsoleAllowed().Done(allowed =>
    {
        if (allowed) command();
        else _logger.Info("You may not use this command");
    });

    /// <summary>For commands that need a house with the player in it.</summary>
    private static void InHouse(Action<NoxelWorld> command) => IfAllowed(() =>
    {
        if (Find<NoxelWorld>() is { Player: not null } world) command(world);
        else _logger.Info("World doesn't exist");
    });

    /// <summary>Finds a service that exists only on some screens. Null on the others.</summary>
    private static T? Find<T>() where T : EngineObject => new IoCProviderImpl<T>(typeof(T), "", AppContext.Container!).Get().OrNull();

    /// <summary>Null, and a line in the log, when the enum has no such value.</summary>
    private static T? Parse<T>(string name, Func<string, T> valueOf) where T : struct, Enum
    {
        try
        {
            var value = valueOf(name);
            return Enum.IsDefined(value) ? value : throw new ArgumentException($"Requested value '{name}' was not found.");
        }
        catch (Exception error) when (error is ArgumentException or OverflowException)
        {
            _logger.Info($"There is no {typeof(T).Name} '{name}'");
            return null;
        }
    }
}
