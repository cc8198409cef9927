namespace Noxel.Tests.Level.World.Building;

public class MadeThingTests() : LevelFixture("""<object name="pfShelf"><Transform position="3 1 0"/></object>""")
{
    private static LocationObjectCreateService Maker => Get<LocationObjectCreateService>();

    [Theory]
    [InlineData(WorldObjectType.NONE, "Prefab model dont contains propper type NONE")]
    [InlineData(WorldObjectType.COLLECTABLE, "Invalid objectType COLLECTABLE")]
    public void A_kind_that_nobody_controls_is_refused(WorldObjectType type, string message)
    {
        var model = Place<PrefabModel>();
        model.ObjectType = type;
        Assert.Equal(message, Assert.Throws<ArgumentException>(() => Maker.CreateController(model)).Message);
    }

    [Fact]
    public void A_thing_without_the_model_of_its_kind_costs_only_itself()
    {
        var model = Place<PrefabModel>();
        model.ObjectType = WorldObjectType.LAMP;
        Maker.CreateController(model);
        Assert.Contains(LogLines.Events, line => line.FormattedMessage == "Not found State Model for prefabModel: LAMP");
    }

    [Fact]
    public void Steps_whose_conditions_do_not_hold_are_left_out()
    {
        var steps = Get<DescriptorCollection<StateObjectDescriptor>>().Require("lamp").Transactions;
        steps.Add(Step(ObjectState.BROKEN, "hard"));
        steps.Add(Step(ObjectState.FIXED, "normal"));
        var lamp = Place<LampModel>();
        Maker.CreateController(lamp);
        Assert.Equal([ObjectState.ON, ObjectState.OFF, ObjectState.FIXED], lamp.Transitions.Select(transition => transition.To));
    }

    [Fact]
    public void A_made_thing_keeps_the_id_that_it_is_given_and_else_gets_one_of_its_own()
    {
        var ids = new[] { "77", "", "" }.Select(id => Make(id).SnapshotId).ToList();
        Assert.Equal("77", ids[0]);
        Assert.Equal(3, ids.Distinct().Count());
        Assert.All(ids, id => Assert.True(long.Parse(id) > 0));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void An_arrow_stands_where_it_is_wanted_whatever_it_hangs_on(bool worldPositionStays)
    {
        var shelf = House.GetObjectByName("pfShelf");
        var (arrow, error) = Wait(Maker.CreateObjectWithOutController(
            "UI/Tutorial/WorldArrow/pfWorldArrow@embeded", new Position(1, 2, 3), shelf, worldPositionStays));
        Assert.Null(error);
        Assert.Same(shelf, arrow!.Parent);
        Assert.Equal(new Vector3(1, 2, 3), arrow.Transform.Position);
    }

    private static TransactionDescriptor Step(ObjectState to, string difficulty) => new()
    {
        From = ObjectState.ON,
        To = to,
        Conditions = [new() { Type = ConditionType.LEVEL_DIFFICULTY, ConditionParameters = [new() { ParameterName = "difficulty", ParameterValue = difficulty }] }],
    };

    private static T Place<T>() where T : PrefabModel
    {
        var thing = new SceneObject("thing");
        thing.Transform.SetParent(House.Transform, false);
        return thing.Add<T>();
    }

    private PrefabModel Make(string snapshotId)
    {
        var wanted = LocationObject.LocationObjectBuilder.Create()
            .SetPrefabId("hammer").SetSnapshotId(snapshotId).SetPosition(new Position(0, 0, 0)).Build();
        var (thing, error) = Wait(Maker.CreateObjectByPrefabId(wanted));
        Assert.Null(error);
        return thing!.RequireComponent<PrefabModel>();
    }
}
