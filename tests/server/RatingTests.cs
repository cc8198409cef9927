namespace GameServer.Tests;

public sealed class RatingTests
{
    private static (string, object)[] Result(int difficulty, int time, string options = "", int claimed = 0, string country = "DE") =>
    [
        ("gameTime", time), ("gameDays", 1), ("difficulty", difficulty), ("additionalQuestsAsString", "runes"), ("levelOptionsAsString", options),
        ("questRating", 350), ("rating", claimed), ("platform", 2), ("country", country),
    ];

    [Theory]
    // (300 + 900 + 350 - 50) times the level's factor
    [InlineData(1, 900, "", 1500)]
    [InlineData(2, 900, "", 2250)]
    [InlineData(2, 901, "", 2249)] // 2248.5 is rounded up
    [InlineData(3, 5000, "monsterCanHearDoors", 1400)]
    public async Task CountsTheResultItself(int difficulty, int time, string options, int expected)
    {
        await using var server = await TestServer.Start();
        using var game = await server.Player();
        Assert.True(await game.Agrees("rating/save", Result(difficulty, time, options, claimed: 999999)));
        Assert.Equal(expected, (await game.Call("user/me")).GetProperty("rating").GetProperty("rating").GetInt32());
        Assert.False(await game.Agrees("rating/save", Result(0, 1)));
    }

    [Fact]
    public async Task ListsTheBestOfEachPlayer()
    {
        await using var server = await TestServer.Start(options => options with { DevAccounts = true });
        using var ann = await server.Player("a");
        using var bob = await server.Player("b");
        using var cat = await server.Player("c");
        Assert.True(await ann.Agrees("user/changeName", ("name", "Ann")));
        await ann.Call("auth/attach", await ann.NetworkProof("1006"));
        await ann.Call("rating/save", Result(3, 900));
        await ann.Call("rating/save", Result(3, 1000));
        await bob.Call("rating/save", Result(3, 800, country: "FR"));

        async Task<string> Top(GameClient game, string path, params (string, object)[] fields)
        {
            var top = await game.Call(path, [.. fields, ("levelDifficulty", 3)]);
            var rows = top.GetProperty("generalRating").EnumerateArray().Select(r => $"{r.GetProperty("place")}:{r.GetProperty("userId")}");
            return string.Join(' ', rows) + (top.TryGetProperty("selfRating", out var self) ? $" self {self.GetProperty("place")}" : "");
        }

        Assert.Equal($"1:{bob.Id} 2:{ann.Id} self 2", await Top(ann, "rating/top", ("topType", 0), ("county", "DE")));
        Assert.Equal($"1:{ann.Id} self 1", await Top(ann, "rating/top", ("topType", 1), ("county", "DE")));
        Assert.Equal($"1:{bob.Id} 2:{ann.Id}", await Top(cat, "rating/top", ("topType", 0), ("county", "")));
        Assert.Equal($"1:{bob.Id} 2:{ann.Id} self 1", await Top(bob, "rating/friends", ("accounts", "1006,nobody")));
        Assert.Equal($"1:{ann.Id}", await Top(cat, "rating/friends", ("accounts", "1006")));

        var row = (await ann.Call("rating/top", ("topType", 1), ("county", "DE"), ("levelDifficulty", 3))).GetProperty("selfRating");
        Assert.Equal($$"""{"place":1,"userId":{{ann.Id}},"playerName":"Ann","gameDays":1,"levelDifficulty":3,"gameTime":900,"rating":3000,"country":"DE"}""", row.GetRawText());
    }
}
