/*
 * Covers how NoxelWorld finds things: by full name, by name without its salt, by snapshot id and
 * through the Controllers registry. The template supplies things that exist from the start, while
 * Make creates more through LocationObjectCreateService and waits for the result. The remaining
 * tests check the height that separates floors and the state of the house at the moment its events
 * are sent.
 */
namespace Noxel.Tests.Level.World.Building;

public class HouseLookupTests() : LevelFixture("""
    <object name="pfLamp"><LampModel ObjectId="lamp"/></object>
    <object name="pfChest"><LockerStateModel/><object name="pfDrawer"><LockerStateModel/></object></object>
    """)
{
    [Fact]
    public void Things_are_found_by_the_name_in_their_template()
    {
        var lamp = Thing<StateObjectController>("pfLamp").Object;
        Assert.Matches(@"^pfLamp-\d+$", lamp.Name);
        var (hammer, trap) = (Make("hammer"), Make("monsterTrap"));
        // The lamp answers to its name with and without the number. The hammer answers to the name
        // of its template, unlike the trap below.
        Assert.Equal([lamp, lamp, hammer], new[] { "pfLamp", lamp.Name, "pfHammer" }.Select(House.GetObjectByName));
        Assert.Equal([lamp, lamp, hammer], new[] { "pfLamp", lamp.Name, "pfHammer" }.Select(House.GetCachedObjectByName));
        // The trap got a unique name, since the same template may be used many times.
        Assert.Null(House.GetObjectByName("pfMonsterTrap"));
        Assert.Null(House.GetObjectByName("pfMonsterTrap(Clone)"));
        // The trap's unique name is searched with "(Clone)" taken out and still leads to it.
        Assert.Same(trap, House.GetObjectByName(trap.Name.Replace("(Clone)", "")));
    }

    [Theory]
    [InlineData("pfLamp-120", "pfLamp")]
    [InlineData("pf-Lamp-120", "pf-Lamp")]
    [InlineData("pfLamp", "pfLamp")]
    public void Salt_is_what_follows_the_last_dash(string name, string withoutSalt) =>
        Assert.Equal(withoutSalt, NoxelWorld.GetGameObjectNameWithOutSalt(name));

    [Fact]
    public void Things_created_during_the_game_are_found_by_name_until_they_are_destroyed()
    {
        // The registry already has entries here, so the traps have to be added to a filled one.
        Assert.NotEmpty(House.Controllers);
        var (first, second) = (Make("monsterTrap"), Make("monsterTrap"));
        Assert.Same(first.Get<PrefabModel>(), House.Controllers.GetValueOrDefault(first.Name));
        Assert.Same(second.Get<PrefabModel>(), House.Controllers.GetValueOrDefault(second.Name));
        House.DestroyThing(first);
        // The values are compared by reference, so the destroyed trap would be noticed under
        // whatever key it stood.
        Assert.DoesNotContain(House.Controllers.Values, thing => ReferenceEquals(thing, first.Get<PrefabModel>()));
        Assert.Throws<InvalidOperationException>(() => House.GetComponentByName<TrapModel>("pfMonsterTrap(Clone)"));
    }

    [Fact]
    public void An_unregistered_thing_is_registered_as_soon_as_it_is_looked_for()
    {
        Assert.NotEmpty(House.Controllers);
        // This object is put below the house by hand, not by the create service, so the lookup has
        // to find and register it.
        var stranger = new SceneObject("stranger");
        stranger.Transform.SetParent(House.Transform, false);
        var model = stranger.Add<DecorModel>();
        model.SnapshotId = "7";
        Assert.Same(model, House.GetObjectBySnapshotId<DecorModel>("7"));
        Assert.Same(model, House.Controllers["stranger"]);
        Assert.Null(House.GetObjectBySnapshotId<DecorModel>("8"));
        // The registry knows the model as "stranger". A search for the new name must notice the
        // change and register it under "friend" too.
        stranger.Name = "friend";
        Assert.Same(model, House.GetComponentByName<DecorModel>("friend"));
        Assert.Same(model, House.Controllers["friend"]);
        var error = Assert.Throws<InvalidOperationException>(() => House.GetComponentByName<DecorModel>("nobody"));
        Assert.Equal("controller for nobody not found", error.Message);
    }

    [Theory]
    [InlineData(1.5f, false)]
    [InlineData(-1.51f, true)]
    public void Floors_are_more_than_a_step_apart(float height, bool different) =>
        Assert.Equal(different, NoxelWorld.IsDifferentFloor(Vector3.Zero, new Vector3(9, height, 0)));

    [Fact]
    public void The_house_tells_when_it_is_paused_and_when_it_is_switched_off()
    {
        List<(string, float, bool)> heard = [];
        // Time scale and activity are read inside the listener. This proves that time already
        // stands still when PAUSED is heard, and that ENABLED is sent after the house was switched
        // off.
        House.AddAllEventListener(evt => heard.Add((evt.Name, Clock.TimeScale, House.Object.Active)));
        House.Pause();
        House.Resume();
        House.WorldEnabled = false;
        Assert.Equal([(WorldEvent.PAUSED, 0, true), (WorldEvent.UNPAUSED, 1, true), (WorldEvent.ENABLED, 1, false)], heard);
    }

    private SceneObject Make(string prefabId)
    {
        var wanted = LocationObject.LocationObjectBuilder.Create().SetPrefabId(prefabId).SetPosition(new Position(0, 0, 0)).Build();
        var (thing, error) = Wait(Get<LocationObjectCreateService>().CreateObjectByPrefabId(wanted));
        Assert.Null(error);
        return thing!;
    }
}
