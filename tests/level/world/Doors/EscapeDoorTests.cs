/*
 * Plays through the exit of a level: a board and a chain to break, a handle to fit and, on some
 * levels, an additional lock. Furnished announces that spawning has finished, PutOnHandle takes
 * the handle and uses it on the door, and the other parts are moved on to their next state. The
 * tests read the result from Blocked and ObjectState of the door.
 */
namespace Noxel.Tests.Level.World.Doors;

public class EscapeDoorTests() : RoomFixture("""
    <use template="World/EscapeDoor/pfEscapeDoor" name="pfEscapeDoor"><EscapeDoorModel objectId="pfEscapeDoor"><BlockingObjects>
      <item objectId="pfExitBoard"/><item objectId="pfExitChain"/><item objectId="pfExitExtraLock" isAdditionalLock="true"/>
    </BlockingObjects></EscapeDoorModel></use>
    <object name="pfExitBoard"><BoardModel ObjectId="pfExitBoard" ToolUseState="broken"/></object>
    <object name="pfExitChain"><ChainModel ObjectId="pfExitChain" ToolUseState="broken"/></object>
    <object name="pfExitExtraLock"><LockModel ObjectId="pfExitExtraLock" ToolUseState="unlock"/></object>
    """)
{
    private static EscapeDoorController Door => Thing<EscapeDoorController>("pfEscapeDoor");

    /// <summary>
    /// The rows rotate the same three steps, so each step comes first, second and last once.
    /// </summary>
    [Theory]
    [InlineData("pfExitBoard", "pfExitChain", "pfHandle")]
    [InlineData("pfExitChain", "pfHandle", "pfExitBoard")]
    [InlineData("pfHandle", "pfExitBoard", "pfExitChain")]
    public void The_exit_opens_when_everything_is_done_in_any_order(params string[] order)
    {
        Furnished();
        var quest = Get<QuestManager>().FindQuestByType(QuestType.MAIN_DOOR)!;
        for (var done = 0; done < order.Length; done++)
        {
            var step = order[done];
            // Checked before each step, so neither one nor two finished steps may free the door.
            Assert.Equal((true, ObjectState.OFF), (Door.Blocked, Door.ObjectState));
            if (step == "pfHandle") PutOnHandle();
            else Thing<StateObjectController>(step).MoveToNextState();
            Assert.Equal(done + 1, quest.GetCompletedStepsCount());
        }
        Assert.Equal((false, ObjectState.CLOSE), (Door.Blocked, Door.ObjectState));

        var heard = Heard(House);
        Door.Open(null);
        Assert.Equal((true, ObjectState.OPEN), (Door.Opened, Door.ObjectState));
        // The state changes at once, but the event follows later, within the next three seconds.
        Assert.DoesNotContain(DoorEvent.DOOR_OPENED, heard);
        Seconds(3);
        Assert.Single(heard, DoorEvent.DOOR_OPENED);
    }

    [Fact]
    public void Additional_locks_hang_there_only_on_levels_that_ask_for_them()
    {
        var extra = Thing<StateObjectController>("pfExitExtraLock");
        Furnished();
        Assert.False(extra.Object.Active);

        Session.Options.Add(LevelOption.ADDITIONAL_DOOR_LOCK);
        // The first Furnished switched the lock off, so it is switched on by hand to show that the
        // second one leaves it on.
        extra.Object.Active = true;
        Furnished();
        Assert.True(extra.Object.Active);
        PutOnHandle();
        Thing<StateObjectController>("pfExitBoard").MoveToNextState();
        Thing<StateObjectController>("pfExitChain").MoveToNextState();
        // Handle, board and chain are done, so only the additional lock still holds the door.
        Assert.True(Door.Blocked);
        extra.MoveToNextState();
        Assert.False(Door.Blocked);
    }

    [Fact]
    public void The_exit_is_shut_until_the_house_is_furnished()
    {
        PutOnHandle();
        Assert.True(Door.Blocked);
        Furnished();
        Assert.True(Door.Blocked);
    }

    private static void Furnished() => Get<SpawnService>().Dispatch(new SpawnEvent(SpawnEvent.FINISHED));

    private void PutOnHandle()
    {
        var handle = Taken("handle");
        // A key that merely bears the handle's id is refused. The handle itself leaves the
        // player's hand and ends up under ToolPosition.
        Assert.False(Door.CanUseTool(new TestTool("pfHandle", ToolType.KEY)));
        Use(Door);
        Assert.Null(Tools.Tool);
        Assert.Equal("ToolPosition", handle.Target.Parent!.Name);
    }
}
