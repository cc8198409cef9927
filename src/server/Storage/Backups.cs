namespace GameServer;

/// <summary>Checks the database file before it is opened, puts a damaged one aside and keeps three daily copies.</summary>
internal sealed class Backups(string folder, ServerLog log)
{
    private const int Kept = 3;

    private readonly string _file = Path.Combine(folder, "game.db");
    private readonly string _copies = Path.Combine(folder, "backup");

    public void Restore()
    {
        // Lies ready before the damaged file goes, so that a start which is cut short here is finished by the next one.
        var ready = _file + ".restored";
        if (!File.Exists(_file) && File.Exists(ready))
            File.Move(ready, _file);
        if (!File.Exists(_file) || IsSound(_file))
            return;
        var copy = Newest().FirstOrDefault(IsSound);
        if (copy != null)
            File.Copy(copy, ready, overwrite: true);
        var aside = $"{_file}.damaged-{DateTime.UtcNow:yyyyMMddHHmmss}";
        // The file itself goes last: what belongs to it must never meet the copy.
        foreach (var suffix in new[] { "-wal", "-shm", "" })
        {
            if (File.Exists(_file + suffix))
                File.Move(_file + suffix, aside + suffix);
        }
        if (copy != null)
            File.Move(ready, _file);
        log.Note($"game.db was damaged and is now {Path.GetFileName(aside)}; went on with {Path.GetFileName(copy) ?? "an empty one"}");
    }

    /// <summary>At most one copy a day; the date in its name is that of the server's clock.</summary>
    public void Make(Store store, DateTimeOffset now)
    {
        Directory.CreateDirectory(_copies);
        var copy = Path.Combine(_copies, $"game-{now:yyyyMMdd}.db");
        if (File.Exists(copy))
            return;
        var unfinished = copy + ".new";
        File.Delete(unfinished);
        store.CopyTo(unfinished);
        File.Move(unfinished, copy);
        foreach (var old in Newest().Skip(Kept))
            File.Delete(old);
    }

    private string[] Newest() =>
        Directory.Exists(_copies) ? [.. Directory.GetFiles(_copies, "game-*.db").OrderDescending(StringComparer.Ordinal)] : [];

    private static bool IsSound(string file)
    {
        try
        {
            using var db = new Db(file);
            return db.Value<string>("PRAGMA quick_check(1)") == "ok";
        }
        catch (Microsoft.Data.Sqlite.SqliteException e) when (e.SqliteErrorCode is Corrupt or NotADatabase)
        {
            return false;
        }
    }

    private const int Corrupt = 11;
    private const int NotADatabase = 26;
}
