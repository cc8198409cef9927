namespace Noxel.Tests.Level.World.Calendar;

public class CalendarTests() : PlaceFixture("""
    <use template="World/Calendar/pfCalendar" name="pfCalendar"/>
    <use template="World/Bell/pfBell" name="pfBell"><BellModel restoreTime="2"/></use>
    <use template="World/Buttons/pfButtonsPile" name="pfButtons"><ButtonModel count="12"/></use>
    """)
{
    [Fact]
    public void Each_day_is_crossed_off_once_and_the_last_one_is_marked_from_the_start()
    {
        Session.SetLives(3, 0);
        Assert.Equal("1 + 0 + 1", Morning());
        Assert.Equal("1 + 1 + 1", Morning());
        Assert.Equal("1 + 1 + 2", Morning());

        string Morning()
        {
            Session.WriteOffLife();
            return Begin(resumed: false);
        }
    }

    [Fact]
    public void A_game_taken_up_on_its_last_day_finds_that_day_marked_and_crossed_off()
    {
        Session.SetLives(3, 0);
        Session.PlayerLivesCount = 0;
        Assert.Equal("1 + 1 + 2", Begin(resumed: true));
    }

    [Fact]
    public void A_bell_rings_for_its_time_and_is_heard_all_the_while()
    {
        var bell = Thing<BellController>("pfBell");
        var heard = 0;
        House.AddListener<NoizeEvent>(NoizeEvent.SOUNDED, _ => heard++);
        Frames(5);
        Assert.Equal(0, heard);
        bell.MoveToNextState();
        var start = Clock.Time;
        Frames(5);
        Assert.Equal((6, ObjectState.ON), (heard, bell.ObjectState));
        Assert.True(Host.RunUntil(() => bell.ObjectState == ObjectState.OFF, 5));
        Assert.InRange(Clock.Time - start, 2, 2.2f);
        heard = 0;
        Frames(5);
        Assert.Equal(0, heard);
    }

    [Fact]
    public void Buttons_are_counted_once_and_their_pile_goes()
    {
        var pile = Thing<ButtonController>("pfButtons");
        List<int> taken = [];
        Get<ButtonService>().AddListener<ButtonEvent>(ButtonEvent.BUTTON_TAKEN, evt => taken.Add(evt.CountButtons));
        pile.Interact();
        pile.Interact();
        Assert.Equal([12], taken);
        Assert.Equal(ObjectState.DONE, pile.ObjectState);
        // Nobody can look at what is no longer there.
        Assert.False(pile.Object.Get<Collider>()!.Enabled);
        Seconds(6);
        Assert.True(pile.Alive);
        Seconds(1.5f);
        Assert.False(pile.Alive);
        Assert.Null(House.GetCachedObjectByName("pfButtons"));
    }

    /// <summary>A day, and the marks that the first three have then.</summary>
    private string Begin(bool resumed)
    {
        Get<IterationService>().Dispatch(new IterationEvent(IterationEvent.STARTED, resumed));
        Frames(3);
        var calendar = Thing<CalendarController>("pfCalendar");
        return string.Join(" + ", new[] { 1, 2, 3 }.Select(day => calendar.GetDayContainer(day).Object.Children.Count));
    }
}
