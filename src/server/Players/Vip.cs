namespace GameServer;

internal static class Vip
{
    /// <summary>Prolongs the user's VIP status: the seconds are added to the time that is left.</summary>
    public static bool Extend(Db db, long user, int seconds, long now) =>
        db.Change("UPDATE user SET vip_until = MAX(vip_until, ?3) + ?2 WHERE id = ?1", user, seconds, now) > 0;

    public static bool Remove(Db db, long user) => db.Change("UPDATE user SET vip_until = 0 WHERE id = ?1", user) > 0;
}
