namespace GameServer;

internal static class Versions
{
    /// <summary>Refuses a game that is too old for this server. Without a least version every game is welcome.</summary>
    public static void Check(Call call, Version? least)
    {
        var sent = call.Id("version");
        if (least != null && (!Version.TryParse(sent, out var version) || version < least))
            throw new Refusal(ErrorCode.OldVersion, "the game is too old for this server");
    }
}
