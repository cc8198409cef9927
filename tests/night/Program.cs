/*
 * Runs simulated games in one of three modes, chosen by the first argument. Without "play" or
 * "record" it deals out orders and hands them to Lane, which starts this same program once per
 * game in record mode and reads the JSON that it prints. "play" runs a single game in this process
 * and shows its events. Table then sums up the records and, like "play", yields exit code 1 after
 * a stuck game or an error.
 */
using System.Globalization;
using System.Text.Json;

namespace Noxel.Night;

internal static class Program
{
    private static readonly LevelDifficulty[] _difficulties =
        [LevelDifficulty.EASY, LevelDifficulty.NORMAL, LevelDifficulty.HARD, LevelDifficulty.EXTREME, LevelDifficulty.NIGHTMARE];

    /// <summary>After this time no further game begins. The last ones take a few minutes more, so that a night takes half an hour.</summary>
    private static readonly TimeSpan _lastStart = TimeSpan.FromMinutes(25);

    private static int Main(string[] arguments)
    {
        // Lane passes Order.Minutes to the child as text and Read parses it there, so both must
        // agree on the decimal sign.
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        return arguments switch
        {
            ["play", .. var order] => PlayAgain(Read(order)),
            [Lane.Record, .. var order] => PlayForRecord(Read(order)),
            _ => PlayMany(arguments),
        };
    }

    /// <summary>Plays one game and prints all that happens in it, for a person who watches.</summary>
    private static int PlayAgain(Order order)
    {
        var record = new Game(order, System.Console.WriteLine).Play();
        Table.Print([record]);
        return record.Stuck == null && record.Errors.Count == 0 ? 0 : 1;
    }

    private static int PlayForRecord(Order order)
    {
        // Lane deserializes the whole standard output, so anything the game itself prints must not
        // reach it. The real writer is kept for the one line of JSON.
        var output = System.Console.Out;
        System.Console.SetOut(TextWriter.Null);
        var record = new Game(order, static _ => { }).Play();
        output.WriteLine(JsonSerializer.Serialize(record));
        // A stuck game also returns 0: on any other code Lane drops the output and reports that
        // the program ended.
        return 0;
    }

    private static int PlayMany(string[] arguments)
    {
        // A missing argument and "all" both mean the default, so "30 all hard" plays seeds 1 to 30
        // on hard with each temper.
        string? Argument(int at) => arguments.Length > at && arguments[at] != "all" ? arguments[at] : null;
        var (count, first) = (int.Parse(Argument(0) ?? "15"), int.Parse(Argument(1) ?? "1"));
        var kinds = (
            from difficulty in Argument(2) is { } level ? [LevelDifficultyExtensions.ValueOf(level)] : _difficulties
            from temper in Argument(3) is { } name ? [Enum.Parse<Temper>(name, ignoreCase: true)] : Enum.GetValues<Temper>()
            select (difficulty, temper)).ToArray();
        // Kinds are dealt in turn, temper changing fastest. A count below the number of kinds
        // therefore leaves out the last ones, the hardest levels first.
        var orders = Enumerable.Range(0, count).Select(i => new Order(first + i, kinds[i % kinds.Length].difficulty, kinds[i % kinds.Length].temper, float.MaxValue));
        var records = Lane.PlayAll([.. orders], Environment.ProcessorCount, _lastStart);
        if (records.Count < count) System.Console.WriteLine($"Only {records.Count} of {count} games were played: the night was over\n");
        return Table.Print(records);
    }

    /// <summary>
    /// Expects the words in the order that Order.ToString writes them, with the minutes as an
    /// optional fourth; without them the game has no time limit.
    /// </summary>
    private static Order Read(string[] words) => new(
        int.Parse(words[0]), LevelDifficultyExtensions.ValueOf(words[1]), Enum.Parse<Temper>(words[2], ignoreCase: true), words.Length > 3 ? float.Parse(words[3]) : float.MaxValue);
}
