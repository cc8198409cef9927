/*
 * Plays through a table of things in the house and compares the state each one ends in, and the
 * answers to empty hands and to a tool that doesn't fit. Each test stores its way of pressing in
 * _press, and Use takes a tool, calls _press and waits. Use also notes in _taken where the tool
 * lay, from which PutBack restores it before the next row. The rows run in order in one house, so
 * what an earlier row opened or broke is still so for the later ones. Mismatches are collected as
 * text and asserted after the loop, so that one run reports them together.
 */
namespace Noxel.Tests.Level.World.House;

/// <summary>Uses each thing in the shipped house: with empty hands, with a tool that doesn't fit, and with the right tools.</summary>
public sealed class EveryThingTests : QuietNightFixture
{
    /// <summary>
    /// Must fit none of the things in the table that need tools, since the test expects their state
    /// unchanged and the grip still in the hand.
    /// </summary>
    private const string Useless = "pfGrip";

    /// <summary>A thing, the tools that are used on it one after the other, and its state in the end.</summary>
    private static readonly (string Thing, string[] Tools, ObjectState End)[] _uses =
    [
        ("pfExitPadlock", ["pfExitKey"], ObjectState.UNLOCK),
        ("pfExitChain", ["pfPliers"], ObjectState.BROKEN),
        ("pfExitBoard", ["pfNailPuller"], ObjectState.BROKEN),
        ("pfFireplace", ["pfPipe", "pfLighter", "pfGlove"], ObjectState.ON_FIRE),
        ("pfSideboard", [], ObjectState.OPEN),
        ("pfFridge", [], ObjectState.OPEN),
        ("pfMovingBoard", [], ObjectState.MOVED),
        ("pfStudyLamp", [], ObjectState.OFF),
        ("pfTutorialDoor", [], ObjectState.OPEN_OUT),
        ("pfLockedDrawer", ["pfLockerKey"], ObjectState.OPEN),
        ("pfRuneTeddy", ["pfTeddy"], ObjectState.TOOL_APPLIED),
        ("pfRuneRabbit", ["pfRabbit"], ObjectState.TOOL_APPLIED),
        ("pfRuneMonkey", ["pfMonkey"], ObjectState.TOOL_APPLIED),
        ("pfMirror", ["pfHammer"], ObjectState.BROKEN),
        ("pfVent", ["pfScrewdriver"], ObjectState.OPEN),
        ("pfLoftBoard", ["pfNailPuller"], ObjectState.BROKEN),
        ("pfFloorRepair", ["pfFloorBoard"], ObjectState.TOOL_APPLIED),
        ("pfCandleWall_1", ["pfLighter"], ObjectState.ON_FIRE),
        ("pfCoffin", ["pfSkull"], ObjectState.CLOSE),
        ("pfPedestalCoffin", ["pfDarkBook"], ObjectState.TOOL_APPLIED),
        ("pfRitualDarkBook", [], ObjectState.INTERACTED),
        ("pfCellPadlock", ["pfCellKey"], ObjectState.UNLOCK),
        ("pfCell", ["pfFireiron"], ObjectState.PULLED),
        ("pfFuseBox", ["pfFuse"], ObjectState.FIXED),
        ("pfPumpDevice", ["pfBelt", "pfElectricTape"], ObjectState.OFF),
        ("pfSwitch", [], ObjectState.ON),
        ("pfSeweragTube", ["pfValve"], ObjectState.ON),
        ("pfLever", [], ObjectState.ON),
        ("pfRatDish", ["pfRatFood"], ObjectState.ON),
    ];

    /// <summary>
    /// Each test sets this before it calls Use. With the initial value a tool would be taken but
    /// not applied.
    /// </summary>
    private Action _press = () => { };
    /// <summary>
    /// Filled by Use and emptied by PutBack. It holds positions alone, not rotations or parents.
    /// </summary>
    private readonly List<(SceneObject Tool, Vector3 Place)> _taken = [];

    private static ToolService Tools => Get<ToolService>();

