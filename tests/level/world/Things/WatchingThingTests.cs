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
    public void A_clown_wakes_step_by_step_while_it_sees_who_comes_and_sleeps_again_when_he_has_left()
    {
        var (clown, curtain) = (Thing<DistanceStateObjectController>("pfClownBox"), House.RequireGameObjectByName("pfCurtain"));
        ObjectState At(float z)
        {
            Player.SetPosition(new Position(0, 0, z));
            Seconds(0.2f);
            return clown.ObjectState;
        }

        Assert.Equal(ObjectState.OFF, At(1.5f));
        curtain.Active = false;
        Assert.Equal([ObjectState.SOUNDING, ObjectState.SCARING, ObjectState.SCARING, ObjectState.OFF, ObjectState.SOUNDING], new[] { 1.5f, 3, 1.5f, 0, 1.5f }.Select(At));
    }

    [Fact]
    public void What_somebody_sets_off_goes_back_without_a_sound_and_can_be_set_off_again()
    {
        var chair = Thing<TriggerStateObjectObjectController>("pfChair");
        for (var round = 0; round < 2; round++)
        {
            var heard = Heard(chair);
            Player.SetPosition(new Position(4, 0, 0));
            Seconds(0.5f);
            Assert.Equal(ObjectState.ON, chair.ObjectState);
            Player.SetPosition(new Position(0, 0, 0));
            Seconds(1);
            Assert.Equal(ObjectState.OFF, chair.ObjectState);
            Assert.Single(heard, NoizeEvent.SOUNDED);
        }
        Assert.Equal(ObjectState.OFF, Thing<StateObjectController>("pfChoosyChair").ObjectState);
    }
}
