/*
 * Checks the network that DevAccounts switches on: its tokens, its friends and the linking of its
 * accounts as type 4. Each test signs in a player, fetches a proof for one of the network's people
 * and passes it, or its token alone, to the auth and network calls. Both tests restart the server,
 * one without DevAccounts to see the network gone, the other with it to see the link kept.
 */
namespace GameServer.Tests;

public sealed class DevNetworkTests
{
    private const string Nora = "1001";
    private const string Vera = "1005";

    [Fact]
    public async Task OnlyATokenOfTheNetworkProvesAnAccount()
    {
        await using var server = await TestServer.Start(options => options with { DevAccounts = true });
        using var game = await server.Player();
        var proof = await game.NetworkProof(Vera);
        // The third field of the proof holds the token.
        var token = (string)proof[2].Item2;
        async Task<int> Attach(string person, string shown) =>
            (await game.Call("auth/attach", ("accountId", person), ("accountType", 4), ("token", shown))).GetProperty("resultCode").GetInt32();

        Assert.Equal(1, await Attach(Nora, token));
        // Putting Nora's id into Vera's token doesn't make it hers, because the token no longer
        // holds once its text is changed.
        Assert.Equal(1, await Attach(Nora, token.Replace(Vera, Nora)));
        Assert.Equal(1, await Attach(Vera, token + "x"));
        Assert.Equal(1, await Attach(Vera, ""));
        Assert.Equal(0, await Attach(Vera, token));
        // After 61 days the network token has expired. The player's own token has to be renewed
        // first, or the calls below would fail for that reason.
        server.Clock.Pass(hours: 61 * 24);
        await game.SignIn();
        Assert.Equal(1, await Attach(Vera, token));
        Assert.Equal(101, await game.Refused("network/refresh", ("token", token)));

        await server.Restart();
        using var later = server.Client();
        await later.SignIn();
        Assert.Equal(1, (await later.Call("auth/attach", proof)).GetProperty("resultCode").GetInt32());
        Assert.Equal(100, await later.Refused("network/people"));
    }

    [Fact]
    public async Task SomeOfItsPeoplePlayAndAreFriends()
    {
        await using var server = await TestServer.Start(options => options with { DevAccounts = true });
        using var game = await server.Player();
        var proof = await game.NetworkProof(Vera);
        async Task<string> Friends(GameClient who) =>
            string.Join(' ', (await who.Call("network/friends", proof[2])).GetProperty("data").EnumerateArray().Select(friend => friend.GetProperty("id")));

        Assert.Equal("1001 1002 1003 1004", await Friends(game));
        // Four friends are asked for and three entries come back, since not all of them play.
        Assert.Equal(3, (await game.Call("rating/friends", ("accounts", "1001,1002,1003,1004"), ("levelDifficulty", 2))).GetProperty("generalRating").GetArrayLength());

        var nora = await game.NetworkProof(Nora);
        // Nora already plays, so her account is taken and attach answers 3. Replace then moves it
        // to this player, beside the device account of type 1.
        Assert.Equal(3, (await game.Call("auth/attach", nora)).GetProperty("resultCode").GetInt32());
        Assert.Equal("[1,4]", (await game.Call("auth/replace", nora)).GetProperty("accountTypes").GetRawText());
        // Linked accounts stay linked after a restart.
        await server.Restart(options => options with { DevAccounts = true });
        using var again = server.Client();
        await again.SignIn();
        // A new proof is fetched, and revoke agrees only if the account still belongs to the
        // player who signed in.
        Assert.True(await again.Agrees("auth/revoke", await again.NetworkProof(Nora)));
    }
}
