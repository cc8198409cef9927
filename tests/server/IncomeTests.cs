using System.Text.Json;

namespace GameServer.Tests;

public sealed class IncomeTests
{
    private const string Counts = """{"data":true,"delayTime":0}""";

    [Fact]
    public async Task AnAdvertPaysOnceAfterItsTimeAndOnlyItsViewer()
    {
        await using var server = await TestServer.Start(options => options with { Adverts = AdvertMode.On });
        using var ann = await server.Player("a");
        using var bob = await server.Player("b");
        Assert.Equal("""{"data":false,"delayTime":1}""", await Check(ann, "v1"));
        await Begin(ann, "v1");
        Assert.Equal("""{"data":false,"delayTime":5}""", await Check(ann, "v1"));
        server.Clock.Pass(hours: 6 / 3600.0);
        Assert.Equal("""{"data":false,"delayTime":0}""", await Check(bob, "v1"));
        await bob.Call("ad/fail", ("viewId", "v1"));
        Assert.Equal(Counts, await Check(ann, "v1"));
        await ann.Call("ad/fail", ("viewId", "v1"));
        Assert.Equal(Counts, await Check(ann, "v1"));
        Assert.Equal((70, 50), (await ann.Buttons(), await bob.Buttons()));

        server.Clock.Pass(hours: 1);
        await Begin(ann, "v2");
        server.Clock.Pass(hours: 1);
        await ann.Call("ad/fail", ("viewId", "v2"));
        Assert.Equal("""{"data":false,"delayTime":0}""", await Check(ann, "v2"));
        Assert.Equal(70, await ann.Buttons());
    }

    /// <summary>The pause in the game's data is ten minutes.</summary>
    [Fact]
    public async Task TheSameAdvertPaysAgainOnlyAfterItsPause()
    {
        await using var server = await TestServer.Start(options => options with { Adverts = AdvertMode.On });
        using var game = await server.Player();
        async Task<int> Watch(string view, string advert = "adMoney20")
        {
            await Begin(game, view, advert);
            server.Clock.Pass(hours: 6 / 3600.0);
            await Check(game, view);
            return await game.Buttons();
        }

        Assert.Equal(70, await Watch("v1"));
        Assert.Equal(70, await Watch("v2"));
        Assert.Equal(75, await Watch("v3", "adMoney5"));
        server.Clock.Pass(hours: 9.5 / 60);
        Assert.Equal(70 + 5, await Watch("v4"));
        server.Clock.Pass(hours: 0.5 / 60);
        Assert.Equal(95, await Watch("v5"));
    }

    [Fact]
    public async Task WithoutANetworkNoAdvertPays()
    {
        await using var server = await TestServer.Start();
        using var game = await server.Player();
        Assert.Equal(100, await game.Refused("ad/create", ("adId", "adMoney20"), ("viewId", "v1")));
        Assert.Equal(100, await game.Refused("ad/check", ("viewId", "v1")));
    }

    [Theory]
    [InlineData("noxel.buttons500", 600)]
    [InlineData("noxel.vip", 50)]
    public async Task WhatWasPaidIsBookedOnce(string product, int buttons)
    {
        await using var server = await TestServer.Start(options => options with { Store = StoreMode.Open });
        using var game = await server.Player();
        var order = await game.Call("store/pay", ("productId", product));
        // Paying again for goods that never arrived goes on with the same order.
        Assert.Equal(Transaction(order), Transaction(await game.Call("store/pay", ("productId", product))));
        Assert.Equal(Transaction(order), Transaction((await Open(game)).Single()));

        var answers = await Task.WhenAll(Enumerable.Range(0, 8).Select(_ => game.Call("purchase/validate", Receipt(product, order))));
        Assert.Equal([1, 2, 2, 2, 2, 2, 2, 2], answers.Select(answer => answer.GetInt32()).Order());
        Assert.Equal(buttons, await game.Buttons());
        Assert.Equal(product == "noxel.vip", (await game.Call("user/me")).TryGetProperty("vipInfo", out _));

        // After an order is booked the player can buy the same again, even if the game hasn't finished the order yet.
        Assert.NotEqual(Transaction(order), Transaction(await game.Call("store/pay", ("productId", product))));
        await game.Call("store/finish", ("transactionId", Transaction(order)));
        Assert.NotEqual(Transaction(order), Transaction((await Open(game)).Single()));
    }

