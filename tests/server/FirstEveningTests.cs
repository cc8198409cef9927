/*
 * Follows a new player through the first start, a saved and a won game, and a level whose layout
 * is kept. The calls run in the order a game would make them, and most answers are compared as raw
 * JSON, so that field names, order and nulls count too. The tests use one server each. The second
 * also restarts it, so what it reads afterwards must have been stored outside the running server.
 */
using System.Text.Json;
using System.Xml.Linq;

namespace GameServer.Tests;

/// <summary>A new player's way through the game, as the server sees it.</summary>
public sealed class FirstEveningTests
{
    [Fact]
    public async Task StartsTwiceAndLoadsEverything()
    {
        await using var server = await TestServer.Start();
        using var game = server.Client();

        var config = XElement.Parse(await game.Get("/config?profile=client&platform=windows&version=1.0.0&nocash=1"));
        Assert.Equal(server.Running.Address, config.Attribute("apiUrl")!.Value);
        // The link is a full address, but the client asks for a path on its own server, so only
        // the path is kept.
        Assert.Contains("<h1>", await game.Get(new Uri(config.Attribute("techSupportLink")!.Value).AbsolutePath));
        Assert.Equal(server.Clock.Now.ToUnixTimeSeconds(), (await game.Call("time/time", ("version", "1.0.0"))).GetInt64());

        // A device that the server doesn't know gets 2, which tells the game to register first.
        Assert.Equal("""{"resultCode":2}""", (await game.Send("auth/authenticate", game.DeviceProof)).Text);
        await game.Register();
        var first = game.Id;

        var descriptors = await game.Call("descriptor/load", ("version", "1.0.0"), ("platform", 2), ("arch", 0),
            ("collectionsAsString", string.Join(',', GameData.Collections)), ("descriptorsAsString", string.Join(',', GameData.Singles)));
        Assert.False(descriptors.GetProperty("encrypted").GetBoolean());
        // The names are compared in order, so the server has to answer in the order of the request
        // and leave nothing out.
        Assert.Equal(GameData.Collections, descriptors.GetProperty("collectionsData").EnumerateObject().Select(p => p.Name));
        Assert.Equal(GameData.Singles, descriptors.GetProperty("descriptorsData").EnumerateObject().Select(p => p.Name));

        var me = await game.Call("user/me");
        Assert.Equal(50, me.GetProperty("money").GetProperty("buttons").GetInt32());
        Assert.Equal(0, me.GetProperty("rating").GetProperty("rating").GetInt32());
        // A player without a name or VIP time has no such property at all, not one with null.
        Assert.False(me.GetProperty("user").TryGetProperty("name", out _));
        Assert.False(me.TryGetProperty("vipInfo", out _));

        // What a new player has before doing anything. Note the differences in form: some answers
        // are objects with an empty list, others a bare list, false or null.
        foreach (var (path, expected) in new[]
        {
            ("spawnScenario/load", """{"spawnScenarios":[]}"""),
            ("snapshot/hasSaved", "false"),
            ("monster/get", """{"skin":"defaultSkin"}"""),
            ("room/get", """{"decors":[]}"""),
            ("inventory/get", """{"items":[]}"""),
            ("completedLevel/load", """{"completedLevels":[]}"""),
            ("boosts/get", "[]"),
            ("christmas/result", "null"),
        })
            Assert.Equal(expected, (await game.Send(path)).Text);
        Assert.Equal(4, (await game.Call("feature/load")).GetProperty("featureFlags").GetArrayLength());

        var login = await game.Call("auth/login", ("userId", game.Login), ("password", game.Password), ("version", "1.0.0"));
        // The login leads to the registered player, not to a new one. The id is text here.
        Assert.Equal(first.ToString(), login.GetProperty("authUser").GetProperty("id").GetString());
        // Using the new token for the next call proves that it is valid.
        game.Token = login.GetProperty("token").GetProperty("payload").GetString();
        Assert.Equal(50, await game.Buttons());
    }

