/*
 * Checks how a thing gets its tooltip and message from the advice descriptors. With reads a piece
 * of XML, puts its lists into the shared GameAdviceDescriptor and returns a new service that works
 * on them. The cases cover the choice by tool type, object type, name, state and condition; one
 * test builds an ObjectDescription directly.
 */
namespace Noxel.Tests.Level.World.Hud;

public class AdviceTests() : LevelFixture("""
    <object name="pfOldLampOfHers"><LampModel objectId="a"/></object>
    <object name="pfLamp"><LampModel objectId="b"/></object>
    <object name="pfLit"><LampModel objectId="c" defaultState="on"/></object>
    <object name="pfBell"><BellModel objectId="d"/></object>
    <object name="pfShelf"><ShelfModel objectId="e"/></object>
    <use template="World/Tool/pfHammer" name="pfHammer"/>
    <use template="World/Tool/pfPliers" name="pfPliers"/>
    """)
{
    private const string Advice = """
        <advice>
          <tool toolType="hammer"><hint defaultTooltip="hammer" deafultMessage="heavy"/></tool>
          <object objectType="LAMP" objectId="LampOf"><hint defaultTooltip="first"/></object>
          <object objectType="LAMP" objectId="pfOld"><hint defaultTooltip="second"/></object>
          <object objectType="LAMP">
            <state objectState="on"><hint defaultTooltip="" deafultMessage="bright"/></state>
            <hint defaultTooltip="lamp" deafultMessage="dark"/>
          </object>
          <object objectType="BELL">
            <hint defaultTooltip="bell" deafultMessage="silent">
              <override><condition type="tutorial"><param name="enabled" value="true"/></condition><hintMessage tooltip="lesson" message="lesson"/></override>
              <override><condition type="tutorial"><param name="enabled" value="false"/></condition><hintMessage tooltip="game"/></override>
              <override><hintMessage tooltip="late" message="late"/></override>
            </hint>
          </object>
          <object objectType="SHELF">
            <hint defaultTooltip="shelf" deafultMessage="wobbly">
              <override><condition type="tutorial"><param name="enabled" value="true"/></condition><hintMessage tooltip="lesson" message="lesson"/></override>
            </hint>
          </object>
        </advice>
        """;

    /// <summary>
    /// The first lamp's name contains both "LampOf" and "pfOld"; the earlier entry wins, and its
    /// missing message is not filled from the general lamp entry. The lit lamp keeps the empty
    /// tooltip of its state. For the bell the first override fails because no tutorial runs, the
    /// second fits, and the third comes too late; "silent" is not used either. The shelf's only
    /// override fails, so its defaults remain. Pliers have no advice and give null twice.
    /// </summary>
    [Theory]
    [InlineData("pfOldLampOfHers", "first", null)]
    [InlineData("pfLamp", "lamp", "dark")]
    [InlineData("pfLit", "", "bright")]
    [InlineData("pfBell", "game", null)]
    [InlineData("pfShelf", "shelf", "wobbly")]
    [InlineData("pfHammer", "hammer", "heavy")]
    [InlineData("pfPliers", null, null)]
    public void Each_thing_has_the_name_and_the_thought_that_fit_it_now(string thing, string? tooltip, string? message)
    {
        var service = With(Advice);
        var obj = House.GetObjectByName(thing)!;
        Assert.Equal((tooltip, message), (service.GetTooltip(obj), service.GetMessage(obj)));
    }

    [Fact]
    public void Two_pieces_of_advice_for_one_kind_of_tool_are_a_fault_that_shows_at_once()
    {
        const string Tool = """<tool toolType="hammer"><hint defaultTooltip="hammer"/></tool>""";
        // With runs before Throws is called, so the exception has to come from Init.
        Assert.Throws<ArgumentException>(With($"<advice>{Tool}{Tool}</advice>").Init);
    }

    [Fact]
    public void A_state_without_words_of_its_own_has_those_of_all_others()
    {
        var fridge = ObjectDescription.Create("fridge", "cold").AddStateMessage(ObjectState.OPEN, "open fridge", "empty");
        Assert.Equal(("open fridge", "empty"), (fridge.GetStateTooltipMessage(ObjectState.OPEN), fridge.GetStateHintMessage(ObjectState.OPEN)));
        // CLOSE has no words of its own and falls back to those given to Create.
        Assert.Equal(("fridge", "cold"), (fridge.GetStateTooltipMessage(ObjectState.CLOSE), fridge.GetStateHintMessage(ObjectState.CLOSE)));
        // A description made from a hint alone has an empty tooltip, not null.
        Assert.Equal(("", "cold"), (ObjectDescription.CreateHint("cold").GetStateTooltipMessage(ObjectState.ON), ObjectDescription.CreateHint("cold").GetStateHintMessage(ObjectState.ON)));
        // A second entry for the same state is refused, even with empty words.
        Assert.Throws<ArgumentException>(() => fridge.AddStateMessage(ObjectState.OPEN, "", ""));
    }

    private static ObjectAdviceService With(string advice)
    {
        // The registered descriptor stays the same object and only its lists are exchanged. This
        // must happen before the service is injected and used.
        var (read, known) = ((GameAdviceDescriptor)DescriptorReader.ReadSingle(advice, typeof(GameAdviceDescriptor)), Get<GameAdviceDescriptor>());
        (known.ToolAdviceDescriptors, known.ObjectAdviceDescriptors) = (read.ToolAdviceDescriptors, read.ObjectAdviceDescriptors);
        return (ObjectAdviceService)AppContext.Inject(new ObjectAdviceService());
    }
}
