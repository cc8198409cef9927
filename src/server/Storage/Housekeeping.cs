namespace GameServer;

/// <summary>What is done once at each start.</summary>
internal static class Housekeeping
{
    private const int Day = 86400;

    public static async Task Run(Store store, Backups backups, ServerOptions options)
    {
        var time = options.Clock.GetUtcNow();
        var now = time.ToUnixTimeSeconds();
        await store.Write(db =>
        {
            // Tokens of admins outlive the server that made them so.
            if (!options.Admin)
                db.Change("UPDATE user SET role = 0 WHERE role <> 0");
            // A day longer than they hold, so that a game that slept learns that its token ran out.
            db.Change("DELETE FROM token WHERE expires < ?1", now - Day);
            db.Change("DELETE FROM call WHERE created < ?1", now - Day);
            return db.Change("DELETE FROM ad_view WHERE created < ?1", now - 30 * Day);
        });
        // Inside a change, so that of two servers in one folder only one makes the copy.
        await store.Write(_ => backups.Make(store, time));
    }
}