    [Fact]
    public async Task OnlyTheStoresOwnReceiptCountsAndOnlyForItsBuyer()
    {
        await using var server = await TestServer.Start(options => options with { Store = StoreMode.Open });
        using var ann = await server.Player("a");
        using var bob = await server.Player("b");
        var order = await ann.Call("store/pay", ("productId", "noxel.buttons100"));
        var (transaction, proof) = (Transaction(order), order.GetProperty("receipt").GetString()!);
        foreach (var (who, product, id, receipt, store, result) in new[]
        {
            (bob, "noxel.buttons100", transaction, Text(proof), 0, 5),
            (ann, "noxel.buttons2500", transaction, Text(proof), 0, 5),
            (ann, "noxel.nothing", transaction, Text(proof), 0, 5),
            (ann, "noxel.buttons100", "another", Text(proof), 0, 5),
            (ann, "noxel.buttons100", "", Text(proof), 0, 6),
            (ann, "noxel.buttons100", transaction, Text("made up"), 0, 5),
            (ann, "noxel.buttons100", transaction, "no receipt", 0, 5),
            (ann, "noxel.buttons100", transaction, Text(proof), 2, 5),
            (ann, "noxel.buttons100", transaction, Text(proof), 0, 1),
        })
            Assert.Equal(result, (await who.Call("purchase/validate", Receipt(product, id, receipt, store))).GetInt32());
        Assert.Equal((150, 50), (await ann.Buttons(), await bob.Buttons()));

        await server.Restart();
        using var later = server.Client("a");
        await later.SignIn();
        Assert.Equal(5, (await later.Call("purchase/validate", Receipt("noxel.buttons100", transaction, Text(proof)))).GetInt32());
        Assert.Empty((await later.Call("store/products", ("language", "en"))).EnumerateArray());
        Assert.Equal(100, await later.Refused("store/pay", ("productId", "noxel.buttons100")));
    }

    [Theory]
    [InlineData(StoreMode.Declines, 1, 0)]
    [InlineData(StoreMode.Refunds, 0, 3)]
    [InlineData(StoreMode.Late, 0, 1)]
    public async Task TheStoreBehavesAsItIsTold(StoreMode mode, int answer, int result)
    {
        await using var server = await TestServer.Start(options => options with { Store = mode });
        using var game = await server.Player();
        var order = await game.Call("store/pay", ("productId", "noxel.buttons100"));
        Assert.Equal((answer, mode == StoreMode.Late), (order.GetProperty("answer").GetInt32(), order.GetProperty("delay").GetInt32() > 0));
        if (answer == 0) Assert.Equal(result, (await game.Call("purchase/validate", Receipt("noxel.buttons100", order))).GetInt32());
        Assert.Equal(mode == StoreMode.Late ? 150 : 50, await game.Buttons());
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

    private static async Task<string> Check(GameClient who, string view) => (await who.Send("ad/check", ("viewId", view))).Text;

    private static Task Begin(GameClient who, string view, string advert = "adMoney20") =>
        who.Call("ad/create", ("userId", who.Id), ("adId", advert), ("viewId", view));

    private static string Transaction(JsonElement order) => order.GetProperty("transactionId").GetString()!;

    private static string Text(string proof) => JsonSerializer.Serialize(new { Store = "fake", Payload = proof });

    private static (string, object) Receipt(string product, JsonElement order) =>
        Receipt(product, Transaction(order), Text(order.GetProperty("receipt").GetString()!));

    private static (string, object) Receipt(string product, string transactionId, string receipt, int storeType = 0) =>
        ("receiptDto", JsonSerializer.Serialize(new { storeProductId = product, receipt, transactionId, storeType }));

    /// <summary>The products with an unfinished order.</summary>
    private static async Task<List<JsonElement>> Open(GameClient game) =>
        [.. (await game.Call("store/products", ("language", "en"))).EnumerateArray().Where(product => product.TryGetProperty("receipt", out _))];
}
