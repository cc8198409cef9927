/*
 * Checks the receipt sent by the game and hands out VIP time or a pack's money for it. Validate
 * tests product, transaction and signature before it changes the database; then the insert into
 * purchase decides whether the goods are still due. The outcome goes back as a Result, which Json
 * writes as its number, so the values are part of what the client sees.
 */
using System.Text.Json;

namespace GameServer;

/// <summary>Books what was paid in a store: once, and only for the buyer.</summary>
internal sealed class PurchaseCalls(GameData data, DevStore store)
{
    private const int DevStoreType = 0;

    private enum Result
    {
        Success = 1,
        SeenBefore = 2,
        PaidBack = 3,
        Unproven = 5,
        NoTransaction = 6,
    }

    /// <summary>
    /// A missing StoreType is read as 0, which equals DevStoreType.
    /// </summary>
    private sealed record Order(string? StoreProductId, string? Receipt, string? TransactionId, int StoreType);

    private sealed record Receipt(string? Payload);

    public void AddTo(CallTable calls) => calls.Add("purchase/validate", CallKind.Once, call => Validate(call));

    private Result Validate(Call call)
    {
        var order = call.Record<Order>("receiptDto");
        var product = order.StoreProductId ?? "";
        var isVip = product == data.VipStoreProduct;
        if (order.StoreType != DevStoreType || (!isVip && !data.Packs.ContainsKey(product)))
            return Result.Unproven;
        if (string.IsNullOrEmpty(order.TransactionId))
            return Result.NoTransaction;
        if (!store.Knows(call, product, order.TransactionId, Signature(order.Receipt)))
            return Result.Unproven;
        if (store.PaidBack)
            return Result.PaidBack;
        // The insert comes before the goods: if the transaction is already booked, no row changes
        // and nothing is handed out again.
        if (call.Db.Change("INSERT OR IGNORE INTO purchase VALUES (?1, ?2, ?3, ?4)", order.TransactionId, call.UserId, product, call.Now) == 0)
            return Result.SeenBefore;
        if (isVip)
            Vip.Extend(call.Db, call.UserId, data.VipSeconds, call.Now);
        else
            Money.Add(call.Db, call.UserId, data.Packs[product]);
        return Result.Success;
    }

    /// <summary>
    /// Gives null for a receipt that is empty, unreadable or without a payload; Knows then returns
    /// false and the order ends as Unproven.
    /// </summary>
    private static string? Signature(string? receipt)
    {
        try
        {
            return string.IsNullOrEmpty(receipt) ? null : Json.Read<Receipt>(receipt)?.Payload;
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
