using System.Collections.Concurrent;

namespace GameServer;

/// <summary>The database: any number of readers, one writer at a time, each in one transaction.</summary>
internal sealed class Store : IDisposable
{
    private readonly string _file;
    private readonly Db _writer;
    private readonly SemaphoreSlim _writing = new(1);
    private readonly ConcurrentBag<Db> _readers = [];

    public Store(string file)
    {
        _file = file;
        if (!File.Exists(file))
            PrivateFolder.OpenFile(file, FileShare.ReadWrite).Dispose();
        _writer = new Db(file);
        Schema.Prepare(_writer);
    }

    public T Read<T>(Func<Db, T> work)
    {
        var db = _readers.TryTake(out var idle) ? idle : new Db(_file);
        try
        {
            return InTransaction(db, "BEGIN", work);
        }
        finally
        {
            _readers.Add(db);
        }
    }

    /// <summary>When this returns, the change is on the disk; when it throws, nothing has changed.</summary>
    public async Task<T> Write<T>(Func<Db, T> work)
    {
        await _writing.WaitAsync();
        try
        {
            return InTransaction(_writer, "BEGIN IMMEDIATE", work);
        }
        finally
        {
            _writing.Release();
        }
    }

    public void CopyTo(string file)
    {
        using var db = new Db(_file);
        db.Change("VACUUM INTO ?1", file);
    }

    public void Dispose()
    {
        while (_readers.TryTake(out var db))
            db.Dispose();
        _writer.Dispose();
        _writing.Dispose();
    }

    private static T InTransaction<T>(Db db, string begin, Func<Db, T> work)
    {
        db.Change(begin);
        try
        {
            var result = work(db);
            db.Change("COMMIT");
            return result;
        }
        catch
        {
            Rollback(db);
            throw;
        }
    }

    private static void Rollback(Db db)
    {
        try
        {
            db.Change("ROLLBACK");
        }
        catch (Microsoft.Data.Sqlite.SqliteException)
        {
            // A full disk or a failed commit has already ended the transaction.
        }
    }
}
