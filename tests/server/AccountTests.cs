/*
 * Checks sign-in, linked accounts, player names and console commands by calling a running test
 * server as a game client would. Each test starts its own server and disposes of it at the end, so
 * no state passes between tests. Within a test the order matters, because later answers rest on
 * the links, tokens, buttons and clock that earlier calls left behind. Expected numbers are the
 * server's answers: Result reads a resultCode, Refused gives an error code, and Agrees a plain yes
 * or no.
 */
namespace GameServer.Tests;

public sealed class AccountTests
{
    /// <summary>
    /// An omitted proof is sent as an empty deviceToken, not left out, so the server sees the same
    /// three fields either way.
    /// </summary>
    private static (string, object)[] Account(int type, string id, string proof = "") => [("accountType", type), ("accountId", id), ("deviceToken", proof)];

    [Fact]
    public async Task SignsInOnlyWithTheRightProof()
    {
        await using var server = await TestServer.Start();
        using var game = await server.Player();
        // Adds the version field to whatever the case sends and reduces the answer to its
        // resultCode.
        async Task<int> Result(string path, params (string, object)[] fields) =>
            (await game.Call(path, [.. fields, ("version", "1")])).GetProperty("resultCode").GetInt32();

        // Takes fields 0, 1 and 3 of the device proof, so the one at index 2 is missing and
        // registration answers 3.
        Assert.Equal(3, await Result("auth/register", game.DeviceProof[..2].Append(game.DeviceProof[3]).ToArray()));
        Assert.Equal(1, await Result("auth/authenticate", Account(1, "device-1", "wrong")));
        // DevAccounts is not switched on here, so an account of type 0 gets 1, just like a wrong
        // proof.
        Assert.Equal(1, await Result("auth/authenticate", Account(0, "device-1")));
        Assert.Equal(1, await Result("auth/login", ("userId", "nobody"), ("password", game.Password)));
        // An unknown user gives 1 and a wrong password 2, while the right pair gives 0.
        Assert.Equal(2, await Result("auth/login", ("userId", game.Login), ("password", game.Password + "x")));
        Assert.Equal(0, await Result("auth/login", ("userId", game.Login), ("password", game.Password)));
    }

    [Fact]
    public async Task LinksMovesAndUnlinksAccounts()
    {
        // With DevAccounts on, the type 0 account below can be linked with an empty proof.
        await using var server = await TestServer.Start(options => options with { DevAccounts = true });
        using var ann = await server.Player("a");
        using var bob = await server.Player("b");
        var trial = Account(0, "g1");
        Assert.Equal("""{"resultCode":0}""", (await ann.Send("auth/attach", trial)).Text);
        // Linking an account that the caller already holds succeeds again and changes nothing in
        // the answer.
        Assert.Equal("""{"resultCode":0}""", (await ann.Send("auth/attach", trial)).Text);
        Assert.Equal(104, await bob.Refused("user/get", ("userId", ann.Id)));
        // The account belongs to Ann, so Bob gets 3 and her id. This collision also lets him read
        // her profile, which was refused with 104 just before, so these three calls must stay in
        // this order.
        Assert.Equal($$"""{"resultCode":3,"oldUserId":"{{ann.Id}}"}""", (await bob.Send("auth/attach", trial)).Text);
        Assert.Equal(ann.Id, (await bob.Call("user/get", ("userId", ann.Id))).GetProperty("user").GetProperty("id").GetInt64());

        // The server goes by the user of the token, not by the id in the field.
        var moved = await bob.Call("auth/replace", [.. trial, ("replaceUserId", ann.Id)]);
        Assert.Equal(bob.Id.ToString(), moved.GetProperty("authUser").GetProperty("id").GetString());
        // Bob now holds the moved account of type 0 beside his own of type 1.
        Assert.Equal("[0,1]", moved.GetProperty("accountTypes").GetRawText());
        Assert.True(await bob.Agrees("auth/revoke", trial));
        Assert.False(await ann.Agrees("auth/revoke", trial));
        // After the move Ann has only type 1 left, and the server won't detach a player's last
        // account.
        Assert.False(await ann.Agrees("auth/detach", ("accountType", 1)));
        Assert.True(await bob.Agrees("auth/detach", ("accountType", 1)));
        // Detaching a type that is already gone still counts as success. Type 0 is then Bob's last
        // link, so the next call is refused.
        Assert.True(await bob.Agrees("auth/detach", ("accountType", 1)));
        Assert.False(await bob.Agrees("auth/detach", ("accountType", 0)));

        // Bob's leave to read Ann's profile runs out with time: 1.1 hours after the collision he
        // gets 104 again.
        server.Clock.Pass(hours: 1.1);
        Assert.Equal(104, await bob.Refused("user/get", ("userId", ann.Id)));
    }

