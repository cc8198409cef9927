/*
 * Draws navigation meshes as pictures and compares colours at known places. A test puts a level
 * into the scene, which builds its meshes; Save then draws one agent's mesh for a slice of height
 * and writes it as a PNG, and ColorAt reads a pixel of the result. Places that can be reached from
 * each other should share a colour.
 */
namespace Engine.Tests.Navigation;

public class PictureTests : HostFixture
{
    /// <summary>The pictures stay beside the tests, to be looked at.</summary>
    private static readonly string _folder = Path.Combine(AppContext.BaseDirectory, "pictures");

    [Fact]
    public void Rooms_that_belong_together_have_one_colour()
    {
        var rooms = new TwoRooms();
        var picture = Save("Monster", "rooms-monster", 0);
        Assert.Equal(ColorAt(picture, TwoRooms.LeftRoom), ColorAt(picture, TwoRooms.RightRoom));
        // Without the link the monster has no way through the wall, so the rooms must fall apart
        // into two colours.
        rooms.DoorWay.Enabled = false;
        picture = Save("Monster", "rooms-monster-locked", 0);
        Assert.NotEqual(ColorAt(picture, TwoRooms.LeftRoom), ColorAt(picture, TwoRooms.RightRoom));
        picture = Save("Humanoid", "rooms-player", 0);
        // The player's rooms stay joined by the crouch passage, although the link is off.
        Assert.Equal(ColorAt(picture, TwoRooms.LeftRoom), ColorAt(picture, TwoRooms.RightRoom));
        Assert.NotEqual(ColorAt(picture, new(0, 0, -1)), ColorAt(picture, TwoRooms.RightRoom));
    }

    [Fact]
    public void A_house_is_drawn_floor_by_floor()
    {
        new GeneratedHouse().PutIntoScene();
        foreach (var agent in Nav.Agents)
            for (var floor = 0; floor < 3; floor++)
                Assert.NotEqual(default, ColorAt(Save(agent, $"house-{agent}-{floor}", floor * GeneratedHouse.FloorHeight), new(1.5f, 0, 3.5f)));
    }

    private static Texture Save(string agent, string name, float floor)
    {
        // The slice starts a little below the floor and ends 2 m above it, short of the next floor
        // at 3 m.
        var picture = NavPicture.Draw(agent, floor - 0.5f, floor + 2);
        Assert.NotNull(picture);
        Directory.CreateDirectory(_folder);
        File.WriteAllBytes(Path.Combine(_folder, name + ".png"), picture.Png());
        return picture;
    }

    /// <summary>
    /// The colour a little beside the point, since there is a dot at each metre. One origin serves for all agents: their meshes
    /// have the same outer walls.
    /// </summary>
    private static (byte, byte, byte) ColorAt(Texture picture, Vector3 point)
    {
        var mesh = NavigationSystem.Current!.MeshOf(TestRules.Humanoid)!.Field;
        var x = (int)((point.X + 0.15f - mesh.OriginX) * 40);
        var z = (int)((point.Z + 0.15f - mesh.OriginZ) * 40);
        // There are 40 pixels to a metre and four bytes to a pixel. Rows are stored in the
        // opposite direction to Z, hence the flip.
        var pixel = ((picture.Height - 1 - z) * picture.Width + x) * 4;
        return (picture.Pixels[pixel], picture.Pixels[pixel + 1], picture.Pixels[pixel + 2]);
    }
}
