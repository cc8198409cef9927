/*
 * Buys, equips and uses items through calls to a running server, and checks the answers, the
 * balance and the stored lists. Each test starts its own TestServer and registers one player, who
 * begins with 50 buttons; where that is too little, the test adds 1000 first. Agrees gives a yes
 * or no for a call, Send gives the raw text, and the expected numbers follow from the prices
 * charged by earlier calls in the same test.
 */
namespace GameServer.Tests;

public sealed class ShopTests
{
    [Fact]
    public async Task ABoostIsBoughtCarriedAndUsedUp()
    {
        await using var server = await TestServer.Start();
        using var game = await server.Player();

        Assert.True(await game.Agrees("shop/buyBoost", ("itemId", "boostSpeed")));
        // The boost costs 40 of the first 50 buttons, so the 10 left cannot pay for another and
        // the next purchase is refused.
        Assert.Equal(10, await game.Buttons());
        Assert.False(await game.Agrees("shop/buyBoost", ("itemId", "boostSpeed")));
        Assert.Equal("""{"items":[{"itemId":"boostSpeed","type":2,"count":1}]}""", (await game.Send("inventory/get")).Text);

        Assert.True(await game.Agrees("boosts/addBoost", ("boostId", "boostSpeed")));
        Assert.False(await game.Agrees("boosts/addBoost", ("boostId", "boostSpeed")));
        // A boost has to be owned before it can be carried, and this player never bought
        // boostTrap.
        Assert.False(await game.Agrees("boosts/addBoost", ("boostId", "boostTrap")));
        Assert.Equal("""[{"boostId":"boostSpeed"}]""", (await game.Send("boosts/get")).Text);

        // Using a boost takes two calls, of which only one arrives here.
        Assert.True(await game.Agrees("inventory/use", ("itemId", "boostSpeed")));
        Assert.False(await game.Agrees("inventory/use", ("itemId", "boostSpeed")));
        Assert.Equal("[]", (await game.Send("boosts/get")).Text);
    }

    /// <summary>
    /// Only the first row is a sale. The others are refused for an item of another kind, an unknown
    /// name, and the default skin, which is not for sale.
    /// </summary>
    [Theory]
    [InlineData("shop/buySkin", "skinAsh", true)]
    [InlineData("shop/buySkin", "wallGreen", false)]
    [InlineData("shop/buyDecor", "skinAsh", false)]
    [InlineData("shop/buySkin", "unknown", false)]
    [InlineData("shop/buySkin", "defaultSkin", false)]
    public async Task EachPathSellsOnlyItsKindOfItemAndOnlyOnce(string path, string item, bool sold)
    {
        await using var server = await TestServer.Start();
        using var game = await server.Player();
        await game.Call("buttons/add", ("buttonCount", 1000));

        Assert.Equal(sold, await game.Agrees(path, ("itemId", item)));
        Assert.False(await game.Agrees(path, ("itemId", item)));
        // A sale takes 150 from 1050 once; a refused call, first or repeated, takes nothing.
        Assert.Equal(sold ? 900 : 1050, await game.Buttons());
    }

    [Fact]
    public async Task TheMonsterWearsOnlyOwnedSkins()
    {
        await using var server = await TestServer.Start();
        using var game = await server.Player();
        await game.Call("buttons/add", ("buttonCount", 1000));
        await game.Call("shop/buySkin", ("itemId", "skinAsh"));

        Assert.False(await game.Agrees("monster/changeSkin", ("skinId", "skinCrimson")));
        Assert.True(await game.Agrees("monster/changeSkin", ("skinId", "skinAsh")));
        Assert.Equal("""{"skin":"skinAsh"}""", (await game.Send("monster/get")).Text);
        Assert.True(await game.Agrees("monster/setDefaultSkin"));
        // The default skin can be chosen like an owned one although it was never bought.
        Assert.True(await game.Agrees("monster/changeSkin", ("skinId", "defaultSkin")));
        Assert.Equal("""{"skin":"defaultSkin"}""", (await game.Send("monster/get")).Text);
    }

    [Fact]
    public async Task AWallHasOneWallpaper()
    {
        await using var server = await TestServer.Start();
        using var game = await server.Player();
        await game.Call("buttons/add", ("buttonCount", 1000));
        foreach (var decor in new[] { "wallGreen", "wallRed", "wallBlue" })
            Assert.True(await game.Agrees("shop/buyDecor", ("itemId", decor)));

        Assert.False(await game.Agrees("room/addDecor", ("decorId", "wallFrost")));
        // Green and red belong to the same wall, so adding red last pushes green out, while blue
        // stays on its own wall.
        foreach (var decor in new[] { "wallGreen", "wallBlue", "wallRed" })
            Assert.True(await game.Agrees("room/addDecor", ("decorId", decor)));
        Assert.Equal("""{"decors":["wallBlue","wallRed"]}""", (await game.Send("room/get")).Text);
        Assert.True(await game.Agrees("room/removeDecor", ("decorId", "wallBlue")));
        Assert.Equal("""{"decors":["wallRed"]}""", (await game.Send("room/get")).Text);
    }

    [Fact]
    public async Task AResentCallGetsItsAnswerAgainAndChangesNothing()
    {
        await using var server = await TestServer.Start();
        using var game = await server.Player();

        game.CallId = "a";
        Assert.True(await game.Agrees("shop/buyBoost", ("itemId", "boostTrap")));
        // The 20 buttons left could not pay 30 again, so a yes here can only be the answer kept
        // for call id "a".
        Assert.True(await game.Agrees("shop/buyBoost", ("itemId", "boostTrap")));
        Assert.Equal(20, await game.Buttons());
        // An id belongs to the call it was first used for; another call under it is refused and
        // adds no buttons.
        Assert.Equal(101, await game.Refused("buttons/add", ("buttonCount", 5)));

        // Kept answers must outlive the process, so the same player signs in to a restarted server
        // and resends the id.
        await server.Restart();
        using var later = server.Client();
        await later.SignIn();
        later.CallId = "a";
        Assert.True(await later.Agrees("shop/buyBoost", ("itemId", "boostTrap")));
        Assert.Equal(20, await later.Buttons());
        server.Clock.Pass(hours: 23.9);
        Assert.True(await later.Agrees("shop/buyBoost", ("itemId", "boostTrap")));
        // This makes 24 hours in all. The answer is then forgotten, the purchase is tried anew and
        // fails for lack of buttons; resending at 23.9 hours did not prolong it.
        server.Clock.Pass(hours: 0.1);
        Assert.False(await later.Agrees("shop/buyBoost", ("itemId", "boostTrap")));
    }
}
