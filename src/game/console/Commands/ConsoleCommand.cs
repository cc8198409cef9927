namespace Noxel.Console.Model;

/// <summary>A command that the game server carries out.</summary>
public sealed class ConsoleCommand
{
    private ConsoleCommand(string command) => Command = command;

    public string Command { get; }

    /// <summary>Texts and whole numbers, in the order in which they were added.</summary>
    public OrderedDictionary<string, object> Params { get; } = [];

    public static ConsoleCommand Create(string command) => new(command);

    /// <summary>Each name can be given once.</summary>
    public ConsoleCommand AddParam(string name, object value)
    {
        Params.Add(name, value);
        return this;
    }
}
