/*
 * Holds the command table shared with the console window, and logs it as two aligned columns.
 */
namespace Noxel.Console;

/// <summary>The command that lists all commands.</summary>
public static class ConsoleHelp
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger("Console");

    public static CommandTable Commands { get; } = new(typeof(ConsoleCommandFactory), typeof(ConsoleHelp));

    [ConsoleMethod("help", "List all commands")]
    public static void ShowCommands()
    {
        // With a longest usage of 10 letters, the help texts start after 12.
        var width = Commands.Commands.Max(command => command.Usage.Length) + 2;
        foreach (var command in Commands.Commands) _logger.Info(command.Usage.PadRight(width) + command.Help);
    }
}
