/*
 * Checks lookup by name, garbage-free searching and the adding of objects on a bare GameWorld,
 * without a house or a template. Each test hangs its own objects below the world, mostly through
 * Place, which sets the parent without telling the world. AddGameObject is used where the event
 * itself is under test.
 */
using Engine.Tests;
using Framework.Tests;

namespace Noxel.Tests.Level.World.Building;

public class GameWorldTests : HostFixture
{
    private readonly GameWorld _world = new SceneObject("World").Add<GameWorld>();

    [Fact]
    public void Objects_are_found_by_name_below_the_world_in_their_order()
    {
        var first = Place("Chair", _world.Object);
        var leg = Place("Leg", first);
        var second = Place("Chair", _world.Object);
        // An inactive object must still be listed and found.
        second.Active = false;
        second.Add<Light>();
        Assert.Equal([first, leg, second], _world.GetSceneObjects());
        Assert.Null(_world.GetGameObjectByName("World"));
        Assert.Throws<InvalidOperationException>(() => _world.RequireGameObjectByName("Table"));
        // The first Chair has no Light, so the search by name ends there with null although the
        // second has one. After the removal the same name leads to the second.
        Assert.Null(_world.GetObjectComponent<Light>("Chair"));
        _world.RemoveGameObject("Chair");
        Assert.False(leg.Alive);
        Assert.Same(second.Get<Light>(), _world.RequireObjectComponent<Light>("Chair"));
        Assert.Single(_world.GetObjectComponents<Light>());
    }

    [Fact]
    public void Looking_for_a_name_makes_no_garbage()
    {
        // The Table comes after 100 rooms and 100 chairs, so the search has to pass 200 other
        // objects.
        for (var i = 0; i < 100; i++) Place($"Chair{i}", Place("Room", _world.Object));
        var last = Place("Table", _world.Object);
        Assert.Equal(0, Garbage.Of(() => Assert.True(ReferenceEquals(last, _world.GetGameObjectByName("Table")))));
    }

    [Fact]
    public void The_world_is_told_of_a_new_object_which_may_keep_its_local_position()
    {
        _world.Transform.Position = new Vector3(5, 0, 0);
        var lamp = new SceneObject("Lamp");
        lamp.Add<Light>();
        lamp.Transform.Position = new Vector3(1, 0, 0);
        Light? heard = null;
        _world.AddListener<WorldObjectEvent>(WorldObjectEvent.ADDED, evt => heard = evt.GetController<Light>());
        _world.AddGameObject(lamp, null, worldPositionStays: false);
        Assert.Same(lamp.Get<Light>(), heard);
        // The local position (1, 0, 0) is kept below a world at (5, 0, 0), which gives 6. With
        // worldPositionStays the lamp would have stayed at 1.
        Assert.Equal(new Vector3(6, 0, 0), lamp.Transform.Position);
    }

    private static SceneObject Place(string name, SceneObject parent)
    {
        var placed = new SceneObject(name);
        placed.Transform.SetParent(parent.Transform, false);
        return placed;
    }
}
