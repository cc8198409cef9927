/*
 * Moves the player between two storeys, by a ladder and through a rotten floor. The ladder is used
 * through StairsService, while the floor reacts when the player is put into its trigger by Step.
 * Both hold the player during the move, so Arrive waits until he is free and then checks where he
 * is. The plank is a separate object, and the floor follows its state through repairingObjectId.
 */
namespace Noxel.Tests.Level.World.Floors;

public class FloorTests() : PlaceFixture("""
    <object name="Loft" layer="12"><BoxCollider center="12 3 0" size="6 0.2 6"/></object>
    <object name="pfLadder">
      <StairsModel interactionState="on" topExitPoint="pfLadder/Top" topInteractPoint="pfLadder/Look" bottomEntryPoint="pfLadder/Foot"/>
      <object name="Foot"><Transform position="8 0 0"/></object>
      <object name="Look"><Transform position="9 2.5 0"/></object>
      <object name="Top"><Transform position="10 3.1 0"/></object>
    </object>
    <object name="pfFloor">
      <Transform position="11 3.1 2"/>
      <RamshackleFloorModel dropTarget="pfFloor/Below" brokenState="floorBroken" fixedState="florFixed" repairingObjectId="pfPlank" repairingObjectState="toolApplied"/>
      <Animator controller="Test/acFloor"/>
      <BoxCollider trigger="true" center="0 0.5 0" size="1 1 1"/>
      <object name="Below"><Transform position="-2 -3.1 0"/></object>
      <object name="Boards"><BoxCollider center="0 2 0" size="1 0.2 1"/></object>
      <object name="Ball"><Transform position="0 2.5 0"/><SphereCollider radius="0.05"/><Body/></object>
    </object>
    <object name="pfPlank"><FloorRepairingBoardModel objectId="pfPlank" toolUseState="toolApplied" toolType="board" toolId="pfPlankTool"/></object>
    """)
{
    /// <summary>
    /// The clip merely gives BreakFloor and FixFloor a length of 0.2 seconds. FixFloor can be
    /// reached only from BreakFloor, so a floor that is still whole has no repair animation.
    /// </summary>
    protected override IReadOnlyDictionary<string, string> Templates => new Dictionary<string, string>
    {
        ["clMove.clip.xml"] = """<clip length="0.2"><track path="Below" field="Active"><key t="0" v="true"/></track></clip>""",
        ["acFloor.animator.xml"] = """
            <animator start="Whole">
              <param name="Break" kind="trigger"/><param name="Fix" kind="trigger"/>
              <state name="Whole"/><state name="BreakFloor" clip="Test/clMove" loop="false"/><state name="FixFloor" clip="Test/clMove" loop="false"/>
              <go from="Whole" to="BreakFloor" when="Break"/><go from="BreakFloor" to="FixFloor" when="Fix"/>
            </animator>
            """,
    };

    [Fact]
    public void A_ladder_carries_the_player_up_and_down_again()
    {
        var stairs = Get<StairsService>();
        var name = Thing<StairsController>("pfLadder").Object.Name;
        Player.SetPosition(new Position(7, 0, 0));
        Assert.Equal((true, false), (stairs.CanClimbUp(name), stairs.CanComeDown(name)));
        stairs.InteractStairs(name);
        // During the climb neither direction is offered, so a second climb can't begin halfway.
        Assert.Equal((false, false), (stairs.CanClimbUp(name), stairs.CanComeDown(name)));
        Assert.True(Player.AnimationPlaying);
        Assert.True(Host.RunUntil(() => Thing<SoundSource>("pfLadder").Playing, 1), "Nobody hears him climb");
        Arrive(new Vector3(10, 3.1f, 0));
        Assert.Equal((false, true), (stairs.CanClimbUp(name), stairs.CanComeDown(name)));
        stairs.InteractStairs(name);
        Arrive(new Vector3(8, 0, 0));

        // The player stands at the foot again, so only the state of the ladder can be the reason
        // for the refusal. InteractStairs then does nothing and doesn't hold him.
        Thing<StairsController>("pfLadder").ObjectState = ObjectState.OFF;
        Assert.False(stairs.CanClimbUp(name));
        stairs.InteractStairs(name);
        Assert.False(IsHeld);
    }

    [Fact]
    public void The_player_falls_through_a_rotten_floor_until_it_is_repaired()
    {
        var floor = Thing<RamshackleFloorController>("pfFloor");
        var ball = floor.Object.RequireChildRecursive("Ball").Transform;
        Frames(100);
        // The ball rests on the boards: 3.1 for the floor, 2 for the centre of the boards, 0.1 for
        // half their thickness and 0.05 for its radius make 5.25.
        Assert.Equal(5.25f, ball.Position.Y, 0.05f);
        Step();
        Assert.True(floor.TargetLocked);
        // This is the drop target Below: (11, 3.1, 2) plus (-2, -3.1, 0).
        Arrive(new Vector3(9, 0, 2));
        Assert.Equal((true, ObjectState.FLOOR_BROKEN), (floor.FloorBroken, floor.ObjectState));
        Frames(50);
        Assert.True(ball.Position.Y < 4, "What lay on the boards hangs in the air");
        // The hole stays open, so the second step drops him just like the first.
        Step();
        Arrive(new Vector3(9, 0, 2));

        Thing<DefaultToolInteractController>("pfPlank").Use(new TestTool("pfPlankTool", ToolType.BOARD));
        Assert.True(Host.RunUntil(() => floor.FloorFixed, 5));
        Assert.Equal(ObjectState.FLOOR_FIXED, floor.ObjectState);
        Step();
        Assert.False(IsHeld);
    }

    [Fact]
    public void A_board_that_is_laid_over_it_in_time_keeps_a_rotten_floor_whole()
    {
        Thing<DefaultToolInteractController>("pfPlank").Use(new TestTool("pfPlankTool", ToolType.BOARD));
        // The plank was laid before the first step, so the floor neither breaks nor holds the
        // player.
        Step();
        Assert.Equal((false, false), (IsHeld, Thing<RamshackleFloorController>("pfFloor").FloorBroken));
    }

    /// <summary>Puts the player on the rotten floor.</summary>
    private void Step()
    {
        // Goes to the loft beside the floor first. The trigger covers x from 10.5 to 11.5 and z
        // from 1.5 to 2.5, so the second position enters it anew on each call.
        Player.SetPosition(new Position(13, 3.1f, 0));
        Frames(3);
        Player.SetPosition(new Position(11, 3.1f, 2));
        Frames(3);
    }

    private void Arrive(Vector3 place)
    {
        // Call this after something that holds the player; if he is free already, the wait ends at
        // once and only the position check can fail.
        Assert.True(Host.RunUntil(() => !IsHeld, 20), "The player never got free");
        Assert.False(Player.AnimationPlaying);
        Assert.True(Vector3.Distance(place, Player.Transform.Position) < 0.3f, $"The player is at {Player.Transform.Position}");
    }
}
