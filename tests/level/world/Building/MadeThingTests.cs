/*
 * Checks how LocationObjectCreateService makes things and attaches controllers to their models.
 * Some tests place a model by hand and call CreateController on it, which isolates the choice of
 * controller and the filtering of transitions. Others let the service create the whole object and
 * wait for its result, to check ids and positions.
 */
namespace Noxel.Tests.Level.World.Building;

public class MadeThingTests() : LevelFixture("""<object name="pfShelf"><Transform position="3 1 0"/></object>""")
{
    private static LocationObjectCreateService Maker => Get<LocationObjectCreateService>();

    [Theory]
    [InlineData(WorldObjectType.NONE, "Prefab model dont contains propper type NONE")]
    [InlineData(WorldObjectType.COLLECTABLE, "Invalid objectType COLLECTABLE")]
    public void A_kind_of_thing_without_a_controller_is_refused(WorldObjectType type, string message)
    {
        // A bare PrefabModel is enough, since the type alone leads to the exception. The two types
        // fail with different messages.
        var model = Place<PrefabModel>();
        model.ObjectType = type;
        Assert.Equal(message, Assert.Throws<ArgumentException>(() => Maker.CreateController(model)).Message);
    }

    [Fact]
    public void A_thing_with_the_wrong_model_is_logged_and_stops_nothing_else()
    {
        var model = Place<PrefabModel>();
        // The type says LAMP but the model is no state model. Unlike the types above, this
        // mismatch must not throw, so that one bad thing can't stop the making of others.
        model.ObjectType = WorldObjectType.LAMP;
        Maker.CreateController(model);
        Assert.Contains(LogLines.Events, line => line.FormattedMessage == "Not found State Model for prefabModel: LAMP");
    }

    [Fact]
    public void Changes_of_state_whose_conditions_are_not_met_are_left_out()
    {
        var steps = Get<DescriptorCollection<StateObjectDescriptor>>().Require("lamp").Transactions;
        // The steps go into the lamp's descriptor before the controller is created, because the
        // transitions are checked after that call. ON and OFF come from the descriptor itself. Of
        // the added steps the "normal" one passes and the "hard" one is dropped.
        steps.Add(Step(ObjectState.BROKEN, "hard"));
        steps.Add(Step(ObjectState.FIXED, "normal"));
        var lamp = Place<LampModel>();
        Maker.CreateController(lamp);
        Assert.Equal([ObjectState.ON, ObjectState.OFF, ObjectState.FIXED], lamp.Transitions.Select(transition => transition.To));
    }

    [Fact]
    public void A_new_thing_keeps_a_given_id_and_otherwise_gets_a_unique_one()
    {
        // Two empty ids are asked for, so that generated ids are compared with each other as well
        // as with the given "77".
        var ids = new[] { "77", "", "" }.Select(id => Make(id).SnapshotId).ToList();
        Assert.Equal("77", ids[0]);
        Assert.Equal(3, ids.Distinct().Count());
        // Ids are strings, but they must parse as positive numbers.
        Assert.All(ids, id => Assert.True(long.Parse(id) > 0));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void An_arrow_is_created_at_the_given_place_whatever_its_parent_is(bool worldPositionStays)
    {
        var shelf = House.GetObjectByName("pfShelf");
        // The shelf stands at (3, 1, 0), so a position taken relative to it would end up
        // elsewhere. Both values of worldPositionStays must give the same world position.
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

    /// <summary>
    /// Adds a model to a new object below the house and leaves it without a controller, so the test
    /// can change the model before it calls CreateController.
    /// </summary>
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
