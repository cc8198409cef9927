/*
 * Counts the marks below the first three days of the calendar after an iteration has started, for
 * new days and for a loaded game.
 */
namespace Noxel.Tests.Level.World.Calendar;

public class CalendarTests() : PlaceFixture("""
    <use template="World/Calendar/pfCalendar" name="pfCalendar"/>
    """)
{
    [Fact]
    public void Each_day_is_crossed_off_once_and_the_last_one_is_marked_from_the_start()
    {
        Session.SetLives(3, 0);
        // The third day has its mark as the last one from the beginning. On the third morning its
        // cross is added, which makes 2.
        Assert.Equal("1 + 0 + 1", Morning());
        Assert.Equal("1 + 1 + 1", Morning());
        Assert.Equal("1 + 1 + 2", Morning());

        string Morning()
        {
            // The life is written off before the day starts, so the first morning already shows
            // one cross.
            Session.WriteOffLife();
            return Begin(resumed: false);
        }
    }

    [Fact]
    public void A_game_loaded_on_its_last_day_shows_that_day_marked_and_crossed_off()
    {
        Session.SetLives(3, 0);
        // No lives are left and no morning came before, so a single resumed start has to draw all
        // the crosses at once.
        Session.PlayerLivesCount = 0;
        Assert.Equal("1 + 1 + 2", Begin(resumed: true));
    }

    /// <summary>Begins a day. Returns how many marks each of the first three days then has in the calendar.</summary>
    private string Begin(bool resumed)
    {
        Get<IterationService>().Dispatch(new IterationEvent(IterationEvent.STARTED, resumed));
        Frames(3);
        var calendar = Thing<CalendarController>("pfCalendar");
        return string.Join(" + ", new[] { 1, 2, 3 }.Select(day => calendar.GetDayContainer(day).Object.Children.Count));
    }
}
