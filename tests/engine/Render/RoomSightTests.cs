/*
 * Checks which rooms a camera sees through openings, with three rooms in a row along x and one
 * opening in each gap. The constructor builds the rooms anew for each test. A test then places a
 * camera with Look and asks Sees whether given bounds, taken as part of an object's room, are
 * visible. SeenFrom and Seen turn these answers into a string of room names, in the fixed order
 * hall, kitchen, cellar.
 */
namespace Engine.Tests;

/// <summary>A hall with a kitchen to its right and a cellar behind the kitchen's door, seen from above like this: hall | kitchen | cellar.</summary>
public class RoomSightTests : HostFixture
{
    private readonly RoomSight _rooms;
    private readonly RoomOpening _door;
    private readonly SceneObject _hall, _kitchen, _cellar;

    public RoomSightTests()
    {
        _rooms = DrawSystem.Current!.Rooms;
        _hall = Room("Hall", 0);
        _kitchen = Room("Kitchen", 4.2f);
        _cellar = Room("Cellar", 8.4f);
        // The hall ends at x = 4 and the kitchen begins at 4.2, so an opening 0.2 deep around 4.1
        // just fills the gap.
        Opening("Arch", 4.1f);
        _door = Opening("Door", 8.3f);
        _door.Leaf = new SceneObject("Leaf").Transform;
    }

    /// <summary>
    /// The picture is 60 degrees wide. Seen from x = 1 the arch covers roughly 80 to 100 degrees,
    /// so a turn of 30, which shows 0 to 60, misses it.
    /// </summary>
    [Theory]
    [InlineData(90, "Hall Kitchen")]
    [InlineData(-90, "Hall")]
    [InlineData(30, "Hall")]
    public void A_room_is_seen_when_an_opening_to_it_is_in_the_picture(float turn, string seen) => Assert.Equal(seen, SeenFrom(turn));

    [Fact]
    public void A_door_hides_what_is_behind_it_until_it_turns()
    {
        _door.Leaf!.LocalEuler = new Vector3(0, 5, 0);
        Assert.Equal("Hall Kitchen Cellar", SeenFrom(90));
        _door.Leaf.LocalEuler = Vector3.Zero;
        Assert.Equal("Hall Kitchen", SeenFrom(90));
    }

    [Fact]
    public void From_a_threshold_both_rooms_are_seen_and_no_others()
    {
        // x = 4.1 lies in the gap between hall and kitchen. The closed door in view still hides
        // the cellar.
        _rooms.Look(new CameraPose(new Vector3(4.1f, 1.5f, 2), Angles.FromEuler(0, 90, 0), 60, 1, 0.1f, 60));
        Assert.True(_rooms.Limited);
        Assert.Equal("Hall Kitchen", Seen());
    }

    [Fact]
    public void A_monster_in_a_hidden_room_is_hidden_and_a_camera_outside_all_rooms_sees_everything()
    {
        var monster = new SceneObject("Monster");
        SeenFrom(90);
        Assert.False(Sees(monster, Bounds.Around(new Vector3(10, 1, 2), Vector3.One)));
        // These bounds are centred in the doorway and reach back into the visible kitchen, which
        // is enough to be seen.
        Assert.True(Sees(monster, Bounds.Around(new Vector3(8.3f, 1, 2), Vector3.One)));
        _rooms.Look(new CameraPose(new Vector3(0, 50, 0), Quaternion.Identity, 60, 1, 0.1f, 60));
        Assert.True(Sees(_cellar, Bounds.Around(new Vector3(10, 1, 2), Vector3.One)));
    }

    [Fact]
    public void A_doorway_does_not_show_the_room_below_its_floor()
    {
        var below = new SceneObject("Below");
        below.Transform.Position = new Vector3(0, -3.1f, 0);
        // The top of this room is at -3.1 + 3.1 = 0, the same height as the floors and the lower
        // edge of the openings, so the rooms touch without a view between them.
        below.Add<RoomShape>().Areas.Add(new Bounds(Vector3.Zero, new Vector3(8.4f, 3.1f, 4)));
        Assert.Equal("Hall Kitchen", SeenFrom(90));
        Assert.False(Sees(below, new Bounds(new Vector3(0, -3.1f, 0), new Vector3(8.4f, 0, 4))));
    }

    private string SeenFrom(float turn)
    {
        _rooms.Look(new CameraPose(new Vector3(1, 1.5f, 2), Angles.FromEuler(0, turn, 0), 60, 1, 0.1f, 60));
        return Seen();
    }

    private string Seen()
    {
        return string.Join(" ", new[] { _hall, _kitchen, _cellar }.Where(room =>
            Sees(room, new Bounds(room.Transform.Position, room.Transform.Position + new Vector3(4, 3, 4)))).Select(room => room.Name));
    }

    private bool Sees(SceneObject o, Bounds bounds) => _rooms.Sees(_rooms.RoomOf(o), bounds);

    private static SceneObject Room(string name, float x)
    {
        var room = new SceneObject(name);
        room.Transform.Position = new Vector3(x, 0, 0);
        room.Add<RoomShape>().Areas.Add(new Bounds(Vector3.Zero, new Vector3(4, 3, 4)));
        return room;
    }

    private static RoomOpening Opening(string name, float x)
    {
        var opening = new SceneObject(name).Add<RoomOpening>();
        opening.Transform.Position = new Vector3(x, 1, 2);
        opening.Size = new Vector3(0.2f, 2, 1);
        return opening;
    }
}
