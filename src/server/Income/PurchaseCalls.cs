namespace GameServer;

/// <summary>Purchases in the built-in store, which takes no money.</summary>
internal sealed class PurchaseCalls(GameData data)
{
    private const int BuiltInStore = 0;

    private enum Result
    {
        Success = 1,
        SeenBefore = 2,
        UnknownProduct = 5,
        NoTransaction = 6,
    }

    private sealed record Receipt(string? StoreProductId, string? TransactionId, int StoreType);

    public void AddTo(CallTable calls) => calls.Add("purchase/validate", CallKind.Once, call => Validate(call));

    private Result Validate(Call call)
    {
        var receipt = call.Record<Receipt>("receiptDto");
        var product = receipt.StoreProductId ?? "";
        var isVip = product == data.VipStoreProduct;
        if (receipt.StoreType != BuiltInStore || (!isVip && !data.Packs.ContainsKey(product)))
            return Result.UnknownProduct;
        if (string.IsNullOrEmpty(receipt.TransactionId))
            return Result.NoTransaction;
        if (receipt.TransactionId.Length > Call.TextLength)
            throw Call.Bad("receiptDto", "has too long an id");
        if (call.Db.Change("INSERT OR IGNORE INTO purchase VALUES (?1, ?2, ?3, ?4)", receipt.TransactionId, call.UserId, product, call.Now) == 0)
            return Result.SeenBefore;
        if (isVip)
            Vip.Extend(call.Db, call.UserId, data.VipSeconds, call.Now);
        else
            Money.Add(call.Db, call.UserId, data.Packs[product]);
        return Result.Success;
    }
}
