namespace GameServer.Tests;

public sealed class IncomeTests
{
    [Fact]
    public async Task AnAdvertPaysOnceAndOnlyItsViewer()
    {
        await using var server = await TestServer.Start();
        using var ann = await server.Player("a");
        using var bob = await server.Player("b");
        static async Task<string> Check(GameClient who, string view) => (await who.Send("ad/check", ("viewId", view))).Text;
        (string, object)[] View(string id, string advert) => [("userId", bob.Id), ("adId", advert), ("viewId", id)];

        Assert.Equal("""{"data":false,"delayTime":1}""", await Check(ann, "v1"));
        Assert.Equal("null", (await ann.Send("ad/create", View("v1", "adMoney20"))).Text);
        Assert.Equal("""{"data":false,"delayTime":0}""", await Check(bob, "v1"));
        await bob.Call("ad/fail", ("viewId", "v1"));
        Assert.Equal("""{"data":true,"delayTime":0}""", await Check(ann, "v1"));
        await ann.Call("ad/fail", ("viewId", "v1"));
        Assert.Equal("""{"data":true,"delayTime":0}""", await Check(ann, "v1"));
        Assert.Equal((70, 50), (await ann.Buttons(), await bob.Buttons()));

        await ann.Call("ad/create", View("v2", "adMoney20"));
        await ann.Call("ad/fail", ("viewId", "v2"));
        Assert.Equal("""{"data":false,"delayTime":0}""", await Check(ann, "v2"));
        Assert.Equal(70, await ann.Buttons());
    }

    [Theory]
    [InlineData("noxel.buttons500", "t1", 0, 1, 600)]
    [InlineData("noxel.vip", "t1", 0, 1, 50)]
    [InlineData("noxel.nothing", "t1", 0, 5, 50)]
    [InlineData("noxel.buttons500", "t1", 2, 5, 50)]
    [InlineData("noxel.buttons500", "", 0, 6, 50)]
    public async Task APurchaseIsCreditedOnce(string product, string transaction, int store, int result, int buttons)
    {
        await using var server = await TestServer.Start();
        using var game = await server.Player();
        var receipt = ("receiptDto", (object)$$"""{"storeProductId":"{{product}}","receipt":"r","transactionId":"{{transaction}}","storeType":{{store}}}""");
        Assert.Equal(result, (await game.Call("purchase/validate", receipt)).GetInt32());
        Assert.Equal(result == 1 ? 2 : result, (await game.Call("purchase/validate", receipt)).GetInt32());
        Assert.Equal(buttons, await game.Buttons());
        Assert.Equal(product == "noxel.vip", (await game.Call("user/me")).TryGetProperty("vipInfo", out _));
    }

    [Fact]
    public async Task TheBalanceHasALimit()
    {
        await using var server = await TestServer.Start(options => options with { Admin = true });
        using var game = await server.Player();
        await game.Call("consoleCommand/execute", ("command", "setButtons"), ("buttonsValue", 999_999_999), ("userId", game.Id));
        await game.Call("buttons/add", ("buttonCount", 1000));
        Assert.Equal(1_000_000_000, await game.Buttons());
    }
}
