/*
 * Tests two helpers that are added to plain scene objects. SnapshotIdCalculatorComponent gathers
 * the models below its object, and is then told to clear and recalculate the ids that are shared
 * or empty. PathComponent turns a list of corners into a mesh and removes it again.
 */
namespace Noxel.Tests.Level.World.Building;

public class LevelBuilderTests : UiFixture
{
    [Fact]
    public void Things_that_share_an_id_all_get_new_ones_and_the_others_keep_theirs()
    {
        var house = new SceneObject("house");
        var things = new[] { "7", "", "5", "7" }.Select((id, i) =>
        {
            var thing = new SceneObject($"thing{i}");
            thing.Transform.SetParent(house.Transform, false);
            var model = thing.Add<DecorModel>();
            model.SnapshotId = id;
            return model;
        }).ToList();
        var ids = house.Add<SnapshotIdCalculatorComponent>();
        ids.UpdatePrefabModelsList();
        // The empty id comes first, then both holders of "7". The first of them doesn't keep its
        // id, and "5" is not listed.
        Assert.Equal(["thing1", "thing0", "thing3"], ids.DuplicatedOrEmptySnapshotIdPrefabs.Select(thing => thing.Name));
        ids.ClearDuplicated();
        ids.CalculateSnapshotIds();
        // The lists are gathered again, so that they show the new ids.
        ids.UpdatePrefabModelsList();
        Assert.Empty(ids.DuplicatedOrEmptySnapshotIdPrefabs);
        Assert.Equal(4, ids.PrefabModels.Count);
        Assert.Equal("5", things[2].SnapshotId);
    }

    [Fact]
    public void A_path_is_drawn_from_corner_to_corner_wherever_its_object_stands()
    {
        var path = new SceneObject("path").Add<PathComponent>();
        path.Transform.Position = new Vector3(5, 5, 5);
        path.DisplayPath(path.Object, [new Vector3(0, 1, 0), new Vector3(4, 1, 0), new Vector3(4, 1, 3)]);
        var line = path.Object.Get<MeshRenderer>()!;
        // The corners are world positions: although the object stands at (5, 5, 5), the bounds
        // begin near (0, 1, 0).
        Assert.True((line.Bounds.Min - new Vector3(0, 1, 0)).Length() < 0.1f, $"{line.Bounds.Min}");
        Assert.True((line.Bounds.Max - new Vector3(4, 1, 3)).Length() < 0.1f, $"{line.Bounds.Max}");
        path.ClearPath();
        Assert.Null(line.Mesh);
    }
}
