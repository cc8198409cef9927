/*
 * Checks what depends on the date: daily gifts and the winter season. The tests move the server's
 * clock, sign in again where the old token may have expired, call the server and compare answers
 * or the change in buttons. A new player has 50 buttons, and the expected totals build on that.
 * The clock is set before the player registers wherever the starting date matters.
 */
using System.Globalization;
using System.Xml.Linq;

namespace GameServer.Tests;

public sealed class EventTests
{
    /// <summary>
    /// Minutes ahead of UTC, so 120 puts the player's midnight at 22:00 UTC.
    /// </summary>
    private static readonly (string, object) _berlin = ("utcOffset", 120);

    [Fact]
    public async Task DailyGiftsBeginAgainAfterTheLastOneAndAfterAMissedDay()
    {
        await using var server = await TestServer.Start();
        using var game = await server.Player();
        // Seven gifts make a round, and the eighth day pays 10 again.
        Assert.Equal("10 15 20 25 30 40 100 10", string.Join(' ', await Take(8)));
        Assert.Equal("null", (await game.Send("dailyGift/take", _berlin)).Text);
        // The last gift was taken today, so 48 hours skip one whole day and the round begins anew.
        server.Clock.Pass(hours: 48);
        Assert.Equal("10 15", string.Join(' ', await Take(2)));

        async Task<List<int>> Take(int days)
        {
            List<int> paid = [];
            for (var day = 0; day < days; day++)
            {
                // The first gift is taken at the present time, so the caller decides how long the
                // gap before it is.
                if (day > 0) server.Clock.Pass(hours: 24);
                // The token from the last sign-in may have expired.
                await game.SignIn();
                var before = await game.Buttons();
                await game.Call("dailyGift/take", _berlin);
                // Measures the gift by the change in buttons, not by what the answer claims.
                paid.Add(await game.Buttons() - before);
            }
            return paid;
        }
    }

    /// <summary>The player lives two hours ahead of UTC.</summary>
    [Theory]
    [InlineData("2026-06-01 20:00", "2026-06-02 19:45", 15)]
    [InlineData("2026-06-01 23:59", "2026-06-02 00:01", 15)]
    [InlineData("2026-06-01 00:01", "2026-06-02 23:59", 15)]
    [InlineData("2026-06-01 00:01", "2026-06-01 23:59", 0)]
    [InlineData("2026-06-01 23:59", "2026-06-03 00:01", 10)]
    // A clock that was set back.
    [InlineData("2026-06-01 12:00", "2026-05-20 12:00", 0)]
    public async Task ADayEndsAtThePlayersMidnight(string taken, string back, int gift)
    {
        await using var server = await TestServer.Start();
        server.Clock.Now = Time(taken);
        using var game = await server.Player();
        await game.Call("dailyGift/take", _berlin);
        server.Clock.Now = Time(back);
        await game.SignIn();
        await game.Send("dailyGift/take", _berlin);
        // 60 are the 50 at the start and the first gift of 10. A gift of 15 means the next day, 10
        // a new round after a missed day, and 0 the same day or an earlier one. Two minutes across
        // midnight are enough for 15, and so are nearly 48 hours, as long as no date is skipped.
        Assert.Equal(60 + gift, await game.Buttons());

        // The parsed time has no zone of its own, so it can be read as local time at +2: 20:00
        // becomes 18:00 UTC.
        static DateTimeOffset Time(string text) => new(DateTime.Parse(text, CultureInfo.InvariantCulture), TimeSpan.FromHours(2));
    }

