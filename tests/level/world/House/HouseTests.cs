/*
 * Checks the layout of the house as the fixture leaves it, with passages open: ways, hiding
 * places, places for tools, hints and the amount of content. The tests share one house and leave
 * it unchanged. Named, Hides and Part pick objects by their names, so renaming an object can take
 * it out of a test. Leads searches a way and leaves it in _path, from where Length and several
 * tests read it directly afterwards. Some tests also compare the house with the XML of the game
 * data.
 */
using System.Xml.Linq;

namespace Noxel.Tests.Level.World.House;

public class HouseTests(HouseFixture house) : IClassFixture<HouseFixture>
{
    private static readonly NavFilter _monster = new() { Agent = "Monster", Areas = -1 }, _player = new() { Agent = "Humanoid", Areas = -1 };

    private readonly NavPath _path = new();

    [Fact]
    public void The_monster_reaches_every_waypoint_and_looks_into_every_hiding_place()
    {
        var start = house.Place("monsterLair");
        // The goal is the child named Exit, not the hiding place itself. Part can't return null
        // here, because Hides leaves out objects without that child.
        var goals = Named("Waypoint").Concat(Hides().Select(hide => Part(hide, "Exit")!));
        Assert.Empty(goals.Where(goal => !Leads(_monster, start, goal.Transform.Position)).Select(Describe));
    }

    [Fact]
    public void The_player_reaches_every_room_and_comes_out_of_every_hiding_place()
    {
        var start = house.Place("playerBed");
        // The foot of the ledge is demanded of the player only, and is not among the monster's
        // goals.
        var goals = Named("Waypoint").Concat(Hides().Select(hide => Part(hide, "Exit")!)).Append(house.Objects.Single(o => o.Name == "LedgeBottom"));
        Assert.Empty(goals.Where(goal => !Leads(_player, start, goal.Transform.Position)).Select(Describe));
    }

    [Fact]
    public void A_hiding_place_is_in_reach_from_its_exit()
    {
        var hits = new RayHit[1];
        // The check of all hiding places would pass on an empty list, for instance after the
        // objects were renamed.
        Assert.NotEmpty(Hides());
        Assert.All(Hides(), hide =>
        {
            var (exit, place) = (Part(hide, "Exit")!.Transform.Position, hide.Transform.ToWorld(hide.Get<BoxCollider>()!.Center));
            var eyes = exit + new Vector3(0, 1.6f, 0);
            // From the exit at eye height, the first thing hit within 3 m must be the hiding place
            // itself, so nothing may stand before it.
            Assert.True(Physics.Ray(eyes, Vector3.Normalize(place - eyes), 3, hits) > 0 && hits[0].Object == hide, hide.Name);
        });
    }

    /// <summary>A player who flees dives under the table from where he is.</summary>
    [Fact]
    public void The_player_can_hide_from_every_side_of_a_hiding_place()
    {
        var missed = new List<string>();
        foreach (var hide in Hides())
        {
            var (box, exit, reach) = (hide.Get<BoxCollider>()!, Part(hide, "Exit")!.Transform.Position, hide.Get<SafePlaceModel>()!.InteractDistance);
            // Steps of 0.2 radians give 32 directions around the hiding place.
            for (var turn = 0f; turn < MathF.Tau; turn += 0.2f)
            {
                // Stretching the circle by 1.4 and clamping it gives roughly a square. Turn 0 is
                // the middle of one side with (0, 1), and an eighth of a turn gives about (0.99,
                // 0.99), almost the corner.
                var (side, ahead) = (Math.Clamp(MathF.Sin(turn) * 1.4f, -1, 1), Math.Clamp(MathF.Cos(turn) * 1.4f, -1, 1));
                // Stays 0.4 outside the box: one that is 2 wide is passed at 1.4 from its middle.
                var beside = hide.Transform.ToWorld(new Vector3(side * (box.Size.X / 2 + 0.4f), 0, ahead * (box.Size.Z / 2 + 0.4f)));
                // Leaves out points where the player can't stand, or from where the walk to the
                // exit is longer than 8, as from behind a wall. The length belongs to the path
                // that Leads has just found, so the order of the conditions matters.
                if (!Nav.Nearest(beside, 0.1f, _player, out var feet) || !Leads(_player, feet, exit) || _path.Length() > 8) continue;
                // The distance is measured to the exit and compared with the hiding place's own
                // limit for interaction.
                if (Vector3.Distance(feet, exit) > reach) missed.Add($"{hide.Name} {Vector3.Distance(feet, exit):0.0} m at {feet}");
            }
        }
        Assert.Empty(missed);
    }

