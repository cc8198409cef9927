using System.Globalization;
using System.Xml.Linq;

namespace GameServer.Tests;

public sealed class EventTests
{
    [Fact]
    public async Task DailyGiftsComeInARowThatAMissedDayEnds()
    {
        await using var server = await TestServer.Start();
        using var game = await server.Player();
        async Task<(int Day, int Status)> Get()
        {
            // The last token may be days old.
            await game.SignIn();
            var gift = await game.Call("dailyGift/get");
            return (gift.GetProperty("day").GetInt32(), gift.GetProperty("dailyGiftStatus").GetInt32());
        }

        Assert.Equal((1, 1), await Get());
        await game.Call("dailyGift/take");
        Assert.Equal(60, await game.Buttons());
        Assert.Equal("null", (await game.Send("dailyGift/take")).Text);

        server.Clock.Pass(hours: 25);
        Assert.Equal((2, 1), await Get());
        await game.Call("dailyGift/take");
        Assert.Equal(75, await game.Buttons());

        server.Clock.Pass(hours: 49);
        Assert.Equal((1, 1), await Get());

        for (var day = 1; day <= 7; day++)
        {
            Assert.Equal((day, 1), await Get());
            await game.Call("dailyGift/take");
            server.Clock.Pass(hours: day < 7 ? 25 : 1);
        }
        Assert.Equal(75 + 240, await game.Buttons());
        Assert.Equal((7, 0), await Get());
        server.Clock.Pass(hours: 23.5);
        Assert.Equal((1, 1), await Get());
    }

    [Fact]
    public async Task TheSeasonGrowsTheTreeAndEndsWithAResult()
    {
        await using var server = await TestServer.Start();
        server.Clock.Now = new DateTimeOffset(2026, 12, 11, 0, 0, 0, TimeSpan.Zero);
        using var game = await server.Player();
        Assert.Equal("""{"level":1,"progress":0,"christmasTreeLevel":1,"christmasChallengeLog":[]}""", (await game.Send("christmas/get")).Text);

        await game.Call("christmas/increaseProgress", ("progress", 3));
        Assert.Equal(102, await game.Refused("christmas/takeGift", ("level", 2)));
        Assert.Equal("""{"level":3,"progress":16,"christmasTreeLevel":3,"christmasChallengeLog":[]}""", (await game.Send("christmas/increaseProgress", ("progress", 13))).Text);

        Assert.EndsWith("""[{"awardId":"s2","awardType":4,"level":2}]}""", (await game.Send("christmas/takeGift", ("level", 2))).Text);
        await game.Call("christmas/takeGift", ("level", 3));
        foreach (var level in new[] { -1, 1, 2, 3, 4, 7 })
            Assert.Equal(102, await game.Refused("christmas/takeGift", ("level", level)));
        Assert.Equal(100, await game.Buttons());
        Assert.True(await game.Agrees("room/addDecor", ("decorId", "wallFrost")));
        Assert.Equal("null", (await game.Send("christmas/result")).Text);

        server.Clock.Now = new DateTimeOffset(2027, 1, 11, 0, 0, 1, TimeSpan.Zero);
        await game.SignIn();
        Assert.Equal(102, await game.Refused("christmas/get"));
        Assert.Equal("""{"progress":16,"level":3}""", (await game.Send("christmas/result")).Text);
        await game.Call("christmas/resultWatched");
        Assert.Equal("null", (await game.Send("christmas/result")).Text);

        server.Clock.Now = new DateTimeOffset(2027, 12, 24, 0, 0, 0, TimeSpan.Zero);
        await game.SignIn();
        Assert.Equal(0, (await game.Call("christmas/get")).GetProperty("progress").GetInt32());
    }

    [Theory]
    [InlineData(SeasonMode.Yearly, "2026-12-10", "2026-12-10", "2027-01-11")]
    [InlineData(SeasonMode.Yearly, "2027-01-10", "2026-12-10", "2027-01-11")]
    [InlineData(SeasonMode.Yearly, "2027-06-01", "2026-12-10", "2027-01-11")]
    [InlineData(SeasonMode.On, "2027-06-01", "2027-01-01", "2028-01-01")]
    [InlineData(SeasonMode.Off, "2026-12-24", null, null)]
    public async Task TellsTheGameTheDatesOfTheSeason(SeasonMode mode, string today, string? start, string? end)
    {
        static long Seconds(string? day) => day == null ? 0 : new DateTimeOffset(DateTime.Parse(day, CultureInfo.InvariantCulture), TimeSpan.Zero).ToUnixTimeSeconds();
        await using var server = await TestServer.Start(options => options with { Season = mode });
        server.Clock.Now = DateTimeOffset.FromUnixTimeSeconds(Seconds(today));
        using var game = await server.Player();

        var answer = await game.Call("descriptor/load", ("version", "1"), ("platform", 2), ("arch", 0), ("collectionsAsString", ""), ("descriptorsAsString", "christmasChallenge,nonsense"));
        var season = XElement.Parse(Assert.Single(answer.GetProperty("descriptorsData").EnumerateObject()).Value.GetString()!);
        Assert.Equal((Seconds(start), Seconds(end), start != null),
            ((long)season.Attribute("startDate")!, (long)season.Attribute("endDate")!, (bool)season.Attribute("active")!));
    }
}
