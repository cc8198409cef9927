/*
 * Places the player at chosen distances from a living rat and lets its brain act by itself. Bites
 * are counted by the HIT events on the house, and the push is read from the player's position. The
 * last test fills the dish and follows the rat until it dies and the object it blocks is switched
 * off.
 */
namespace Noxel.Tests.Level.Actors.Rat;

public sealed class RatTests() : RoomFixture("""
    <use template="World/Rat/pfRat" name="pfRat"><Transform position="4 0 0"/><RatModel objectId="pfRat" blockedObstacles="pfBlocked"/></use>
    <object name="pfBlocked"/>
    <object name="pfChest" layer="12" tag="Ground"><BoxCollider center="4.8 0.28 1" size="1 0.56 1"/></object>
    <use template="World/Rat/pfRatDish" name="pfRatDish"><Transform position="4 0 -4"/><RatDishModel objectId="pfRatDish"/></use>
    """)
{
    private static RatController Rat => Thing<RatController>("pfRat");

    [Fact]
    public void The_rat_bites_a_player_who_comes_near_once_and_pushes_him_away()
    {
        var heard = Heard(House);
        Seconds(1);
        // The player is put back before each frame, which undoes the push and keeps him in reach.
        // Even so, only one bite may fall in 200 frames.
        for (var frame = 0; frame < 200; frame++)
        {
            // The player holds his ground.
            Player.SetPosition(new Position(3, 0, 0));
            Frames(1);
        }
        Assert.Equal(1, heard.Count(name => name == HitEvent.HIT));
        // Going away and coming back is what lets the rat bite a second time.
        Player.SetPosition(new Position(0, 0, 0));
        Seconds(1);
        Player.SetPosition(new Position(3, 0, 0));
        Assert.True(Host.RunUntil(() => heard.Count(name => name == HitEvent.HIT) == 2, 3));
        // The rat is at x = 4 and the player at 3, so being pushed away lowers his x.
        Assert.True(Host.RunUntil(() => Player.Transform.Position.X < 2.8f, 2), "The player was not pushed");
        Assert.False(Player.Dead);
    }

    [Fact]
    public void The_rat_only_watches_a_player_who_stands_above_its_reach()
    {
        var heard = Heard(House);
        // The chest is 0.56 high and its top is where the player stands, less than 1.3 m from the
        // rat across the floor. Only the height keeps him from being bitten.
        Player.SetPosition(new Position(4.8f, 0.56f, 1));
        Seconds(3);
        Assert.InRange(Player.Transform.Position.Y, 0.51f, 0.6f);
        Assert.DoesNotContain(HitEvent.HIT, heard);
    }

    [Fact]
    public void Fed_from_its_dish_the_rat_dies_and_frees_the_way()
    {
        // Far from the rat, so that it goes to its dish and not for the player.
        Player.SetPosition(new Position(-5, 0, 5));
        Seconds(1);
        Assert.True(House.RequireGameObjectByName("pfBlocked").Active);
        var blocked = House.RequireGameObjectByName("pfBlocked");
        Thing<StateObjectController>("pfRatDish").ObjectState = ObjectState.ON;
        // The brain switching itself off is the sign that the rat has died. On a timeout the
        // message tells its state and place.
        Assert.True(Host.RunUntil(() => !Rat.Object.Get<RatBrain>()!.Active, 20), $"{Rat.Object.Get<RatBrain>()!.CurrentState} at {Rat.Transform.Position}");
        Assert.Equal((ObjectState.OFF, false, false), (Rat.ObjectState, blocked.Active, Rat.NavMeshAgentEnabled));
        // It must have walked from z = 0 to the dish at z = -4 and died beside it, not on it.
        Assert.InRange(Vector3.Distance(Rat.Transform.Position, new(4, 0, -4)), 0.3f, 0.7f);
    }
}