    /// <summary>Tools lie in different places each time. If a hidden place needed a tool from another hidden place, some games could not be won.</summary>
    [Fact]
    public void Hidden_places_open_with_tools_from_open_places()
    {
        // No tool is needed for the safe, which has a code, for the shelf and the board, which fall by themselves, and for the chests.
        Dictionary<string, string[]> openers = new()
        {
            ["pfMirror"] = ["hammer"], ["pfVent"] = ["screwdriver"], ["pfLockedDrawer"] = ["lockerKey"], ["pfLockedVanity"] = ["lockerKey"],
            ["pfCell"] = ["cellKey", "fireiron"], ["pfSafe"] = [], ["pfShelf"] = [], ["pfLoftBoard"] = [], ["pfMasterChest"] = [], ["pfToyChest"] = [],
        };
        // A hidden spot doesn't name its cover, so the nearest of the covers above is taken to be
        // the one it lies behind.
        var places = house.Objects.Where(o => o.Tag.StartsWith("SpawnHidden", StringComparison.Ordinal)).Select(spot => openers.Keys.MinBy(cover =>
            Vector3.Distance(house.Place(cover), spot.Transform.Position))!).ToList();
        // The places keep their duplicates, so this demands exactly one hidden spot for each
        // cover. A new cover has to be entered above together with its tools.
        Assert.Equal(openers.Keys.Order(), places.Order());

        var spawned = XDocument.Load(Path.Combine(HouseFixture.ContentFolder, "../src/server/GameData/Descriptor/spawnScenario.xml")).Descendants("spawnDescriptor").ToLookup(x => (string?)x.Attribute("prefabId"));
        // A tool that the scenario doesn't mention has an empty group, on which First throws.
        // Where a tool has several descriptors, the first one is checked.
        Assert.All(openers.Values.SelectMany(tools => tools), tool => Assert.Equal("SpawnOpen", (string?)spawned[tool].First().Attribute("tag")));
    }

    /// <summary>If the hints missed one thing, they would lead the player to a door that doesn't open.</summary>
    [Fact]
    public void Hints_name_each_thing_that_bars_the_front_door()
    {
        var door = house.Objects.Select(o => o.Get<EscapeDoorModel>()).OfType<EscapeDoorModel>().First();
        // Steps of another type don't count, even if they name the same thing, since they don't
        // tell the player to use a tool on it.
        var hinted = XDocument.Load(Path.Combine(HouseFixture.ContentFolder, "../src/server/GameData/Descriptor/suggestRules.xml"))
            .Descendants("suggestStep").Where(step => (string?)step.Attribute("type") == "useTool").Select(step => (string?)step.Attribute("objectId")).ToHashSet();
        Assert.All(door.BlockingObjects, thing => Assert.Contains(thing.ObjectId, hinted));
    }

    /// <summary>With as many things as places, the same places would be taken in each game.</summary>
    [Fact]
    public void There_are_more_places_than_things()
    {
        var places = house.Objects.Where(o => o.Tag.StartsWith("Spawn", StringComparison.Ordinal)).CountBy(o => o.Tag).ToDictionary();
        // Only the first section is counted, and an entry without a count stands for one thing.
        var things = XDocument.Load(Path.Combine(HouseFixture.ContentFolder, "../src/server/GameData/Descriptor/spawnScenario.xml")).Descendants("gameSection").First()
            .Elements().Where(thing => thing.Attribute("tag") != null).GroupBy(thing => (string)thing.Attribute("tag")!);
        // The comparison is strict: 5 things with a tag need at least 6 places. A tag that has no
        // place at all throws at the dictionary.
        Assert.All(things, kind => Assert.True(kind.Sum(thing => (int?)thing.Attribute("count") ?? 1) < places[kind.Key], kind.Key));
    }

