using System.Globalization;
using System.Xml.Linq;

namespace GameServer;

/// <summary>How the imitated store behaves.</summary>
public enum StoreMode
{
    /// <summary>There is no store.</summary>
    Off,
    Open,
    /// <summary>Refuses every payment.</summary>
    Declines,
    /// <summary>Pays each buyer back before the goods are handed out.</summary>
    Refunds,
    /// <summary>Answers after some seconds.</summary>
    Late,
}

/// <summary>
/// Imitates a store that takes real money. An order stays open until the game confirms that it has handed out the goods: a game
/// that was closed before learns of the order at its next start.
/// </summary>
internal sealed class DevStore(GameData data, Secrets secrets, StoreMode mode)
{
    private const int LateSeconds = 8;
    private const string Paid = "paid";
    private const string Finished = "finished";

    private enum Answer
    {
        Paid,
        Declined,
    }

    /// <summary>Makes the table of orders. It isn't part of the game's own data, so a server without a store doesn't have it.</summary>
    public bool Open(Db db)
    {
        if (mode == StoreMode.Off)
            return false;
        db.Script("""
            CREATE TABLE IF NOT EXISTS store_order (
                transaction_id TEXT PRIMARY KEY, user_id INTEGER NOT NULL REFERENCES user, product_id TEXT NOT NULL,
                state TEXT NOT NULL, created INTEGER NOT NULL) WITHOUT ROWID;
            CREATE INDEX IF NOT EXISTS store_order_open ON store_order (user_id, product_id) WHERE state = 'paid';
            """);
        return true;
    }

    public void AddTo(CallTable calls)
    {
        calls.Add("store/products", CallKind.Read, Products);
        if (mode == StoreMode.Off)
            return;
        calls.Add("store/pay", CallKind.Once, Pay);
        calls.Add("store/finish", CallKind.Write, Finish);
    }

    /// <summary>Whether this store has signed a receipt for exactly this buyer, product and transaction.</summary>
    public bool Knows(Call call, string product, string transaction, string? signature) => mode != StoreMode.Off
        && signature != null
        && Secrets.Same(Sign(call.UserId, product, transaction), signature);

    public bool PaidBack => mode == StoreMode.Refunds;

    private object Products(Call call)
    {
        if (mode == StoreMode.Off)
            return Array.Empty<object>();
        var language = call.Id("language");
        var open = call.Db.List("SELECT product_id, transaction_id FROM store_order WHERE user_id = ?1 AND state = ?2 ORDER BY created",
            row => (Product: row.GetString(0), Transaction: row.GetString(1)), call.UserId, Paid).ToLookup(order => order.Product, order => order.Transaction);
        return data.StoreCatalog.Elements().Select(product =>
        {
            var id = product.Attribute("id")!.Value;
            var text = product.Elements().FirstOrDefault(t => t.Attribute("lang")!.Value == language) ?? product.Elements().First();
            var transaction = open[id].FirstOrDefault();
            return new
            {
                id,
                title = text.Attribute("title")!.Value,
                description = text.Attribute("description")!.Value,
                price = decimal.Parse(product.Attribute("price")!.Value, CultureInfo.InvariantCulture),
                priceText = "$" + product.Attribute("price")!.Value,
                currency = data.StoreCatalog.Attribute("currency")!.Value,
                transactionId = transaction,
                receipt = transaction == null ? null : Sign(call.UserId, id, transaction),
            };
        }).ToList();
    }

    private object Pay(Call call)
    {
        var product = call.Id("productId");
        if (data.StoreCatalog.Elements().All(p => p.Attribute("id")!.Value != product))
            throw new Refusal(ErrorCode.NoSuchRecord, "this is not sold here");
        var delay = mode == StoreMode.Late ? LateSeconds : 0;
        if (mode == StoreMode.Declines)
            return new { answer = Answer.Declined, delay };
        var transaction = Unbooked(call, product);
        if (transaction == null)
        {
            transaction = Secrets.RandomText(12);
            call.Db.Change("INSERT INTO store_order VALUES (?1, ?2, ?3, ?4, ?5)", transaction, call.UserId, product, Paid, call.Now);
        }
        return new { answer = Answer.Paid, transactionId = transaction, receipt = Sign(call.UserId, product, transaction), delay };
    }

    /// <summary>An order that was paid, but whose goods the buyer never got. Buying the same again completes this order and costs nothing more.</summary>
    private static string? Unbooked(Call call, string product) => call.Db.Value<string>(
        """
        SELECT transaction_id FROM store_order WHERE user_id = ?1 AND product_id = ?2 AND state = ?3
        AND transaction_id NOT IN (SELECT transaction_id FROM purchase) ORDER BY created LIMIT 1
        """, call.UserId, product, Paid);

    private static object Finish(Call call) =>
        call.Db.Change("UPDATE store_order SET state = ?3 WHERE transaction_id = ?1 AND user_id = ?2", call.Id("transactionId"), call.UserId, Finished) > 0;

    private string Sign(long user, string product, string transaction) => secrets.Seal($"receipt {user} {product} {transaction}");
}
