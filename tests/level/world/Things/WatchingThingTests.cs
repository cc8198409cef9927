/*
 * Checks things that react to the player's place and gaze: a clown with two distances, and chairs
 * that change state when he enters their trigger. The tests move the player directly, let game
 * time pass and then read the thing's ObjectState. The steps build on each other, because the
 * state reached by one position decides what the next one can do.
 */
namespace Noxel.Tests.Level.World.Things;

public class WatchingThingTests() : RoomFixture("""
    <use template="World/Clown/pfClown" name="pfClownBox"><Transform position="0 0.6 5.5"/>
      <JumpingClownModel><DistanceStates><item nextState="scaring" interactDistance="3"/><item nextState="sounding" interactDistance="5"/></DistanceStates></JumpingClownModel></use>
    <object name="pfCurtain"><Transform position="0 1 4.5"/><BoxCollider size="4 4 0.1"/></object>
    <object name="pfChair"><Transform position="4 0 0"/><BoxCollider trigger="true"/>
      <TriggerAnimationObjectModel TriggeredState="on" TriggeredObjectType="PLAYER" RestoreDefault="true" RestoreTime="1" NoizeLevel="0.5"/></object>
    <object name="pfChoosyChair"><Transform position="4 0 0"/><BoxCollider trigger="true"/>
      <TriggerAnimationObjectModel TriggeredState="on" TriggeredObjectType="PLAYER" NeedCheckTriggeredObjectName="true" TriggeredObjectName="pfSomebodyElse"/></object>
    """)
{
    [Fact]
    public void A_clown_sounds_when_the_player_comes_near_and_jumps_out_once_while_he_looks()
    {
        var (clown, curtain) = (Thing<DistanceStateObjectController>("pfClownBox"), House.RequireGameObjectByName("pfCurtain"));
        // Puts the player on the line x = 0 and gives the clown 0.2 seconds to react. The clown
        // stands at z = 5.5, so z = 1.5 is about 4 metres away and z = 3 about 2.5.
        ObjectState At(float z, float yaw = 0)
        {
            Player.SetPosition(new Position(0, 0, z));
            Player.SetRotation(0, yaw, 0);
            Seconds(0.2f);
            return clown.ObjectState;
        }

        // 4 metres is within the sounding distance of 5, but the curtain at z = 4.5 hides the
        // player.
        Assert.Equal(ObjectState.OFF, At(1.5f));
        curtain.Active = false;
        // Tuple items are evaluated from left to right, so these are three moves in a row. At z =
        // 0 the distance is 5.5, which is beyond 5 and turns the clown off again.
        Assert.Equal((ObjectState.SOUNDING, ObjectState.OFF, ObjectState.SOUNDING), (At(1.5f), At(0), At(1.5f)));
        // 2.5 metres is within the scaring distance of 3, but with his back turned the player only
        // hears the clown. It jumps out when he turns round.
        Assert.Equal((ObjectState.SOUNDING, ObjectState.SCARING), (At(3, yaw: 180), At(3)));
        // Scaring is final: z = 0, which turned off a sounding clown above, no longer does.
        Assert.Equal((ObjectState.SCARING, ObjectState.SCARING), (At(0), At(3)));
    }

    [Fact]
    public void A_thing_that_the_player_sets_off_returns_silently_and_can_be_set_off_again()
    {
        var chair = Thing<TriggerStateObjectObjectController>("pfChair");
        for (var round = 0; round < 2; round++)
        {
            // Listening starts anew in each round and is checked after the chair has gone back to
            // OFF. A sound made by the return would be a second entry and fail Assert.Single.
            var heard = Heard(chair);
            Player.SetPosition(new Position(4, 0, 0));
            Seconds(0.5f);
            Assert.Equal(ObjectState.ON, chair.ObjectState);
            Player.SetPosition(new Position(0, 0, 0));
            Seconds(1);
            Assert.Equal(ObjectState.OFF, chair.ObjectState);
            Assert.Single(heard, NoizeEvent.SOUNDED);
        }
        // This chair stands in the same place, so the player was in its trigger in both rounds
        // too. It stays off because it waits for an object named pfSomebodyElse.
        Assert.Equal(ObjectState.OFF, Thing<StateObjectController>("pfChoosyChair").ObjectState);
    }
}
