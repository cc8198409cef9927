/*
 * Checks how things of the house change state: by hand, by tools, and in response to one another.
 * The fixture builds all of them in one small house, and a test fetches its thing by name and
 * drives it with MoveToNextState, ChangeState or Use. TestTool stands for the tool in the hand,
 * and CanUseTool tells whether the thing would take it now, so its answer changes as the state
 * moves on.
 */
namespace Noxel.Tests.Level.World.Things;

public class StateTests() : LevelFixture("""
    <object name="pfLamp"><LampModel ObjectId="lamp" NoizeLevel="0.5"/></object>
    <object name="pfLockedDrawer"><LockerStateModel BlockedTool="true" ToolId="pfLockerKey" StateWithTool="close"/></object>
    <object name="pfLever"><LeverModel NeedToDisableAfterUse="true"/></object>
    <object name="pfBarrier"><BarrierModel BlockedObject="true" BlockingObjectName="pfLever" StateWithObject="close" ReactObjectState="on"/></object>
    <object name="pfBoard"><BoardModel ToolUseState="broken" ToolType="nailPuller" ToolId="pfNailPuller"/></object>
    <object name="pfPumpDevice"><PumpModel ObjectId="pfPumpDevice" ToolAttachContainer="pfPumpDevice/pfBelt"/><object name="pfBelt"/></object>
    <object name="pfHearth"><FireplaceModel ToolAttachContainer="pfHearth/pfPipe pfHearth/Grate/pfPipe"/><object name="pfPipe"/><object name="Grate"><object name="pfPipe"/></object></object>
    <object name="pfSwitch"><SwitchModel ObjectId="pfSwitch" DefaultState="blocked"/></object>
    <use template="World/Candle/pfCandle" name="pfCandle"/>
    """)
{
    [Fact]
    public void A_lamp_goes_on_and_off_and_tells_the_house()
    {
        var lamp = Thing<SelectableStateObjectController>("pfLamp");
        List<string> heard = [];
        House.AddAllEventListener(evt => heard.Add(evt.Name));
        Assert.Equal(ObjectState.OFF, lamp.ObjectState);
        lamp.MoveToNextState();
        Assert.Equal(ObjectState.ON, lamp.ObjectState);
        lamp.MoveToNextState();
        Assert.Equal(ObjectState.OFF, lamp.ObjectState);
        // Only the first three events are compared, those of switching on. Their order is part of
        // the check: object, noise, state.
        Assert.Equal([WorldObjectEvent.CHANGED, NoizeEvent.SOUNDED, StateEvent.CHANGED], heard[..3]);
        // The house finds the lamp by its ObjectId "lamp", not by its object name "pfLamp".
        Assert.Same(lamp, House.GetStateObjectControllerById("lamp"));
    }

    [Fact]
    public void A_thing_changes_only_to_states_that_its_kind_allows()
    {
        var lamp = Thing<SelectableStateObjectController>("pfLamp");
        // A state that a lamp doesn't have is ignored without an error, whereas an unknown name
        // throws.
        lamp.ChangeState(lamp.Object.Name, ObjectState.BROKEN);
        Assert.Equal(ObjectState.OFF, lamp.ObjectState);
        Assert.Throws<InvalidOperationException>(() => lamp.ChangeState("nobody", ObjectState.ON));
    }

    [Fact]
    public void A_thing_that_was_inactive_when_its_state_was_restored_shows_it_later()
    {
        var candle = Thing<DefaultToolInteractController>("pfCandle");
        candle.Object.Active = false;
        candle.ForceState(ObjectState.ON_FIRE);
        candle.Object.Active = true;
        // The animator could not follow while the candle was inactive, so it gets a few frames to
        // catch up with the state.
        Frames(5);
        Assert.True(candle.Object.Get<Animator>()!.Current.Is("OnFire"));
    }

    [Fact]
    public void Saved_games_read_back_every_state_that_they_write()
    {
        // Running through the whole enum also covers states added later.
        Assert.All(Enum.GetValues<ObjectState>(), state => Assert.Equal(state, ObjectStateExtension.ValueOf(state.GetName())));
        Assert.Equal("floorFixed", ObjectState.FLOOR_FIXED.GetName());
        // The saved name is in camel case, and the name of the enum member is not accepted in its
        // place.
        Assert.Throws<ArgumentException>(() => ObjectStateExtension.ValueOf("FLOOR_FIXED"));
    }

    [Fact]
    public void A_locked_drawer_needs_its_key()
    {
        var drawer = Thing<StateInteractObjectController>("pfLockedDrawer");
        Assert.False(drawer.CanInteract());
        Assert.False(drawer.CanUseTool(new TestTool("pfHammer", ToolType.HAMMER)));
        var key = new TestTool("pfLockerKey", ToolType.KEY);
        Assert.True(drawer.CanUseTool(key));
        drawer.Use(key);
        Assert.Equal(ObjectState.OPEN, drawer.ObjectState);
        Assert.True(drawer.CanInteract());
        // The key fits only while the drawer is closed. Once open, the drawer is used by hand.
        Assert.False(drawer.CanUseTool(key));
    }

    [Fact]
    public void A_barrier_opens_when_the_lever_is_pulled_and_the_lever_can_not_be_used_again()
    {
        var (barrier, lever) = (Thing<StateInteractObjectController>("pfBarrier"), Thing<SelectableStateObjectController>("pfLever"));
        // The lamp goes on first to show that the barrier reacts to the lever named in
        // BlockingObjectName and not to just anything that turns on.
        Thing<SelectableStateObjectController>("pfLamp").MoveToNextState();
        Assert.Equal(ObjectState.CLOSE, barrier.ObjectState);
        lever.Select();
        Assert.True(lever.Selected);
        lever.MoveToNextState();
        Assert.Equal(ObjectState.OPEN, barrier.ObjectState);
        Assert.False(barrier.BlockedObject);
        lever.Select();
        // A used lever can no longer be selected, though it still counts as reachable.
        Assert.Equal((false, true), (lever.Selected, lever.IsReachable(1)));
    }

    [Fact]
    public void A_nailed_board_comes_off_with_one_tool_only()
    {
        var board = Thing<DefaultToolInteractController>("pfBoard");
        // Both tools have the same id and differ only in type, so the id alone must not be enough.
        var (puller, other) = (new TestTool("pfNailPuller", ToolType.NAIL_PULLER), new TestTool("pfNailPuller", ToolType.HAMMER));
        Assert.False(board.CanUseTool(other));
        Assert.True(board.CanUseTool(puller));
        board.Use(puller);
        Assert.Equal(ObjectState.BROKEN, board.ObjectState);
        Assert.False(board.CanUseTool(puller));
    }

    [Fact]
    public void The_pump_takes_belt_and_tape_in_their_order_and_runs_with_its_switch()
    {
        var pump = Thing<MultiToolInteractController>("pfPumpDevice");
        var (belt, tape) = (new TestTool("pfBelt", ToolType.BELT) { ApplyToTarget = true }, new TestTool("pfElectricTape", ToolType.ELECTRICAL_TAPE));
        // The tape is refused until the belt is on, and the fuse doesn't belong to the pump at
        // all.
        Assert.False(pump.CanUseTool(tape));
        Assert.False(pump.CanUseTool(new TestTool("pfFuse", ToolType.FUSE)));
        pump.Use(belt);
        // ApplyToTarget makes the belt go into the container that ToolAttachContainer names.
        Assert.Equal("pfBelt", belt.Container?.Name);
        pump.Use(tape);
        Assert.Equal(ObjectState.WIRE_FIXED, pump.ObjectState);
        var main = Thing<StateInteractObjectController>("pfSwitch");
        // The switch starts as blocked and is moved two steps. The pump must then be on together
        // with it.
        main.MoveToNextState();
        main.MoveToNextState();
        Assert.Equal((ObjectState.ON, ObjectState.ON), (main.ObjectState, pump.ObjectState));
    }

    [Theory]
    [InlineData("pfLighter", ToolType.LIGHTER)]
    [InlineData("pfCandle", ToolType.LIGHT_BALL)]
    public void A_hearth_takes_its_pipe_and_then_any_flame(string toolId, ToolType toolType)
    {
        var (hearth, pipe, flame) = (Thing<MultiToolInteractController>("pfHearth"), new TestTool("pfPipe", ToolType.PIPE) { ApplyToTarget = true }, new TestTool(toolId, toolType));
        Assert.False(hearth.CanUseTool(flame));
        hearth.Use(pipe);
        // Both containers are called pfPipe, so only the parent tells them apart. The pipe goes
        // into the one in the Grate, the second path in ToolAttachContainer.
        Assert.Equal((ObjectState.CONNECTED, "Grate"), (hearth.ObjectState, pipe.Container?.Parent?.Name));
        // The two cases differ in both id and type, so the hearth must accept more than one kind
        // of flame.
        Assert.True(hearth.CanUseTool(flame));
        hearth.Use(flame);
        Assert.Equal(ObjectState.FIRE, hearth.ObjectState);
    }

    [Fact]
    public void Things_have_the_same_ids_in_all_houses_from_the_same_template()
    {
        var ids = House.Controllers.Values.Select(model => model.SnapshotId).ToList();
        // The nine are the eight objects with a model and the candle. A duplicate id would lower
        // the number.
        Assert.Equal(9, ids.Distinct().Count());
        var plan = Assets.Get<Template>("Embeded/Test/pfHouse")!.Master.AllInChildren<PrefabModel>(inactive: true);
        // The ids worked out from the template alone must match those of the built house, in the
        // same order.
        Assert.Equal(ids, plan.Select(PlacedIds.Of));
    }
}
