namespace GameServer;

/// <summary>Changes how many buttons a player has.</summary>
internal static class Money
{
    public const int Most = 1_000_000_000;

    public static void Add(Db db, long user, long buttons) =>
        db.Change("UPDATE user SET buttons = MIN(buttons + ?2, ?3) WHERE id = ?1", user, buttons, Most);

    /// <summary>Takes the price, or takes nothing and answers false when the balance is too low.</summary>
    public static bool Take(Db db, long user, int price) =>
        db.Change("UPDATE user SET buttons = buttons - ?2 WHERE id = ?1 AND buttons >= ?2", user, price) > 0;
}
