/*
 * Checks when a storm strikes, how its light and thunder behave, and that it stops with the house.
 * The player's place decides: Go(5) puts him inside the trigger pfWestRooms, which spans x from 4
 * to 6 and belongs to the storm "west", and Go(0) takes him out. The probability of 1 leaves only
 * the waiting time to chance.
 */
namespace Noxel.Tests.Level.World.Storms;

public class StormTests() : PlaceFixture("""
    <use template="World/Storm/pfStorm" name="pfStorm"><StormModel stormId="west" lowerBoundTimeout="2" upperBoundTimeout="4" probabilityTurnOnStorm="1"/></use>
    <object name="pfOtherStorm"><StormModel stormId="east" onState="on" lowerBoundTimeout="2" upperBoundTimeout="4" probabilityTurnOnStorm="1"/></object>
    <object name="pfWestRooms"><Transform position="5 1 0"/><TriggerModel triggeredObjectType="PLAYER" triggerType="STORM" triggerId="west"/><BoxCollider trigger="true" size="2 2 2"/></object>
    """)
{
    [Fact]
    public void Lightning_strikes_only_where_the_player_is_and_waits_its_time()
    {
        var (storm, other) = (Thing<StormController>("pfStorm"), Thing<StormController>("pfOtherStorm"));
        Go(5);
        var start = Clock.Time;
        Assert.True(Host.RunUntil(() => storm.ObjectState == ObjectState.ON, 5));
        // The bounds are 2 and 4, and the accepted range fits a wait of 2 or 3 seconds. Go has
        // already used 0.1 of it before the clock is read, hence 1.9.
        Assert.InRange(Clock.Time - start, 1.9f, 3.1f);
        Assert.Equal(ObjectState.OFF, other.ObjectState);
        var flash = storm.Object.InChildren<Light>()!;
        Assert.True(Host.RunUntil(() => flash.Intensity > 3, 1));
        Go(0);
        Assert.True(Host.RunUntil(() => storm.ObjectState == ObjectState.OFF, 5), "The storm never ends");
        Assert.Equal(0, flash.Intensity);
        // Five seconds exceed the longest timeout of 4, so a strike still planned would show up.
        Assert.False(Host.RunUntil(() => storm.ObjectState == ObjectState.ON, 5), "It strikes where nobody is any more");
    }

    [Fact]
    public void Thunder_fades_when_the_player_leaves_its_area()
    {
        var storm = Thing<StormController>("pfStorm");
        Go(5);
        Assert.True(Host.RunUntil(() => storm.ObjectState == ObjectState.ON, 5));
        var thunder = storm.Object.Get<SoundSource>()!;
        Assert.True(Host.RunUntil(() => thunder.Playing, 2));
        var full = thunder.Volume;
        Go(0);
        Seconds(1);
        // Outside the area the thunder plays on at volume 0, so it can return to its full volume
        // later.
        Assert.Equal((true, 0), (thunder.Playing, thunder.Volume));
        Go(5);
        Seconds(1);
        Assert.Equal(full, thunder.Volume);
    }

    [Fact]
    public void A_storm_that_is_on_already_is_not_switched_off_by_lightning()
    {
        var storm = Thing<StormController>("pfStorm");
        storm.TurnOnStorm();
        // The second call must leave the storm on and not toggle it.
        storm.TurnOnStorm();
        Assert.Equal(ObjectState.ON, storm.ObjectState);
    }

    [Fact]
    public void No_lightning_strikes_while_the_house_is_inactive_or_destroyed()
    {
        Go(5);
        House.Object.Active = false;
        Seconds(5);
        // The state has to be read before the house is destroyed, since Thing looks the storm up
        // in the house.
        Assert.Equal(ObjectState.OFF, Thing<StormController>("pfStorm").ObjectState);
        EngineObject.Destroy(House.Object);
        Seconds(5);
        Assert.DoesNotContain(LogLines.Texts, line => line.Contains("(StormService)"));
    }

    private void Go(float x)
    {
        Player.SetPosition(new Position(x, 0, 0));
        Seconds(0.1f);
    }
}