    [Fact]
    public async Task TheSeasonGrowsTheTreeAndEndsWithAResult()
    {
        await using var server = await TestServer.Start();
        server.Clock.Now = new DateTimeOffset(2026, 12, 11, 0, 0, 0, TimeSpan.Zero);
        using var game = await server.Player();
        Assert.Equal("""{"level":1,"progress":0,"christmasTreeLevel":1,"christmasChallengeLog":[]}""", (await game.Send("christmas/get")).Text);

        await game.Call("christmas/increaseProgress", ("progress", 3));
        // Progress 3 doesn't reach level 2, so its gift is refused.
        Assert.Equal(102, await game.Refused("christmas/takeGift", ("level", 2)));
        // Progress adds up, 3 + 13 = 16, which is enough for level 3.
        Assert.Equal("""{"level":3,"progress":16,"christmasTreeLevel":3,"christmasChallengeLog":[]}""", (await game.Send("christmas/increaseProgress", ("progress", 13))).Text);

        Assert.EndsWith("""[{"awardId":"s2","awardType":4,"level":2}]}""", (await game.Send("christmas/takeGift", ("level", 2))).Text);
        await game.Call("christmas/takeGift", ("level", 3));
        // Levels 2 and 3 are already opened, 4 isn't reached yet, and -1, 1 and 7 have no gift to
        // take.
        foreach (var level in new[] { -1, 1, 2, 3, 4, 7 })
            Assert.Equal(102, await game.Refused("christmas/takeGift", ("level", level)));
        // The 50 at the start and 50 from the gifts. The decoration wallFrost came from them too.
        Assert.Equal(100, await game.Buttons());
        Assert.True(await game.Agrees("room/addDecor", ("decorId", "wallFrost")));
        Assert.Equal("null", (await game.Send("christmas/result")).Text);

        // One second after the end the season's calls are refused and the result appears, until
        // the player has watched it.
        server.Clock.Now = new DateTimeOffset(2027, 1, 11, 0, 0, 1, TimeSpan.Zero);
        await game.SignIn();
        Assert.Equal(102, await game.Refused("christmas/get"));
        Assert.Equal("""{"progress":16,"level":3}""", (await game.Send("christmas/result")).Text);
        await game.Call("christmas/resultWatched");
        Assert.Equal("null", (await game.Send("christmas/result")).Text);

        // The player had opened all his gifts, so he gets nothing more.
        Assert.Equal(100, await game.Buttons());

        server.Clock.Now = new DateTimeOffset(2027, 12, 24, 0, 0, 0, TimeSpan.Zero);
        await game.SignIn();
        // Progress belongs to one season, so the next one starts from 0.
        Assert.Equal(0, (await game.Call("christmas/get")).GetProperty("progress").GetInt32());
    }

    [Theory]
    [InlineData("2027-01-11")]
    // The player stays away until the next season.
    [InlineData("2027-12-24")]
    public async Task GiftsThatNobodyOpenedAreHandedOverWhenTheSeasonIsOver(string back)
    {
        await using var server = await TestServer.Start();
        // One hour before the season ends, so that the player can still earn and open gifts.
        server.Clock.Now = new DateTimeOffset(2027, 1, 10, 23, 0, 0, TimeSpan.Zero);
        using var game = await server.Player();
        await game.Call("christmas/increaseProgress", ("progress", 40));
        await game.Call("christmas/takeGift", ("level", 2));
        Assert.Equal(100, await game.Buttons());

        server.Clock.Now = new DateTimeOffset(DateTime.Parse(back, CultureInfo.InvariantCulture), TimeSpan.Zero);
        // Signs in twice to show that the unopened gifts are paid once: 100 + 100 stays 200. The
        // end date itself already counts as over, since the first case comes back exactly at
        // midnight.
        for (var start = 0; start < 2; start++)
        {
            await game.SignIn();
            Assert.Equal(200, await game.Buttons());
        }
        Assert.True(await game.Agrees("room/addDecor", ("decorId", "wallFrost")));
        // Progress 40 didn't reach the gift with this skin, so it isn't handed over.
        Assert.False(await game.Agrees("monster/changeSkin", ("skinId", "skinFrost")));
    }

    [Theory]
    [InlineData(SeasonMode.Yearly, "2026-12-10", "2026-12-10", "2027-01-11")]
    [InlineData(SeasonMode.Yearly, "2027-01-10", "2026-12-10", "2027-01-11")]
    [InlineData(SeasonMode.Yearly, "2027-06-01", "2026-12-10", "2027-01-11")]
    [InlineData(SeasonMode.On, "2027-06-01", "2027-01-01", "2028-01-01")]
    [InlineData(SeasonMode.Off, "2026-12-24", null, null)]
    public async Task TellsTheGameTheDatesOfTheSeason(SeasonMode mode, string today, string? start, string? end)
    {
        // No date stands for 0, which is what the server sends for both ends when the season is
        // off.
        static long Seconds(string? day) => day == null ? 0 : new DateTimeOffset(DateTime.Parse(day, CultureInfo.InvariantCulture), TimeSpan.Zero).ToUnixTimeSeconds();
        await using var server = await TestServer.Start(options => options with { Season = mode });
        server.Clock.Now = DateTimeOffset.FromUnixTimeSeconds(Seconds(today));
        using var game = await server.Player();

        var answer = await game.Call("descriptor/load", ("version", "1"), ("platform", 2), ("arch", 0), ("collectionsAsString", ""), ("descriptorsAsString", "christmasChallenge,nonsense"));
        // The unknown name in the request is left out of the answer without an error, so a single
        // entry remains. Its value is XML within a JSON string.
        var season = XElement.Parse(Assert.Single(answer.GetProperty("descriptorsData").EnumerateObject()).Value.GetString()!);
        // Yearly still names the past winter in June, and On covers the whole calendar year. The
        // active flag follows the mode, not today's date: it is true in June as well.
        Assert.Equal((Seconds(start), Seconds(end), start != null),
            ((long)season.Attribute("startDate")!, (long)season.Attribute("endDate")!, (bool)season.Attribute("active")!));
    }
}
