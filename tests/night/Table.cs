/*
 * Condenses game records into two Markdown tables, then lines about all games together, then a
 * total that decides the exit code. Both tables take their rows from the same grouping by level
 * and temper, so they can be read side by side. Share, Shares and Middle turn counts and lists
 * into cells. The list must hold at least one game.
 */
namespace Noxel.Night;

/// <summary>Prints what many games show together.</summary>
internal static class Table
{
    /// <returns>0 when nothing went wrong.</returns>
    public static int Print(IReadOnlyList<GameRecord> games)
    {
        PrintBalance(games);
        PrintDetails(games);
        PrintAll(games);
        // A lost game is no failure; only stuck games and recorded errors make the result 1.
        var (stuck, errors) = (games.Count(game => game.Stuck != null), games.Sum(game => game.Errors.Count));
        Say($"{games.Count} games, {games.Count(HasWon)} won, {stuck} stuck, {errors} errors");
        return stuck + errors == 0 ? 0 : 1;
    }

    private static void Say(string line) => System.Console.WriteLine(line);

    private static bool HasWon(GameRecord game) => game.WayOut != null;

    /// <summary>
    /// Tuples compare the level first, then the temper. A combination without games gets no row.
    /// </summary>
    private static IEnumerable<IGrouping<(LevelDifficulty, Temper), GameRecord>> Rows(IReadOnlyList<GameRecord> games) =>
        games.GroupBy(game => (game.Order.Difficulty, game.Order.Temper)).OrderBy(row => row.Key);

    private static string Name((LevelDifficulty Level, Temper Temper) row) => $"| {row.Level.GetName()} | {row.Temper.ToString().ToLowerInvariant()} |";

    /// <summary>The figures for which the game has targets, such as how many players get out.</summary>
    private static void PrintBalance(IReadOnlyList<GameRecord> games)
    {
        Say("| Level | Player | Games | Out within 3 days | Out at all | Died of | Warned | Noises that brought the monster there | First sighting, s | A meeting every, s | Stuck | Errors |");
        Say("|---|---|---|---|---|---|---|---|---|---|---|---|");
        foreach (var row in Rows(games))
        {
            // Deaths are pooled over the row, so a game with many deaths weighs more in their
            // shares. The medians count each game once and leave out games without a sighting or a
            // meeting, which also avoids dividing by zero: 600 s with 4 meetings gives 150.
            var deaths = row.SelectMany(game => game.Deaths).ToList();
            Say($"{Name(row.Key)} {row.Count()} | {Share(row.Count(game => HasWon(game) && game.Days <= 3), row.Count())} | {Share(row.Count(HasWon), row.Count())} "
                + $"| {Shares(deaths.Select(death => death.How))} | {Share(deaths.Count(death => death.Warned), deaths.Count)} "
                + $"| {Share(row.Sum(game => game.NoisesFound), row.Sum(game => game.Noises))} "
                + $"| {Middle(row.Where(game => game.FirstSight != null).Select(game => game.FirstSight!.Value))} | {Middle(row.Where(game => game.Meetings > 0).Select(game => game.Played / game.Meetings))} "
                + $"| {row.Count(game => game.Stuck != null)} | {row.Sum(game => game.Errors.Count)} |");
        }
    }

    /// <summary>Figures that help to find out why a target is missed.</summary>
    private static void PrintDetails(IReadOnlyList<GameRecord> games)
    {
        Say("\n| Level | Player | Ways out | Days to win | Minutes a game | Deaths in 10 minutes | Chases a minute | Caught of all chases | Longest quiet, s | Died in |");
        Say("|---|---|---|---|---|---|---|---|---|---|");
        foreach (var row in Rows(games))
        {
            var deaths = row.SelectMany(game => game.Deaths).ToList();
            // Rates divide the row's totals rather than averaging games: 6 deaths in 120 minutes
            // give 0.50 in 10 minutes.
            var (chases, minutes) = (row.Sum(game => game.Chases), row.Sum(game => game.Played / 60));
            // "Caught" is recognised by words in Death.How, so rewording those texts changes this
            // column.
            Say($"{Name(row.Key)} {Shares(row.Where(HasWon).Select(game => game.WayOut!))} | {Middle(row.Where(HasWon).Select(game => (double)game.Days))} "
                + $"| {Middle(row.Select(game => game.Played / 60))} | {deaths.Count * 10 / minutes:0.00} | {chases / minutes:0.00} "
                + $"| {Share(deaths.Count(death => death.How.Contains("blow") || death.How.Contains("pulled")), chases)} "
                + $"| {Middle(row.Select(game => game.LongestQuiet))} | {Shares(deaths.Select(death => death.Room), 5)} |");
        }
    }

