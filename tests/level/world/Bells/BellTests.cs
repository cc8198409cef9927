/*
 * Rings a bell whose restoreTime is 2 and counts the noise events that reach House before, during
 * and after the ringing.
 */
namespace Noxel.Tests.Level.World.Bells;

public class BellTests() : PlaceFixture("""
    <use template="World/Bell/pfBell" name="pfBell"><BellModel restoreTime="2"/></use>
    """)
{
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
        // Six events after five frames: one more than the frames run since the state was changed.
        Assert.Equal((6, ObjectState.ON), (heard, bell.ObjectState));
        Assert.True(Host.RunUntil(() => bell.ObjectState == ObjectState.OFF, 5));
        Assert.InRange(Clock.Time - start, 2, 2.2f);
        heard = 0;
        Frames(5);
        Assert.Equal(0, heard);
    }
}
