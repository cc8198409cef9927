/*
 * Compares the XML files of the game data with the components in the built house. Records and
 * Values read elements and attributes from a named file, and All collects components of one type
 * from the house. Most tests subtract one set of names from the other and expect nothing to be
 * left, so a failure lists what is missing. The tests share one house and only read from it.
 */
using System.Xml.Linq;

namespace Noxel.Tests.Level.World.House;

/// <summary>Checks that the house has everything that the game data refers to. If something were missing, a player might be unable to go on.</summary>
public class GameDataInHouseTests(HouseFixture house) : IClassFixture<HouseFixture>
{
    [Fact]
    public void Quests_and_hints_name_things_that_are_there()
    {
        var things = All<StateModel>().Select(thing => thing.ObjectId).ToHashSet();
        var named = Values("quests", "questStep", "targetId").Concat(Values("suggestRules", "suggestStep", "objectId")).Concat(Values("suggestRules", "suggestStep", "useObjectId"));
        Assert.Empty(named.Except(things));
    }

    [Fact]
    public void Each_bench_has_its_recipe_and_a_place_for_each_part()
    {
        var recipes = Records("craft", "craftItem").ToDictionary(recipe => (string)recipe.Attribute("id")!);
        var benches = All<CraftModel>().ToList();
        // Both lists are sorted and compared whole, so a recipe without a bench, a bench without a
        // recipe and two benches with one id each fail.
        Assert.Equal(recipes.Keys.Order(), benches.Select(bench => bench.ObjectId).Order());
        foreach (var bench in benches)
        {
            var parts = bench.Object.AllInChildren<Transform>(inactive: true).Select(part => part.Object.Name).ToHashSet();
            Assert.Empty(recipes[bench.ObjectId].Elements("ingredient").Select(part => (string)part.Attribute("container")!).Except(parts));
        }
    }

    [Fact]
    public void There_is_a_place_for_everything_that_is_spawned()
    {
        var places = All<SpawnModel>().ToList();
        // Places with an empty id can't be named by a descriptor and are left out, or they would
        // count as duplicates below.
        var named = places.Where(place => place.ContainerSpawnId.Length > 0).Select(place => place.ContainerSpawnId).ToList();
        // Distinct keeps the order, so the two lists differ as soon as two places share an id.
        Assert.Equal(named.Distinct(), named);
        Assert.Empty(Values("spawnScenario", "spawnDescriptor", "container").Except(named));

        // Places are counted against one section at a time. Two entries with the same tag, one
        // with a count of 2 and one without a count, make 3 things and need at least 3 places with
        // that tag.
        foreach (var section in Records("spawnScenario", "gameSection"))
            foreach (var things in section.Elements().Where(thing => thing.Attribute("tag") != null).GroupBy(thing => (string)thing.Attribute("tag")!))
                Assert.InRange(things.Sum(thing => (int?)thing.Attribute("count") ?? 1), 1, places.Count(place => place.Object.Tag == things.Key));
    }

    [Fact]
    public void Wallpapers_have_a_wall_and_lives_have_days()
    {
        // A container has to be the name of an object with a mesh, because a wallpaper needs a
        // surface to show on.
        Assert.Empty(Values("room", "decor", "container").Except(house.Objects.Where(o => o.Get<MeshRenderer>() != null).Select(o => o.Name)));
        var game = Load("levelSettings");
        var lives = (int)game.Attribute("playerLivesCount")! + (int)game.Attribute("playerBonusLivesCount")!;
        // With 4 lives and 1 bonus life, the calendar needs at least 5 days. Single also fails if
        // the house has no calendar or more than one.
        Assert.InRange(lives, 1, Assert.Single(All<CalendarModel>()).CalendarDays.Count);
    }

    private static XElement Load(string file) =>
        XElement.Load(Path.Combine(HouseFixture.ContentFolder, $"../src/server/GameData/Descriptor/{file}.xml"));

    private static IEnumerable<XElement> Records(string file, string element) => Load(file).Descendants(element);

    /// <summary>
    /// Elements without the attribute are passed over, so leaving out an optional attribute is not
    /// reported as a missing thing.
    /// </summary>
    private static IEnumerable<string> Values(string file, string element, string attribute) =>
        Records(file, element).Attributes(attribute).Select(value => value.Value);

    /// <summary>
    /// Inactive objects are included, since things that appear later in the game must be found as
    /// well.
    /// </summary>
    private IEnumerable<T> All<T>() where T : SceneComponent => house.House.AllInChildren<T>(inactive: true);
}