    /// <summary>A player who follows the arrow must not fall down at the broken railing.</summary>
    [Fact]
    public void Hints_lead_to_lower_floors_only_by_stairs_and_ladders()
    {
        // An area is one bit in the mask, so this filter walks on the area for hints and on
        // nothing else.
        NavFilter hint = new() { Areas = 1 << Nav.AreaNumber(NavMeshService.SUGGEST_AREA_NAME) };
        var rooms = Named("Waypoint").Select(waypoint => waypoint.Transform.Position).ToList();
        foreach (var from in rooms.Where(room => room.Y > 3).Append(house.Place("LedgeTop")))
            foreach (var to in rooms.Where(room => room.Y < 1))
            {
                Assert.True(Leads(hint, from, to), $"From {from} to {to}");
                // The ladder of the loft is the steepest.
                Assert.All(_path.Corners.Zip(_path.Corners.Skip(1), (start, end) => end - start), leg =>
                    Assert.True(MathF.Abs(leg.Y) < 0.5f + 2.2f * new Vector2(leg.X, leg.Z).Length(), $"{leg} on the way from {from} to {to}"));
            }
    }

    [Fact]
    public void Low_passages_are_for_the_player_alone()
    {
        // From the study through the hatch into the kitchen, and through the pipe tunnel below the house.
        foreach (var (from, to) in new[] { (new Vector3(-17.7f, 0, -6.9f), new Vector3(-17.7f, 0, -8.2f)), (new Vector3(-6.9f, -3, -12.2f), new Vector3(-9.6f, -3, -11.9f)) })
        {
            Assert.True(Length(_player, from, to) < 5);
            // Length also asserts that the way exists. So the monster must still get to the other
            // side, but by a detour.
            Assert.True(Length(_monster, from, to) > 8);
        }
    }

    /// <summary>Things are drawn only while their room is visible, so they must stand in the room that they belong to.</summary>
    [Fact]
    public void Things_are_in_the_room_that_they_belong_to()
    {
        var rooms = house.House.AllInChildren<RoomShape>();
        var elsewhere = house.House.AllInChildren<PrefabModel>().Where(thing =>
        {
            // A point in front of the thing, since some things reach into the wall.
            var before = thing.Object.InChildren<Renderer>()?.Bounds.Center + thing.Transform.Forward * 0.2f;
            // A thing is reported if its point is outside its own room and inside another one.
            // Things without a renderer or a room are passed over, and so are points that lie in
            // no room.
            return before is { } point && thing.Object.InParents<RoomShape>() is { } own && !own.Contains(point) && rooms.Exists(room => room.Contains(point));
        });
        // The water reaches into the room below, but nobody sees it from there.
        Assert.Equal(["pfWater"], elsewhere.Select(thing => thing.Name));
    }

    [Fact]
    public void Vases_stand_on_what_is_below_them()
    {
        var hits = new RayHit[1];
        var vases = house.House.AllInChildren<DroppingObjectModel>().Select(vase => vase.Object).ToList();
        Assert.NotEmpty(vases);
        Assert.All(vases, vase =>
        {
            var bounds = vase.InChildren<Renderer>()!.Bounds;
            // Looks straight down from the middle of the vase. If nothing is below within 3 m, the
            // vase hangs in the air.
            Assert.True(Physics.Ray(bounds.Center, -Vector3.UnitY, 3, hits) > 0, vase.Name);
            // Up to 6 cm of gap or overlap is allowed between the vase and what is under it.
            Assert.True(MathF.Abs(hits[0].Point.Y - bounds.Min.Y) < 0.06f, $"{vase.Name} begins at {bounds.Min.Y}, {hits[0].Object.Name} ends at {hits[0].Point.Y}");
        });
    }