    [Fact]
    public async Task PlaysSavesDiesAndWins()
    {
        await using var server = await TestServer.Start();
        using var game = await server.Player();
        // This same log is sent three times in the test, twice before the restart and once after
        // it.
        var log = ("sessionLogDto", (object)"""{"scenario":"scenario1","difficulty":"easy","lives":1,"bonusLife":false}""");
        Assert.Equal("null", (await game.Send("session/logIterationStart", log)).Text);
        await game.Call("session/logSessionStart", log);
        await game.Call("pirrow/logEvent", ("eventName", "tutorial.step"), ("step", "walk"));

        Assert.True(await game.Agrees("buttons/add", ("buttonCount", 5)));
        // 65536 bytes become 87384 characters of Base64. Since 7 is odd, i * 7 cut to a byte runs
        // through all 256 values, so each one must survive saving and loading.
        var saved = Convert.ToBase64String([.. Enumerable.Range(0, 65536).Select(i => (byte)(i * 7))]);
        Assert.True(await game.Agrees("snapshot/save", ("gameSnapshotDto", JsonSerializer.Serialize(new { @object = saved }))));

        await server.Restart();
        using var again = server.Client();
        // Signing in from a new client finds the same player, whose saved game and 50 + 5 buttons
        // are still there.
        await again.SignIn();
        Assert.True(await again.Agrees("snapshot/hasSaved"));
        Assert.Equal(saved, (await again.Call("snapshot/load")).GetProperty("object").GetString());
        Assert.Equal(55, await again.Buttons());

        await again.Call("session/logIterationFinish", log);
        Assert.True(await again.Agrees("shop/buyLife", ("lifeId", "bonusLife")));
        // The first life cost 50 of the 55 buttons. The second is refused, and the remaining 5 are
        // not touched.
        Assert.False(await again.Agrees("shop/buyLife", ("lifeId", "bonusLife")));
        Assert.Equal(5, await again.Buttons());

        Assert.True(await again.Agrees("completedLevel/add", ("levelDifficulty", 1)));
        // Winning the same level again is accepted, but the list names it once.
        Assert.True(await again.Agrees("completedLevel/add", ("levelDifficulty", 1)));
        Assert.Equal("""{"completedLevels":[1]}""", (await again.Send("completedLevel/load")).Text);
        Assert.True(await again.Agrees("snapshot/delete"));
        // Loading without a saved game is refused with 103, so the game should ask hasSaved first.
        Assert.Equal(103, await again.Refused("snapshot/load"));
        // Three lines for the three logs, so the restart added to the file and didn't begin it
        // anew.
        Assert.Equal(3, File.ReadLines(Path.Combine(server.Folder, "events.jsonl")).Count(line => line.Contains("\"scenario\":\"scenario1\"")));
    }

    [Fact]
    public async Task KeepsTheLayoutOfAPersistentLevelUntilItIsWon()
    {
        await using var server = await TestServer.Start();
        using var game = await server.Player();
        static (string, object) Scenario(int seed) => ("spawnScenario", $$"""{"levelDifficulty":4,"seedNumber":{{seed}},"scenarioId":"scenario1"}""");

        Assert.True(await game.Agrees("spawnScenario/save", Scenario(123)));
        // The same level and scenario with another seed replaces the first layout, so the list
        // below holds only seed 124.
        Assert.True(await game.Agrees("spawnScenario/save", Scenario(124)));
        // The layout comes back exactly as it was sent, character for character.
        Assert.Equal($$"""{"spawnScenarios":[{{Scenario(124).Item2}}]}""", (await game.Send("spawnScenario/load")).Text);
        Assert.True(await game.Agrees("spawnScenario/delete", Scenario(124)));
        Assert.Equal("""{"spawnScenarios":[]}""", (await game.Send("spawnScenario/load")).Text);
    }
}