    [Theory]
    [InlineData("Ann", true)]
    [InlineData("a b", true)]
    [InlineData("Аня 7", true)]
    [InlineData("ab", false)]
    [InlineData("12345678901234567", false)]
    [InlineData("_ _", false)]
    [InlineData(" Ann", false)]
    [InlineData("Ann\n", false)]
    [InlineData("<b>Ann", false)]
    public async Task TakesProperNames(string name, bool taken)
    {
        // Three characters pass, two and seventeen don't. Cyrillic letters, digits and an inner
        // space are taken, while a leading space, a line break, markup or a name without letters
        // or digits is refused.
        await using var server = await TestServer.Start();
        using var game = await server.Player();
        Assert.Equal(taken, await game.Agrees("user/changeName", ("name", name)));
        // Reads the profile back, so a refused name must not have been stored either. A missing
        // name property counts as not taken.
        Assert.Equal(taken, (await game.Call("user/me")).GetProperty("user").TryGetProperty("name", out var kept) && kept.GetString() == name);
    }

    [Fact]
    public async Task TheConsoleObeysAdminsOnly()
    {
        // The clock stands in June, so the season is forced on for the christmas commands further
        // down.
        await using var server = await TestServer.Start(options => options with { Season = SeasonMode.On });
        using var game = await server.Player();
        Task<bool> Command(GameClient who, string command, params (string, object)[] fields) =>
            who.Agrees("consoleCommand/execute", [("command", command), .. fields]);
        Assert.False(await Command(game, "setButtons", ("buttonsValue", 500), ("userId", game.Id)));

        // Restart doesn't carry over earlier settings, so Season has to be given again beside
        // Admin.
        await server.Restart(options => options with { Season = SeasonMode.On, Admin = true });
        using var admin = server.Client();
        admin.Token = game.Token;
        // A token issued before the restart brings no admin rights. They come with the sign-in
        // that follows, which yields the same player as game.
        Assert.False(await Command(admin, "setButtons", ("buttonsValue", 500), ("userId", game.Id)));
        await admin.SignIn();
        Assert.True(await Command(admin, "setButtons", ("buttonsValue", 500), ("userId", game.Id)));
        Assert.False(await Command(admin, "setButtons", ("buttonsValue", -1), ("userId", game.Id)));
        Assert.False(await Command(admin, "setButtons", ("buttonsValue", 1), ("userId", 99)));
        Assert.False(await Command(admin, "format", ("disk", "c")));
        // The refused commands (a negative value, an unknown user, an unknown command) left the
        // 500 buttons untouched.
        Assert.Equal(500, await admin.Buttons());

        Assert.True(await Command(admin, "addVip", ("userId", game.Id)));
        Assert.True(await Command(admin, "addVip", ("userId", game.Id)));
        // A second addVip extends the first: 2 * 2592000 seconds are 60 days from now, not 30.
        Assert.Equal(server.Clock.Now.ToUnixTimeSeconds() + 2 * 2592000, (await admin.Call("user/me")).GetProperty("vipInfo").GetProperty("finishTime").GetInt64());
        Assert.True(await Command(admin, "removeVip", ("userId", game.Id)));
        Assert.False((await admin.Call("user/me")).TryGetProperty("vipInfo", out _));

        Assert.True(await Command(admin, "changeSkin", ("skinId", "skinCrimson")));
        Assert.Equal("""{"skin":"skinCrimson"}""", (await admin.Send("monster/get")).Text);

        await admin.Call("dailyGift/take");
        // Shifts the daily gift by more than a day, so that the next one can be taken without
        // moving the clock.
        Assert.True(await Command(admin, "hoursDaily", ("hours", -25)));
        Assert.Equal(3, (await admin.Call("dailyGift/take")).GetProperty("day").GetInt32());

        Assert.True(await Command(admin, "addProgress", ("progress", 16), ("level", 3)));
        // Giving the award of level 4 lifts progress from 16 to the 30 which that level needs. The
        // same award can't be given twice.
        Assert.True(await Command(admin, "giveAward", ("level", 4)));
        Assert.False(await Command(admin, "giveAward", ("level", 4)));
        Assert.StartsWith("""{"level":4,"progress":30,"christmasTreeLevel":4""", (await admin.Send("christmas/get")).Text);
        // Ends the season for this player although the server still has it on, after which the
        // result can be fetched.
        Assert.True(await Command(admin, "christmasFinish"));
        Assert.False(await Command(admin, "christmasFinish"));
        Assert.Equal("""{"progress":30,"level":4}""", (await admin.Send("christmas/result")).Text);

        await server.Restart(options => options with { Season = SeasonMode.On });
        using var former = server.Client();
        former.Token = admin.Token;
        // Admin rights need the server's setting as well as the token: without Admin, even the
        // admin's token is refused.
        Assert.False(await Command(former, "setButtons", ("buttonsValue", 7), ("userId", game.Id)));
    }
}