    private static void PrintAll(IReadOnlyList<GameRecord> games)
    {
        // A game whose process failed has only an order and a reason, and its zeros would distort
        // the memory median. If no game was played, the first stands in, so that MaxBy finds a
        // record.
        var played = games.Where(game => game.Played > 0).DefaultIfEmpty(games[0]).ToList();
        Say($"\nCaught in: {Shares(games.SelectMany(game => game.Deaths).Select(death => death.Room))}");
        Say($"Never used: {string.Join(", ", games.SelectMany(game => game.Useful).Except(games.SelectMany(game => game.Used)).Distinct().Order())}");
        // Stuck games are left out, since they may have ended before any meeting could happen.
        var never = games.Where(game => game is { Meetings: 0, Stuck: null }).Select(game => game.Order).ToList();
        if (never.Count > 0) Say($"Never met the monster: {string.Join("; ", never)}");
        Worst("Longest without anything new", game => game.LongestLull, "s");
        Worst("Slowest frame", game => game.SlowestFrame, "ms");
        // Picks the largest growth, not the highest end: 200 to 260 MB beats 500 to 520 MB.
        var greedy = played.MaxBy(game => game.LastMemory - game.FirstMemory)!;
        Say($"Memory: grew by {Middle(played.Select(game => game.LastMemory - game.FirstMemory))} MB, at most from {greedy.FirstMemory:0} to {greedy.LastMemory:0} MB ({greedy.Order})");
        foreach (var game in games)
        {
            // The text from "play" up to the order can be given to the program as arguments to run
            // that game again.
            if (game.Stuck != null) Say($"STUCK  play {game.Order}: {game.Stuck}");
            foreach (var error in game.Errors) Say($"ERROR  play {game.Order}, minute {error.Minute:0.0}, {error.Doing}: {error.Text}");
        }

        void Worst(string what, Func<GameRecord, Span> span, string unit)
        {
            var worst = played.MaxBy(game => span(game).Length)!;
            Say($"{what}: {span(worst).Length:0} {unit} ({worst.Order}, minute {span(worst).Minute:0.0})");
        }
    }

    /// <summary>
    /// Nothing to divide by shows as "-", which keeps it apart from a real 0 %.
    /// </summary>
    private static string Share(int part, int all) => all == 0 ? "-" : $"{100.0 * part / all:0} %";

    private static string Shares(IEnumerable<string> names, int most = int.MaxValue)
    {
        // Percentages refer to all names, also those that the limit cuts off, so a shortened list
        // may not add up to 100. Equal counts are sorted by name to keep the output stable.
        var all = names.ToList();
        return string.Join(", ", all.GroupBy(name => name).OrderByDescending(group => group.Count()).ThenBy(group => group.Key).Take(most)
            .Select(group => $"{group.Key} {Share(group.Count(), all.Count)}"));
    }

    /// <summary>
    /// The median, so that one extreme game hardly moves the figure. With an even count it takes
    /// the upper of the two middle values: 10, 20, 30, 40 gives 30.
    /// </summary>
    private static string Middle(IEnumerable<double> numbers)
    {
        var sorted = numbers.Order().ToList();
        return sorted.Count == 0 ? "-" : $"{sorted[sorted.Count / 2]:0}";
    }
}
