using System.Globalization;

namespace GameServer;

/// <summary>The data were damaged or gone when the server started.</summary>
/// <param name="DamagedFile">Where it lies now. None when there was no file.</param>
/// <param name="CopyMade">When the copy was made with which the server went on. None when there was no copy.</param>
public sealed record DataLoss(string? DamagedFile, DateTime? CopyMade);

/// <summary>
/// Checks the database file before it is opened, replaces a damaged or lost one by the last sound copy, and keeps copies of three days.
/// </summary>
internal sealed class Backups(string folder, ServerLog log)
{
    private const int Kept = 3;

    private readonly string _file = Path.Combine(folder, "game.db");
    private readonly string _copies = Path.Combine(folder, "backup");

    public DataLoss? Restore(DateTimeOffset now)
    {
        // Lies ready before the damaged file goes, so that a start which is cut short here is finished by the next one.
        var ready = _file + ".restored";
        if (!File.Exists(_file) && File.Exists(ready))
            File.Move(ready, _file);
        var state = Check(_file);
        if (state == State.Sound)
            return null;
        var copy = Newest(now).FirstOrDefault(file => Check(file) == State.Sound);
        // A first start, or one that was cut short.
        if (copy == null && state == State.Empty)
            return null;
        if (copy != null)
            File.Copy(copy, ready, overwrite: true);
        var aside = string.Create(CultureInfo.InvariantCulture, $"{_file}.damaged-{DateTime.UtcNow:yyyyMMddHHmmss}");
        // The file itself goes last: what belongs to it must never meet the copy.
        foreach (var suffix in new[] { "-wal", "-shm", "" })
        {
            if (File.Exists(_file + suffix))
                File.Move(_file + suffix, aside + suffix);
        }
        if (copy != null)
            File.Move(ready, _file);
        log.Note($"game.db was {(state == State.Empty ? "empty or gone" : $"damaged and is now {Path.GetFileName(aside)}")}; went on with {Path.GetFileName(copy) ?? "an empty one"}");
        return new DataLoss(state == State.Damaged ? aside : null, copy == null ? null : File.GetLastWriteTime(copy));
    }

    /// <summary>The first copy of a day; the date in its name is that of the server's clock. False when none was made.</summary>
    public bool Make(Store store, DateTimeOffset now)
    {
        try
        {
            return !File.Exists(CopyOf(now)) && MakeOne(store, now);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // A virus scanner may hold what was just written: no reason not to play. The next start tries again.
            log.Note($"no daily copy: {e.Message}");
            return false;
        }
    }

    /// <summary>The last copy of a day, in place of the first.</summary>
    public void MakeLast(Store store, DateTimeOffset now)
    {
        try
        {
            MakeOne(store, now);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or Microsoft.Data.Sqlite.SqliteException)
        {
            log.Note($"no copy at the end: {e.Message}");
        }
    }

    private string CopyOf(DateTimeOffset now) => Path.Combine(_copies, NameOf(now));

    private bool MakeOne(Store store, DateTimeOffset now)
    {
        PrivateFolder.Make(_copies);
        var copy = CopyOf(now);
        var unfinished = copy + ".new";
        File.Delete(unfinished);
        store.CopyTo(unfinished);
        File.Move(unfinished, copy, overwrite: true);
        foreach (var old in Newest(now).Skip(Kept))
            File.Delete(old);
        return true;
    }

    /// <summary>The system's language may count the years differently.</summary>
    private static string NameOf(DateTimeOffset day) => string.Create(CultureInfo.InvariantCulture, $"game-{day:yyyyMMdd}.db");

    /// <summary>Copies from the future were made while the clock was wrong. They come last.</summary>
    private string[] Newest(DateTimeOffset now)
    {
        if (!Directory.Exists(_copies))
            return [];
        var today = NameOf(now);
        return [.. Directory.GetFiles(_copies, "game-*.db")
            .OrderBy(file => string.CompareOrdinal(Path.GetFileName(file), today) > 0)
            .ThenByDescending(file => file, StringComparer.Ordinal)];
    }

    private static State Check(string file)
    {
        if (new FileInfo(file) is not { Exists: true, Length: > 0 })
            return State.Empty;
        try
        {
            using var db = new Db(file);
            if (db.Value<string>("PRAGMA quick_check(1)") != "ok")
                return State.Damaged;
            return Schema.IsEmpty(db) ? State.Empty : State.Sound;
        }
        catch (Microsoft.Data.Sqlite.SqliteException e) when (e.SqliteErrorCode is Corrupt or NotADatabase)
        {
            return State.Damaged;
        }
    }

    private enum State
    {
        Sound,
        Empty,
        Damaged,
    }

    private const int Corrupt = 11;
    private const int NotADatabase = 26;
}
