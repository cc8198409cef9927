/*
 * Starts 200 purchases, ends the game a few frames into each and signs in again, so that open
 * orders can be taken up. Afterwards the server's database is compared with the player's buttons
 * and VIP time.
 */
using GameServer;
using Microsoft.Data.Sqlite;

namespace Noxel.Tests.Game.Services;

/// <summary>The game is killed again and again, at any moment of a purchase.</summary>
public sealed class PurchaseKillTests() : PurchaseFixture(StoreMode.Open)
{
    private const int Kills = 200;
    /// <summary>
    /// Thirty days of 86400 seconds.
    /// </summary>
    private const int VipSeconds = 2592000;

    [Fact]
    public void The_player_gets_everything_that_he_paid_for_exactly_once()
    {
        // The fixed seed gives the same purchases and pauses in each run.
        var random = new Random(1);
        for (var kill = 0; kill < Kills; kill++)
        {
            _ = random.Next(3) switch
            {
                0 => BuyPack(),
                1 => BuyPack("pack500"),
                _ => Get<VipService>().UpdateVip(),
            };
            // The store doesn't ask again about an order that was paid before the game was killed.
            if (Host.RunUntil(() => Scenes.Find(IFakeStoreDialog.CanvasName) != null, 0.2)) Press("BuyButton");
            Frames(random.Next(6));
            BeginAnew();
            SignIn();
            Open();
        }
        Frames(100);
        Assert.Null(Outcome(Get<SelfInfoService>().Update()));
        var vipEnd = new DateTimeOffset(Get<SelfInfo>().VipInfo!.FinishTime).ToUnixTimeSeconds();
        // The server is stopped before its database is opened and read directly.
        StopServer();

        using var books = new SqliteConnection($"Data Source={Path.Combine(ServerFolder, "game.db")};Pooling=False");
        books.Open();
        Assert.Equal(0, Count("store_order WHERE state <> 'finished' OR transaction_id NOT IN (SELECT transaction_id FROM purchase)"));
        Assert.Equal(Count("store_order"), Count("purchase"));
        Assert.InRange(Count("purchase"), Kills / 4, Kills);
        // A new player has 50 buttons, and the larger pack pays 550 and not 500.
        Assert.Equal(50 + Sold("buttons100") * 100 + Sold("buttons500") * 550, Money);
        var firstVip = Number("SELECT MIN(created) FROM purchase WHERE product_id = 'noxel.vip'");
        // VIP periods follow each other without a gap or overlap, so three sales end 90 days after
        // the first.
        Assert.Equal(firstVip + Sold("vip") * VipSeconds, vipEnd);

        long Sold(string product) => Count($"purchase WHERE product_id = 'noxel.{product}'");
        long Count(string of) => Number("SELECT COUNT(*) FROM " + of);
        long Number(string sql)
        {
            using var query = books.CreateCommand();
            query.CommandText = sql;
            return (long)query.ExecuteScalar()!;
        }
    }
}
