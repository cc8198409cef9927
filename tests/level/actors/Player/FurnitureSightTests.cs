namespace Noxel.Tests.Level.Actors.Player;

public sealed class FurnitureSightTests : QuietNightFixture
{
    private static string? Seen => Get<SelectService>().Selected?.Target.Name;

    private static PlayerController Player => House.Player!;

    /// <summary>Its solid shape is a box without doors.</summary>
    [Fact]
    public void Nothing_is_meant_through_the_open_door_of_a_wardrobe()
    {
        var drawer = House.GetObjectComponents<PrefabModel>().First(thing => thing.Name.Contains("LockedDrawer", StringComparison.Ordinal)).Transform.Position;
        Look(drawer + new Vector3(-1.5f, 0, -0.9f), drawer + new Vector3(0, 0.4f, -0.2f));
        Assert.Null(Seen);
        Look(drawer + new Vector3(0, 0, -1.2f), drawer + new Vector3(0, 0.4f, -0.2f));
        Assert.Contains("LockedDrawer", Seen);
    }

    private void Look(Vector3 floor, Vector3 point)
    {
        Player.SetPosition(new Position(floor.X, floor.Y, floor.Z));
        var look = Angles.ToEuler(Angles.Look(point - Player.MainCamera.Transform.Position));
        Player.SetRotation(0, look.Y, 0);
        Player.CameraLocalRotation = Angles.FromEuler(look.X, 0, 0);
        Run.Frames(3);
    }
}
