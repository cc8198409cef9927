using System.Reflection;
using System.Text;

namespace Noxel.Console;

/// <summary>All commands. Finds the one that a line names, calls it, and helps to type it.</summary>
public sealed class CommandTable
{
    private readonly Dictionary<string, ConsoleMethod> _byName;

    /// <param name="owners">Classes whose marked methods are the commands.</param>
    public CommandTable(params Type[] owners)
    {
        Commands = [.. owners.SelectMany(owner => owner.GetMethods(BindingFlags.Public | BindingFlags.Static))
            .Select(method => (Method: method, Mark: method.GetCustomAttribute<ConsoleMethodAttribute>()))
            .Where(command => command.Mark != null)
            .Select(command => new ConsoleMethod(command.Mark!.Name, command.Mark.Help, command.Method))
            .OrderBy(command => command.Name, StringComparer.OrdinalIgnoreCase)];
        _byName = Commands.ToDictionary(command => command.Name, StringComparer.OrdinalIgnoreCase);
    }

    public IReadOnlyList<ConsoleMethod> Commands { get; }

    public ConsoleMethod? Find(string name) => _byName.GetValueOrDefault(name);

    /// <exception cref="FormatException">There is no such command, or its parameters don't fit.</exception>
    public void Run(string line)
    {
        var words = Split(line);
        if (words.Count == 0) return;
        var command = Find(words[0]) ?? throw new FormatException($"There is no command '{words[0]}'. {Advise(words[0])}");
        command.Call(words[1..]);
    }

    /// <summary>The lines that the typed one can become when its last word is completed.</summary>
    public List<string> Complete(string line)
    {
        var at = line.LastIndexOf(' ') + 1;
        var (before, word) = (line[..at], line[at..]);
        var words = Split(before);
        var choices = words.Count == 0 ? Commands.Select(command => command.Name) : Find(words[0])?.ChoicesFor(words.Count - 1) ?? [];
        return [.. choices.Where(choice => choice.StartsWith(word, StringComparison.OrdinalIgnoreCase)).Distinct().Select(choice => before + choice)];
    }

    /// <summary>Splits a line at its blanks, but not between quotation marks.</summary>
    private static List<string> Split(string line)
    {
        var words = new List<string>();
        StringBuilder? word = null;
        var quoted = false;
        foreach (var c in line)
        {
            if (c == '"')
            {
                quoted = !quoted;
                word ??= new StringBuilder();
            }
            else if (quoted || !char.IsWhiteSpace(c))
            {
                (word ??= new StringBuilder()).Append(c);
            }
            else if (word != null)
            {
                words.Add(word.ToString());
                word = null;
            }
        }
        if (word != null) words.Add(word.ToString());
        return words;
    }

    private string Advise(string name)
    {
        var near = Commands.Select(command => command.Name)
            .Where(known => known.Contains(name, StringComparison.OrdinalIgnoreCase) || name.Contains(known, StringComparison.OrdinalIgnoreCase) || Distance(known, name) <= 1 + name.Length / 5)
            .OrderBy(known => Distance(known, name)).Take(4).ToList();
        return near.Count > 0 ? $"Did you mean {string.Join(", ", near)}?" : "Type help to see them all.";
    }

    /// <summary>How many letters must be typed, deleted or changed to get from one to the other.</summary>
    private static int Distance(string a, string b)
    {
        var row = Enumerable.Range(0, b.Length + 1).ToArray();
        for (var i = 1; i <= a.Length; i++)
        {
            var diagonal = row[0]++;
            for (var j = 1; j <= b.Length; j++)
            {
                var changed = diagonal + (char.ToLowerInvariant(a[i - 1]) == char.ToLowerInvariant(b[j - 1]) ? 0 : 1);
                diagonal = row[j];
                row[j] = Math.Min(changed, Math.Min(row[j], row[j - 1]) + 1);
            }
        }
        return row[^1];
    }
}
