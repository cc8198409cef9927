namespace GameServer;

/// <summary>Deletes old records and makes the daily copy. Runs once at each start.</summary>
internal static class Housekeeping
{
    private const int Day = 86400;

    public static async Task Run(Store store, Backups backups, ServerOptions options)
    {
        var time = options.Clock.GetUtcNow();
        var now = time.ToUnixTimeSeconds();
        await store.Write(db =>
        {
            // Users keep the admin role, and their tokens, from an earlier start with --admin.
            if (!options.Admin)
                db.Change("UPDATE user SET role = 0 WHERE role <> 0");
            // Expired tokens are kept for a day, so that a game which wakes from sleep is told "expired", not "unknown".
            db.Change("DELETE FROM token WHERE expires < ?1", now - Day);
            db.Change("DELETE FROM call WHERE created < ?1", now - Day);
            return db.Change("DELETE FROM ad_view WHERE created < ?1", now - 30 * Day);
        });
        // Within a write transaction, so that of two servers on the same folder only one makes the copy.
        await store.Write(_ => backups.Make(store, time));
    }
}
