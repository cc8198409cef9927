/*
 * Quest progress follows from the states of objects in a small house that the fixture builds from
 * markup. A test sets a state through Put or MoveToNextState, the quest manager reacts, and its
 * events land in _heard through the two listeners added in the constructor. Reactions between
 * objects, such as the switch coming free, are read back through State. xUnit creates a new
 * instance for each test, so _heard starts empty.
 */
namespace Noxel.Tests.Level.Session;

public class QuestTests : LevelFixture
{
    /// <summary>
    /// Holds target ids of completed steps and names of completed quests in one list, in order of
    /// arrival, so that a test can check the order across both.
    /// </summary>
    private readonly List<string> _heard = [];

    public QuestTests() : base("""
        <object name="pfPumpDevice"><PumpModel ObjectId="pfPumpDevice"/></object>
        <object name="pfFuseBox"><FuseBoxModel ObjectId="pfFuseBox"/></object>
        <object name="pfSwitch"><SwitchModel ObjectId="pfSwitch" DefaultState="blocked"/></object>
        <object name="pfTube"><ValveModel ObjectId="pfSeweragTube"/></object>
        <object name="pfWater"><WaterModel ObjectId="pfWater"/></object>
        <object name="pfLattice"><LatticeModel ObjectId="pfSewerLattice"/></object>
        <object name="pfPedestal"><PedestalCoffinModel ObjectId="pfPedestalCoffin"/></object>
        <object name="pfCoffin"><CoffinModel ObjectId="pfCoffin"/></object>
        <object name="pfBook"><RitualDarkBookModel ObjectId="pfRitualDarkBook"/></object>
        """)
    {
        Quests.AddListener<QuestStepEvent>(QuestStepEvent.STEP_COMPLETED, evt => _heard.Add(evt.Step.TargetId));
        Quests.AddListener<QuestEvent>(QuestEvent.COMPLETED, evt => _heard.Add(evt.Quest.QuestType.GetName()));
    }

    private static QuestManager Quests => Get<QuestManager>();

    [Fact]
    public void The_pump_runs_once_all_is_repaired_and_the_last_step_wins_once()
    {
        Put("pfFuseBox", ObjectState.FIXED);
        Put("pfPumpDevice", ObjectState.BELT_INSTALLED);
        // Setting the same state again must not count as another step; the total at the end would
        // show it.
        Put("pfPumpDevice", ObjectState.BELT_INSTALLED);
        Assert.Equal(ObjectState.BLOCKED, State("pfSwitch"));
        Put("pfPumpDevice", ObjectState.WIRE_FIXED);
        // The switch comes free after three states: fuse box fixed, belt installed, wire fixed.
        Assert.NotEqual(ObjectState.BLOCKED, State("pfSwitch"));
        Put("pfSewerLattice", ObjectState.BROKEN);
        Put("pfSeweragTube", ObjectState.OFF);
        Assert.Equal(ObjectState.ON, State("pfWater"));
        Assert.False(Quests.IsQuestCompleted(QuestType.PUMP));
        // The water runs off by itself, and its step is the last.
        Put("pfSwitch", ObjectState.ON);
        Assert.Equal(ObjectState.OFF, State("pfWater"));
        Assert.True(Quests.IsQuestCompleted(QuestType.PUMP));
        Put("pfSwitch", ObjectState.ON);
        Assert.Single(_heard, "pump");
        // Eight entries: seven steps (fuse box, belt, wire, lattice, tube, switch, water) and the
        // quest's own name, which is taken off here.
        Assert.Equal(7, _heard.Count - 1);
    }

    [Fact]
    public void The_dark_book_opens_step_by_step_and_is_read_by_hand()
    {
        Put("pfCoffin", ObjectState.CLOSE);
        Assert.Equal(ObjectState.OFF, State("pfRitualDarkBook"));
        Put("pfPedestalCoffin", ObjectState.TOOL_APPLIED);
        Assert.Equal(ObjectState.ON, State("pfRitualDarkBook"));
        Thing("pfRitualDarkBook").MoveToNextState();
        Assert.Equal(["pfCoffin", "pfPedestalCoffin", "pfRitualDarkBook", "darkBook"], _heard);
        Assert.Equal((1, true), (Quests.GetCompletedQuestInfo().Count, Quests.GetCompletedQuestInfo().Quests["darkBook"]));
    }

    [Fact]
    public void A_notice_gives_way_to_the_count_of_the_next_step()
    {
        Put("pfFuseBox", ObjectState.FIXED);
        Seconds(1);
        Put("pfPumpDevice", ObjectState.BELT_INSTALLED);
        Seconds(1);
        // The second step must not add a second panel beside the first.
        var notice = Assert.Single(Scenes.FindAll<QuestNotificationPanel>());
        Assert.Equal("2/7", notice.Object.RequireChildRecursive("ProgressLabel").Get<UILabel>()!.StyledText);
    }

    /// <summary>
    /// Searches by ObjectId, which can differ from the object's name: the object pfTube is found as
    /// pfSeweragTube.
    /// </summary>
    private static StateObjectController Thing(string id) => House.GetStateObjectControllerById(id)!;

    private static ObjectState State(string id) => Thing(id).ObjectState;

    private static void Put(string id, ObjectState state) => Thing(id).ObjectState = state;
}
