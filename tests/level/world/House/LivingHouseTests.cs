/*
 * Loads the house into a level from a line of markup, lets it run, and then checks the log and the
 * identity of its things.
 */
namespace Noxel.Tests.Level.World.House;

public class LivingHouseTests() : LevelFixture("""<use template="World/House/pfHouse" name="Shipped"/>""")
{
    [Fact]
    public void The_shipped_house_is_built_without_errors_and_warnings()
    {
        // Gives the things time to start and to log what goes wrong in their first frames.
        Frames(60);
        Assert.Empty(LogLines.Texts.FindAll(text => text.StartsWith("Error", StringComparison.Ordinal) || text.StartsWith("Warn", StringComparison.Ordinal)));
        var things = House.GetControllers<PrefabModel>();
        Assert.Empty(things.FindAll(thing => thing.Object.Get<IWorldObject>() is null).ConvertAll(thing => thing.Name));
        // A snapshot id must belong to one thing, or the two could not be told apart by it.
        Assert.Empty(things.GroupBy(thing => thing.SnapshotId).Where(same => same.Count() > 1).Select(same => string.Join(", ", same.Select(thing => thing.Name))));
        // An id that leads to nothing gives null, which fails here just as a thing of another type
        // does.
        Assert.All(Get<PinService>().PinCodeObjects, shown => Assert.IsType<PinLockerController>(House.GetStateObjectControllerById(shown.LockerId)));
    }
}
