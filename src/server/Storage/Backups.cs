using System.Globalization;

namespace GameServer;

/// <summary>The data were damaged or gone when the server started.</summary>
/// <param name="DamagedFile">Where the damaged file is kept. Null when the file was gone.</param>
/// <param name="CopyMade">When the copy was made that took its place. Null when there was no copy, and the player starts anew.</param>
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
        // The copy is ready before the damaged file is moved away: if the server is killed in between, its next start finishes the job.
        var ready = _file + ".restored";
        if (!File.Exists(_file) && File.Exists(ready))
            File.Move(ready, _file);
        var state = Check(_file);
        if (state == State.Sound)
            return null;
        // The time is read first, since checking a file changes it.
        var (copy, made) = Newest(now).Select(file => (file, File.GetLastWriteTime(file))).FirstOrDefault(found => Check(found.file) == State.Sound);
        // Nothing is lost: this is the first start, or the first one was killed before it made the tables.
        if (copy == null && state == State.Empty)
            return null;
        if (copy != null)
            File.Copy(copy, ready, overwrite: true);
        var aside = string.Create(CultureInfo.InvariantCulture, $"{_file}.damaged-{DateTime.UtcNow:yyyyMMddHHmmss}");
        // The database file itself is moved last: the -wal file of the damaged one must never lie beside the copy.
        foreach (var suffix in new[] { "-wal", "-shm", "" })
        {
            if (File.Exists(_file + suffix))
                File.Move(_file + suffix, aside + suffix);
        }
        if (copy != null)
            File.Move(ready, _file);
        log.Note($"game.db was {(state == State.Empty ? "empty or gone" : $"damaged and is now {Path.GetFileName(aside)}")}; went on with {Path.GetFileName(copy) ?? "an empty one"}");
        return new DataLoss(state == State.Damaged ? aside : null, copy == null ? null : made);
    }

    /// <summary>Makes the first copy of a day. False when there is one already, or when it failed.</summary>
    public bool Make(Store store, DateTimeOffset now)
    {
        try
        {
            return !File.Exists(CopyOf(now)) && MakeOne(store, now);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // For instance a virus scanner has locked the new file. The game can be played all the same, and the next start tries again.
            log.Note($"no daily copy: {e.Message}");
            return false;
        }
    }

    /// <summary>Replaces the day's copy by one of the latest state.</summary>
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
        PrivateFolder.OpenFile(unfinished, FileShare.ReadWrite).Dispose();
        store.CopyTo(unfinished);
        File.Move(unfinished, copy, overwrite: true);
        foreach (var old in Newest(now).Skip(Kept))
            File.Delete(old);
        return true;
    }

    /// <summary>The file's name for a day, in the same calendar on all systems: some cultures count other years.</summary>
    private static string NameOf(DateTimeOffset day) => string.Create(CultureInfo.InvariantCulture, $"game-{day:yyyyMMdd}.db");

    /// <summary>The copies, the newest first. Those dated in the future were made while the clock was wrong and come last.</summary>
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

    // Error codes of SQLite.
    private const int Corrupt = 11;
    private const int NotADatabase = 26;
}