    /// <summary>Presses the key for tools once, twice quickly, and for long. The left mouse button and the key for using things must do the same.</summary>
    [Theory]
    [InlineData(Key.R, 1, 2)]
    [InlineData(Key.R, 2, 2)]
    [InlineData(Key.R, 1, 60)]
    [InlineData(Key.MouseLeft, 1, 2)]
    [InlineData(Key.E, 1, 2)]
    public void Things_react_to_the_right_tools_and_say_why_they_refuse_others(Key key, int times, int frames)
    {
        // With 2 and 2, each call strikes the key twice for two frames, so a tool that is refused
        // must get two answers. With 1 and 60, it is one long press and one answer.
        _press = () =>
        {
            for (var time = 0; time < times; time++) Actor.Strike(key, frames);
        };
        var wrong = new List<string>();
        var answers = new List<string>();
        Get<AnswerService>().AddListener<AnswerEvent>(AnswerEvent.SAID, evt => answers.Add(evt.Text));
        foreach (var (id, tools, end) in _uses)
        {
            var thing = House.GetStateObjectControllerById(id)!;
            var before = thing.ObjectState;
            Actor.LookAt(thing.Object);
            if (tools.Length > 0)
            {
                // Answers from the row before would otherwise be counted for this one.
                answers.Clear();
                Actor.Strike(Key.E);
                // The pattern demands exactly one answer, and that it isn't empty.
                if (answers is not [{ Length: > 0 }]) wrong.Add($"{id} says '{string.Join("', '", answers)}' to empty hands");
                answers.Clear();
                Use(Useless);
                // One answer is expected for each press, hence the comparison with times. Message
                // keys begin with '#', so an answer that still does has no text in the current
                // language.
                if (answers.Count != times || answers.Exists(answer => answer.Length == 0 || answer[0] == '#')) wrong.Add($"{id} says '{string.Join("', '", answers)}' to a grip");
                if (thing.ObjectState != before) wrong.Add($"{id} answered to empty hands or a grip");
                if (Tools.Tool?.ToolId != Useless) wrong.Add($"{id} took the grip");
                PutBack();
                Actor.LookAt(thing.Object);
                // The order in the table counts: the fireplace gets the pipe, then the lighter,
                // then the glove, and each has its own wait in Use.
                foreach (var tool in tools) Use(tool);
            }
            else Actor.Strike(Key.E);
            // Use has waited already, but for a thing without tools this is the wait that lets it
            // reach its end state.
            Run.Frames(100);
            if (thing.ObjectState != end) wrong.Add($"{id} is {thing.ObjectState}, not {end}");
            PutBack();
        }
        Assert.Empty(wrong);
        // The barrier and the rat have no row of their own, so these two checks look at what using
        // the other things has led to.
        Assert.Equal(ObjectState.OPEN, House.GetStateObjectControllerById("pfBarrier")!.ObjectState);
        // The rat may need more time than the last row gave it, so this waits for the state
        // instead of reading it once.
        Assert.True(Run.Until(() => House.GetStateObjectControllerById("pfRat")!.ObjectState == ObjectState.OFF));
    }

    [Fact]
    public void A_key_is_kept_until_its_last_lock_is_open()
    {
        _press = () => Actor.Strike(Key.R);
        Actor.LookAt(House.GetStateObjectControllerById("pfLockedDrawer")!.Object);
        Use("pfLockerKey");
        // The vanity takes the same key and is still locked, so opening the drawer must not use
        // the key up.
        Assert.Equal("pfLockerKey", Tools.Tool?.ToolId);
        Actor.LookAt(House.GetStateObjectControllerById("pfLockedVanity")!.Object);
        // The key is still in the hand, so a press is enough. Use would take it a second time.
        _press();
        Run.Frames(100);
        Assert.Equal(ObjectState.OPEN, House.GetStateObjectControllerById("pfLockedVanity")!.ObjectState);
        Assert.Null(Tools.Tool);
    }

    /// <summary>
    /// Expects that the player already looks at the thing, because nothing here turns the view. The
    /// position is noted before Take, which may move the tool.
    /// </summary>
    private void Use(string toolId)
    {
        var tool = House.GetObjectComponents<ToolModel>().Find(tool => tool.ToolId == toolId)!.Object;
        _taken.Add((tool, tool.Transform.Position));
        Tools.Take(tool.RequireComponent<IToolController>());
        Run.Frames(5);
        _press();
        Run.Frames(100);
    }

    /// <summary>Puts the used tools back, since they could lie in front of the next thing.</summary>
    private void PutBack()
    {
        // Dropping comes first, so that no tool is still held when its position is set. Tools that
        // were used up are no longer alive and are skipped.
        Tools.DropAll();
        foreach (var (tool, place) in _taken)
            if (tool.Alive)
                tool.Transform.Position = place;
        _taken.Clear();
        Run.Frames(10);
    }
}
