using System.Globalization;

namespace GameServer;

/// <summary>Start and end in Unix seconds. At the end the season is over.</summary>
internal sealed record Season(long Start, long End)
{
    public bool IsRunning(long now) => now >= Start && now < End;
}

internal sealed class SeasonCalendar(SeasonMode mode)
{
    /// <summary>The running season, else the one that ended last, or none when seasons are off.</summary>
    public Season? Latest(Db db, long now)
    {
        if (mode == SeasonMode.Off)
            return null;
        var year = DateTimeOffset.FromUnixTimeSeconds(now).Year;
        var season = new[] { InYear(year), InYear(year - 1) }.First(s => s.Start <= now);
        var end = db.Value<string>("SELECT value FROM meta WHERE key = ?1", EndKey(season));
        return end == null ? season : season with { End = long.Parse(end, CultureInfo.InvariantCulture) };
    }

    /// <summary>Ends the running season for everybody. The game then shows all players their results, even if they have seen them.</summary>
    public bool Finish(Db db, long now)
    {
        if (Latest(db, now) is not { } season || !season.IsRunning(now))
            return false;
        db.Change("INSERT INTO meta VALUES (?1, ?2)", EndKey(season), now.ToString(CultureInfo.InvariantCulture));
        db.Change("UPDATE season SET watched = 0 WHERE season_start = ?1", season.Start);
        return true;
    }

    private static string EndKey(Season season) => $"seasonEnd.{season.Start}";

    private Season InYear(int year) => mode == SeasonMode.On
        ? new Season(Midnight(year, 1, 1), Midnight(year + 1, 1, 1))
        : new Season(Midnight(year, 12, 10), Midnight(year + 1, 1, 11));

    private static long Midnight(int year, int month, int day) => new DateTimeOffset(year, month, day, 0, 0, 0, TimeSpan.Zero).ToUnixTimeSeconds();
}
