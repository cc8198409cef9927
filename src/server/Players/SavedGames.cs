namespace GameServer;

/// <summary>One saved game for each player.</summary>
internal static class SavedGames
{
    private sealed record SavedGame(string? Object);

    private const string Field = "gameSnapshotDto";
    private const int Length = 4 << 20;

    public static void AddTo(CallTable calls)
    {
        calls.Add("snapshot/save", CallKind.Write, Save);
        calls.Add("snapshot/load", CallKind.Read, Load);
        calls.Add("snapshot/delete", CallKind.Write, Delete);
        calls.Add("snapshot/hasSaved", CallKind.Read, call => call.Db.Any("SELECT 1 FROM snapshot WHERE user_id = ?1", call.UserId));
    }

    /// <summary>
    /// Saves the game that a call brings along. Calls that pay or charge a player for something in the house do so: after a power
    /// failure, either both are kept, the payment and what it was for, or neither.
    /// </summary>
    public static void SaveAlong(Call call)
    {
        if (call.Has(Field))
            Save(call);
    }

    private static object Save(Call call)
    {
        var text = call.Record<SavedGame>(Field, Length).Object ?? "";
        var data = new byte[text.Length / 4 * 3];
        if (!Convert.TryFromBase64String(text, data, out var length) || length == 0)
            throw Call.Bad(Field, "holds no saved game");
        call.Db.Change("INSERT OR REPLACE INTO snapshot VALUES (?1, ?2, ?3)", call.UserId, call.Now, data.Length == length ? data : data[..length]);
        return true;
    }

    private static object Load(Call call) =>
        call.Db.Value<byte[]>("SELECT data FROM snapshot WHERE user_id = ?1", call.UserId) is { } data
            ? new { @object = data }
            : throw new Refusal(ErrorCode.NoSuchRecord, "there is no saved game");

    private static object Delete(Call call)
    {
        call.Db.Change("DELETE FROM snapshot WHERE user_id = ?1", call.UserId);
        return true;
    }
}
