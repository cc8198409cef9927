namespace GameServer;

internal static class Schema
{
    /// <summary>
    /// Must stay above 0, which marks an empty file. Raising it does not alter existing files,
    /// since Prepare makes tables only at version 0.
    /// </summary>
    private const int Version = 1;

    /// <summary>
    /// Inserts without column names, such as the one in Inventory.Add, depend on the order of
    /// columns. The key of item is the conflict which that insert turns into a higher count, and
    /// its check on count is why Inventory.Use deletes the row of a last boost instead of lowering
    /// it to 0. The references are enforced because Db switches foreign keys on for each
    /// connection.
    /// </summary>
    private const string Tables = """
        CREATE TABLE user (
            id INTEGER PRIMARY KEY AUTOINCREMENT, login TEXT NOT NULL UNIQUE, name TEXT, role INTEGER NOT NULL,
            country TEXT NOT NULL, buttons INTEGER NOT NULL CHECK (buttons >= 0), vip_until INTEGER NOT NULL,
            skin TEXT NOT NULL, created INTEGER NOT NULL);
        CREATE TABLE account (
            type INTEGER, account_id TEXT, user_id INTEGER NOT NULL REFERENCES user,
            PRIMARY KEY (type, account_id), UNIQUE (user_id, type)) WITHOUT ROWID;
        CREATE TABLE token (hash BLOB PRIMARY KEY, user_id INTEGER NOT NULL REFERENCES user, expires INTEGER NOT NULL) WITHOUT ROWID;
        CREATE TABLE item (
            user_id INTEGER REFERENCES user, item_id TEXT, type INTEGER NOT NULL, count INTEGER NOT NULL CHECK (count > 0),
            PRIMARY KEY (user_id, item_id)) WITHOUT ROWID;
        CREATE TABLE boost (user_id INTEGER REFERENCES user, id TEXT, position INTEGER NOT NULL, PRIMARY KEY (user_id, id)) WITHOUT ROWID;
        CREATE TABLE decor (user_id INTEGER REFERENCES user, id TEXT, position INTEGER NOT NULL, PRIMARY KEY (user_id, id)) WITHOUT ROWID;
        CREATE TABLE snapshot (user_id INTEGER PRIMARY KEY REFERENCES user, saved INTEGER NOT NULL, data BLOB NOT NULL);
        CREATE TABLE completed_level (user_id INTEGER REFERENCES user, difficulty INTEGER, PRIMARY KEY (user_id, difficulty)) WITHOUT ROWID;
        CREATE TABLE spawn_scenario (
            user_id INTEGER REFERENCES user, scenario_id TEXT, difficulty INTEGER, seed INTEGER NOT NULL,
            PRIMARY KEY (user_id, scenario_id, difficulty)) WITHOUT ROWID;
        CREATE TABLE rating (
            user_id INTEGER REFERENCES user, difficulty INTEGER, rating INTEGER NOT NULL, game_days INTEGER NOT NULL,
            game_time INTEGER NOT NULL, quest_rating INTEGER NOT NULL, quests TEXT NOT NULL, options TEXT NOT NULL,
            country TEXT NOT NULL, saved INTEGER NOT NULL, PRIMARY KEY (user_id, difficulty)) WITHOUT ROWID;
        CREATE INDEX rating_top ON rating (difficulty, rating DESC);
        CREATE TABLE daily_gift (user_id INTEGER PRIMARY KEY REFERENCES user, day INTEGER NOT NULL, status INTEGER NOT NULL, take_time INTEGER NOT NULL);
        CREATE TABLE season (
            user_id INTEGER REFERENCES user, season_start INTEGER, progress INTEGER NOT NULL, level INTEGER NOT NULL,
            tree INTEGER NOT NULL, watched INTEGER NOT NULL DEFAULT 0, PRIMARY KEY (user_id, season_start)) WITHOUT ROWID;
        CREATE TABLE season_gift (
            user_id INTEGER, season_start INTEGER, level INTEGER, award_id TEXT NOT NULL, award_type INTEGER NOT NULL,
            PRIMARY KEY (user_id, season_start, level),
            FOREIGN KEY (user_id, season_start) REFERENCES season) WITHOUT ROWID;
        CREATE TABLE ad_view (
            view_id TEXT PRIMARY KEY, user_id INTEGER NOT NULL REFERENCES user, ad_id TEXT NOT NULL, state TEXT NOT NULL,
            created INTEGER NOT NULL) WITHOUT ROWID;
        CREATE TABLE purchase (
            transaction_id TEXT PRIMARY KEY, user_id INTEGER NOT NULL REFERENCES user, product_id TEXT NOT NULL,
            created INTEGER NOT NULL) WITHOUT ROWID;
        CREATE TABLE call (
            user_id INTEGER REFERENCES user, call_id TEXT, path TEXT NOT NULL, answer BLOB NOT NULL, created INTEGER NOT NULL,
            PRIMARY KEY (user_id, call_id)) WITHOUT ROWID;
        CREATE TABLE meta (key TEXT PRIMARY KEY, value TEXT NOT NULL) WITHOUT ROWID;
        """;

    /// <summary>
    /// A file with a length above 0 can still be empty in this sense, if the server was killed
    /// before Prepare committed.
    /// </summary>
    public static bool IsEmpty(Db db) => VersionOf(db) == 0;

    /// <summary>Makes the tables of a new file. A file of a later version is refused, not guessed at.</summary>
    public static void Prepare(Db db)
    {
        // Takes the write lock before the version is read. If two servers start on the same new
        // file, the second waits, then reads 1 and skips the tables; otherwise both could read 0,
        // and the second would fail on tables that exist.
        db.Script("BEGIN IMMEDIATE");
        var version = VersionOf(db);
        // The version is set in the same transaction as the tables, so a start that is cut short
        // leaves neither, and the next one begins again from 0.
        if (version == 0)
            db.Script(Tables + $"PRAGMA user_version = {Version};");
        // Ends the transaction before the check below can throw. For a file of version 2 nothing
        // was written, so this only gives back the lock.
        db.Script("COMMIT");
        if (version > Version)
            throw new InvalidOperationException($"The server's data is of version {version}; this program knows version {Version}.");
    }

    private static long VersionOf(Db db) => db.Value<long>("PRAGMA user_version");
}
