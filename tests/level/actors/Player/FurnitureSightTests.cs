namespace Noxel.Tests.Level.Actors.Player;

public sealed class FurnitureSightTests : QuietNightFixture
{
    private static string? Seen => Get<SelectService>().Selected?.Target.Name;

    private static PlayerController Player => House.Player!;

    [Fact]
    public void Nothing_is_meant_through_an_armchair_or_from_within_a_wardrobe()
    {
        var vanity = new Vector3(-13.6f, 0.45f, -2.3f);
        Look(new Vector3(-15.2f, 3.3f, -4.9f), vanity + new Vector3(0, 3.3f, 0));
        Assert.Null(Seen);
        Look(new Vector3(-13.4f, 3.3f, -3.6f), vanity + new Vector3(0, 3.3f, 0));
        Assert.Contains("Vanity", Seen);

        var wardrobe = House.GetControllers<SafePlaceController>().First(place => place.Object.Name.Contains("HideWardrobe", StringComparison.Ordinal)
            && place.Transform.Position.X > -7);
        Player.SetPosition(wardrobe.ExitPosition!);
        Run.Frames(5);
        Get<SafePlaceWorldService>().Enter(wardrobe);
        Run.Frames(120);
        var drawer = House.GetObjectComponents<PrefabModel>().First(thing => thing.Name.Contains("LockedDrawer", StringComparison.Ordinal));
        Turn(drawer.Transform.Position + new Vector3(0, 0.6f, -0.3f));
        Assert.Null(Seen);
    }

    private void Look(Vector3 floor, Vector3 point)
    {
        Player.SetPosition(new Position(floor.X, floor.Y, floor.Z));
        Turn(point);
    }

    private void Turn(Vector3 point)
    {
        var look = Angles.ToEuler(Angles.Look(point - Player.MainCamera.Transform.Position));
        Player.SetRotation(0, look.Y, 0);
        Player.CameraLocalRotation = Angles.FromEuler(look.X, 0, 0);
        Run.Frames(3);
    }
}