    [Fact]
    public void Names_by_which_the_code_finds_places_are_unique()
    {
        // Lookups by name such as Place use Single and would throw on a second object with the
        // same name.
        var twice = house.Objects.Where(o => o.Parent?.Name is "Places" or "Ways" || o.Name.StartsWith("At", StringComparison.Ordinal) || o.Name.StartsWith("pf", StringComparison.Ordinal))
            .GroupBy(o => o.Name).Where(group => group.Count() > 1).Select(group => group.Key);
        Assert.Empty(twice);
        string[] needed = ["playerBed", "monsterLair", "flashlightPlace", "treePlace", "pfEscapeDoor", "pfFuseBox", "pfPumpDevice", "pfSwitch", "pfSeweragTube", "pfWater",
            "pfInteractStairs", "pfSewerLattice", "pfCoffin", "pfPedestalCoffin", "pfRitualDarkBook", "pfCellPadlock", "pfRatDish", "pfCalendar"];
        Assert.Empty(needed.Except(house.Objects.Select(o => o.Name)));
    }

    [Fact]
    public void The_house_stays_within_what_a_weak_machine_can_draw()
    {
        // Three indices make one triangle. A renderer without a mesh counts as 0.
        var triangles = house.Objects.SelectMany(o => o.GetAll<SceneComponent>()).OfType<MeshRenderer>().Sum(renderer => renderer.Mesh?.Indices.Length / 3 ?? 0);
        // The lower limit is there because a house whose meshes are missing would easily stay
        // below the upper one.
        Assert.InRange(triangles, 100_000, 400_000);
        Assert.DoesNotContain(Directory.GetFiles(HouseFixture.ContentFolder, "*.png", SearchOption.AllDirectories), file => Side(file) > 2048);
        Assert.InRange(Directory.GetFiles(HouseFixture.ContentFolder, "*", SearchOption.AllDirectories).Sum(file => new FileInfo(file).Length), 0, 160_000_000);
    }

    /// <summary>The longer side of a PNG in pixels, read from its header.</summary>
    private static int Side(string file)
    {
        using var stream = File.OpenRead(file);
        // In a PNG, the width is at bytes 16 to 19 and the height at 20 to 23, with the highest
        // byte first. The two lower bytes of each are enough here: 8 and 0 make 8 * 256 = 2048. A
        // file shorter than 24 bytes throws.
        Span<byte> head = stackalloc byte[24];
        stream.ReadExactly(head);
        return Math.Max(head[18] << 8 | head[19], head[22] << 8 | head[23]);
    }

    private IEnumerable<SceneObject> Named(string start) => house.Objects.Where(o => o.Name.StartsWith(start, StringComparison.Ordinal));

    /// <summary>
    /// Objects whose name begins with Hide but that have no exit are not hiding places for these
    /// tests.
    /// </summary>
    private IEnumerable<SceneObject> Hides() => Named("Hide").Where(o => Part(o, "Exit") != null);

    /// <summary>
    /// Looks at direct children only, so an object deeper down with this name is not found.
    /// </summary>
    private static SceneObject? Part(SceneObject o, string name) => o.Children.FirstOrDefault(child => child.Name == name);

    private static string Describe(SceneObject o) => $"{o.Parent?.Name}/{o.Name} at {o.Transform.Position}";

    /// <summary>
    /// A complete path can end at the point of the mesh nearest to the target, so its last corner
    /// must also be within 0.3 of it.
    /// </summary>
    private bool Leads(NavFilter walker, Vector3 from, Vector3 to) => Nav.Path(from, to, walker, _path) && _path.Status == PathStatus.Complete && Vector3.Distance(_path.Corners[^1], to) < 0.3f;

    /// <summary>
    /// Adds up the legs between corners. Corners at (0, 0, 0), (3, 0, 0) and (3, 0, 4) give 3 + 4 =
    /// 7.
    /// </summary>
    private float Length(NavFilter walker, Vector3 from, Vector3 to)
    {
        Assert.True(Leads(walker, from, to), $"{walker.Agent} from {from} to {to}");
        return _path.Corners.Zip(_path.Corners.Skip(1), Vector3.Distance).Sum();
    }
}
