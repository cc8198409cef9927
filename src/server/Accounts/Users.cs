namespace GameServer;

internal static class Users
{
    /// <summary>Adds a user and returns the id. Nobody can sign in as this user until an account is linked.</summary>
    public static long Add(Db db, string? name, string country, int buttons, long now)
    {
        db.Change("INSERT INTO user (login, name, role, country, buttons, vip_until, skin, created) VALUES (?1, ?2, 0, ?3, ?4, 0, ?5, ?6)",
            "u" + Convert.ToHexStringLower(Guid.NewGuid().ToByteArray()[..8]), name, country, buttons, Skins.Default, now);
        return db.Value<long>("SELECT last_insert_rowid()");
    }
}
