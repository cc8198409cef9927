/*
 * Plays through a week of daily gifts on a clock that the test moves itself. The constructor
 * starts a game on that clock and reopens it with a raised play count; Pass moves the time and
 * reopens the game, like a player who comes back later. TakeToday goes through the dialog and the
 * server, while Row hands a model straight to the service and reads off its rules. Offered and
 * TakeToday leave the dialog open, so CloseGifts has to come before the next of them in the same
 * running game.
 */
namespace Noxel.Tests.Game.Gifts;

/// <summary>A player's week of gifts, with the real server. The test moves the server's clock.</summary>
public sealed class DailyGiftTests : IDisposable
{
    private readonly PassingTime _time = new(new DateTime(2026, 6, 1, 20, 0, 0, DateTimeKind.Local));
    private readonly GameRun _run;

    public DailyGiftTests()
    {
        _run = new GameRun(options => options with { Clock = _time });
        _run.WaitForStart();
        // The count is raised before Open, so that the reopened game starts with it.
        Get<TechSettingsService>().IncreasePlayCount();
        Open();
    }

    public void Dispose() => _run.Dispose();

    [Fact]
    public void Gifts_pay_more_each_day_of_a_week_and_then_begin_again()
    {
        var paid = new List<int>();
        for (var day = 0; day < 8; day++)
        {
            paid.Add(TakeToday());
            Assert.False(Marked);
            Pass(hours: 24);
        }
        Assert.Equal([10, 15, 20, 25, 30, 40, 100, 10], paid);
    }

    [Fact]
    public void A_new_gift_comes_at_the_players_midnight_and_a_missed_day_begins_with_the_first()
    {
        TakeToday();
        // From 20:00 this leads to 23:54, still the day of the first gift. The 0.2 hours below
        // lead to 00:06, when the second gift is due and pays 15.
        Pass(hours: 3.9);
        Assert.False(Marked);
        Assert.Empty(Offered());
        // A player who is in the menu at midnight sees the new gift, too.
        CloseGifts();
        _time.Now += TimeSpan.FromHours(0.2);
        _run.WaitFor(Get<ServerTimeService>().Initialize());
        _run.WaitFor(() => Marked);
        Assert.Equal(15, TakeToday());
        // Now it is 00:06 two days later. A whole day went by without a gift, so the week starts
        // again at 10.
        Pass(hours: 48);
        Assert.True(Marked);
        Assert.Equal(10, TakeToday());
    }

    /// <summary>The running game has last heard from the server two days ago, before the player missed a day.</summary>
    [Fact]
    public void The_first_gift_can_be_taken_after_a_missed_day_without_restarting_the_game()
    {
        TakeToday();
        Pass(hours: 25);
        TakeToday();
        CloseGifts();
        // The second gift was taken at 21:00 on the second day. 49 hours later it is 22:00 on the
        // fourth, and the third was missed. Pass would reopen the game, which must keep running
        // here.
        _time.Now += TimeSpan.FromHours(49);
        _run.WaitFor(Get<ApiClient>().FetchToken());
        _run.WaitFor(Get<ServerTimeService>().Initialize());
        Assert.Equal(10, TakeToday());
    }

    [Fact]
    public void A_gift_is_open_for_the_day_after_the_last_one()
    {
        Assert.Equal("✓✓     ", Row(3, daysAgo: 0));
        Assert.Equal("✓✓!    ", Row(3, daysAgo: 1));
        Assert.Equal("!      ", Row(3, daysAgo: 2));
        Assert.Equal("✓✓✓✓✓✓✓", Row(7, daysAgo: 0, DailyGiftStatus.TAKE_AWARD));
        Assert.Equal("!      ", Row(7, daysAgo: 1, DailyGiftStatus.TAKE_AWARD));
    }

    /// <summary>
    /// False both when the mark is missing from the scene and when it is hidden.
    /// </summary>
    private static bool Marked => Scenes.Find("GiftAvailableContainer") is { ActiveInScene: true };

    private static T Get<T>() => AppContext.Resolve<T>();

    /// <summary>Which gifts are taken and which is open, when the last one was taken so many days ago.</summary>
    private static string Row(int day, int daysAgo, DailyGiftStatus status = DailyGiftStatus.IN_PROGRESS)
    {
        var gifts = Get<DailyGiftService>();
        // Whole days of 86400 seconds keep the hour: one day ago means this time yesterday.
        gifts.UpdateModel(new DailyGiftModel { Day = day, DailyGiftStatus = status, TakeTime = Get<ServerTimeService>().CurrentServerTime - daysAgo * 86400 });
        return string.Concat(Enumerable.Range(1, 7).Select(each => gifts.IsTaken(each) ? '✓' : gifts.CanTake(each) ? '!' : ' '));
    }

    /// <summary>Takes the only open gift and returns what it paid. The server's balance must agree.</summary>
    private int TakeToday()
    {
        var money = Get<MoneyService>();
        // Must be read before the click, because the wait below ends at the first change of the
        // balance.
        var before = money.Money;
        _run.Hands.Click(Assert.Single(Offered()));
        _run.WaitFor(() => money.Money != before);
        var after = money.Money;
        _run.WaitFor(Get<SelfInfoService>().Update());
        Assert.Equal(after, money.Money);
        return after - before;
    }

    private List<SceneObject> Offered()
    {
        var dialogs = Get<DialogManager>();
        _run.Click("DailyReward");
        _run.WaitForDialog<DailyGiftDialog>();
        // Gifts that are taken or not yet due keep their buttons but cannot be pressed, so they
        // are left out.
        return [.. Scenes.FindAll<Button>().Where(button => button is { Name: "GiftButton", Interactable: true }).Select(button => button.Object)];
    }

    private void CloseGifts()
    {
        _run.Hands.Click(Scenes.FindAll<Button>().Single(button => button.Name == "CloseButton").Object);
        _run.WaitFor(() => !Get<DialogManager>().HasAnyDialog());
    }

    private void Pass(double hours)
    {
        _time.Now += TimeSpan.FromHours(hours);
        Open();
    }

    private void Open()
    {
        _run.OpenAgain();
        _run.WaitForMenu();
    }
}
