/*
 * Things are spawned into places of a house by tag or container, with a seed deciding among the
 * free ones. Add fills the shared scenario with descriptors, Spawn registers it with the prefabs
 * and runs the service to its end, and Places reads where the things lie. The places in the markup
 * differ in their X position, so an X value is enough to name a place. The bed has no Transform
 * and counts as 0.
 */
namespace Noxel.Tests.Level.Session;

public class SpawnTests() : LevelFixture("""
    <object name="pfBed"><SpawnModel ContainerSpawnId="bed"/></object>
    <object name="pfPlace1" tag="Open"><Transform position="1 0 0"/><SpawnModel/></object>
    <object name="pfPlace2" tag="Open"><Transform position="2 0 0"/><SpawnModel/></object>
    <object name="pfPlace3" tag="Open"><Transform position="3 0 0"/><SpawnModel/></object>
    <object name="pfPlace4" tag="Open"><Transform position="4 0 0"/><SpawnModel/></object>
    <object name="pfDrawer" tag="Drawer"><Transform position="5 0 0"/><SpawnModel room="0.2"/></object>
    <object name="pfNiche" tag="Board"><Transform position="6 0 0"/><SpawnModel/></object>
    <object name="pfSide"><Transform position="6.3 0 0"/><BoxCollider size="0.02 1 1"/></object>
    <object name="pfBench" tag="Board"><Transform position="9 0 0"/><SpawnModel/></object>
    <object name="pfWashStand" tag="Board"><Transform position="12 0 0"/><SpawnModel length="0.3"/></object>
    """)
{
    private static readonly ConditionDescriptor _onlyHard = new()
    {
        Type = ConditionType.LEVEL_DIFFICULTY,
        ConditionParameters = [new ConditionParameter { ParameterName = "difficulty", ParameterValue = "hard, extreme" }],
    };

    /// <summary>
    /// Add and Spawn share this object; a test that spawns several times has to clear its
    /// descriptors itself.
    /// </summary>
    private readonly SpawnScenarioDescriptor _scenario = new();

    /// <summary>
    /// The keys match the last part of the prefab paths in Spawn. Nothing matches pfMissing, which
    /// makes the prefab "broken" fail.
    /// </summary>
    protected override IReadOnlyDictionary<string, string> Templates { get; } = new Dictionary<string, string>
    {
        ["pfLamp"] = """<object name="pfLamp"><LampModel/></object>""",
        ["pfBox"] = """<object name="pfBox"><LampModel/></object>""",
        ["pfPlank"] = """<object name="pfPlank"><LampModel/><BoxCollider size="0.8 0.03 0.2"/></object>""",
        ["pfDoll"] = """<object name="pfDoll" model="World/Tool/mdMonkey"><LampModel/></object>""",
    };

    [Theory]
    [InlineData(1)]
    [InlineData(7)]
    public void A_seed_puts_things_into_the_same_places(int seed)
    {
        // The tags "open" and "OPEN" both have to match "Open" in the markup, so case doesn't
        // count.
        Add("lamp", descriptor => (descriptor.Tag, descriptor.CountToSpawn) = ("open", 2));
        Add("box", descriptor => (descriptor.Tag, descriptor.InstanceName) = ("OPEN", "secret"));
        Spawn(seed);
        // What the seed's own numbers choose among four, three and two free places.
        var (numbers, free) = (new Random(seed), new List<float> { 1, 2, 3, 4 });
        var expected = new List<float>();
        for (var i = 0; i < 3; i++)
        {
            // The index refers to the places still free. With index 1 twice, the first thing goes
            // to 2, which leaves 1, 3 and 4, and the second goes to 3. The order of the list
            // therefore matters as much as the seed.
            var at = numbers.Next(0, free.Count);
            expected.Add(free[at]);
            free.RemoveAt(at);
        }
        // Two lamps and then the box took the three draws, in the order in which they were added.
        Assert.Equal(expected, [.. Places("pfLamp"), .. Places("secret")]);
        Assert.NotNull(House.GetComponentByName<StateObjectController>("secret"));
    }

    [Fact]
    public void What_finds_no_place_or_is_not_allowed_is_left_out_and_the_rest_comes()
    {
        // In turn: a tag that no place has, neither tag nor container, a condition that isn't met,
        // a prefab without a template, and two boxes for one container, which takes both.
        Add("lamp", descriptor => descriptor.Tag = "cellar");
        Add("lamp", _ => { });
        Add("lamp", descriptor => (descriptor.Tag, descriptor.Conditions) = ("open", [_onlyHard]));
        Add("broken", descriptor => descriptor.Tag = "open");
        Add("box", descriptor => descriptor.Container = "bed");
        Add("box", descriptor => descriptor.Container = "bed");
        var finished = 0;
        Get<SpawnService>().AddListener(SpawnEvent.FINISHED, _ => finished++);
        Spawn(1);
        Assert.Empty(Places("pfLamp"));
        Assert.Equal([0, 0], Places("pfBox"));
        Assert.Equal(1, finished);
        // Three lamps are missing but two errors are expected: being kept out by a condition is
        // not a failure to report.
        Assert.Equal(2, LogLines.Texts.Count(text => text == "Error: Cant SpawnObject for prefab: lamp"));
    }

    [Fact]
    public void In_the_morning_things_return_to_their_places()
    {
        Add("lamp", descriptor => descriptor.Tag = "open");
        // In the morning section the lamp has a new place, the bed, while the box names a
        // container that doesn't exist and must not stop the rest.
        _scenario.IterationSpawnScenarioSection.SpawnDescriptors.Add(new SpawnDescriptor { PrefabId = "lamp", Container = "bed" });
        _scenario.IterationSpawnScenarioSection.SpawnDescriptors.Add(new SpawnDescriptor { PrefabId = "box", Container = "nowhere" });
        Spawn(1);
        // The lamp begins in one of the open places, 1 to 4, so a later 0 proves that it was
        // moved.
        Assert.NotEqual([0], Places("pfLamp"));
        // The service finds a thing by the plain name of its template, so the random ending of the name has to go.
        House.GetSceneObjects().Single(obj => obj.Name.StartsWith("pfLamp")).Name = "pfLamp(Clone)";
        House.RecacheComponents();
        Get<SpawnService>().SpawnIterationObjects();
        Assert.Equal([0], Places("pfLamp"));
    }

    [Fact]
    public void What_is_too_tall_for_a_drawer_lies_down_in_it()
    {
        Add("doll", descriptor => descriptor.Tag = "drawer");
        Add("doll", descriptor => descriptor.Container = "bed");
        Spawn(1);
        // Sorted by X, the doll on the bed (0) comes first and the one in the drawer (5) second.
        var heights = House.GetSceneObjects().Where(obj => obj.Name.StartsWith("pfDoll")).OrderBy(obj => obj.Transform.Position.X)
            .Select(obj => obj.InChildren<Renderer>()!.Bounds).ToList();
        // Both dolls rest on the floor of their place; turning one over must not make it sink or
        // float.
        Assert.Equal([0, 0], heights.Select(bounds => MathF.Round(bounds.Min.Y, 1)));
        // Upright the doll is taller than the drawer's room of 0.2, which is why it has to lie
        // there.
        Assert.InRange(heights[0].Size.Y, 0.22f, 0.26f);
        Assert.InRange(heights[1].Size.Y, 0.1f, 0.2f);
    }

    [Fact]
    public void What_is_long_lies_where_it_has_room()
    {
        // The plank is 0.8 long and reaches 0.4 to each side. In the niche at 6 it would hit the
        // side wall, whose near face is at 6.29, and the wash stand offers a length of 0.3. So the
        // bench at 9 has to win whatever the seed.
        for (var seed = 1; seed <= 5; seed++)
        {
            _scenario.GameSpawnScenarioSection.SpawnDescriptors.Clear();
            Add("plank", descriptor => descriptor.Tag = "board");
            Spawn(seed);
            Assert.Equal([9], Places("pfPlank"));
            // The next seed needs an empty house: the plank goes, the scenario is unregistered and
            // the places are marked free. A bench still occupied would send the next plank
            // elsewhere.
            House.DestroyThing(House.GetSceneObjects().Single(obj => obj.Name.StartsWith("pfPlank")));
            Get<DescriptorCollection<SpawnScenarioDescriptor>>().Clear();
            House.SpawnControllers.ForEach(place => place.Occupied = false);
            House.RecacheComponents();
        }
        // With the wide place taken, the plank lies in a narrow one.
        Add("plank", descriptor => descriptor.Tag = "board");
        // The descriptor of the last round is still in the scenario, so two planks are spawned
        // now. Two different places mean that one of them had to leave the bench.
        Spawn(1);
        Assert.Equal(2, Places("pfPlank").Distinct().Count());
    }

    /// <summary>
    /// Matches the beginning of the name, because spawned things get a random ending. Descending
    /// ids give the order of spawning, on which the comparison with the seed's draws relies.
    /// </summary>
    private static float[] Places(string name) =>
        [.. House.GetSceneObjects().Where(obj => obj.Name.StartsWith(name)).OrderByDescending(obj => obj.Id).Select(obj => obj.Transform.Position.X)];

    private void Add(string prefab, Action<SpawnDescriptor> change)
    {
        var descriptor = new SpawnDescriptor { PrefabId = prefab };
        change(descriptor);
        _scenario.GameSpawnScenarioSection.SpawnDescriptors.Add(descriptor);
    }

    private void Spawn(int seed)
    {
        var prefabs = Get<DescriptorCollection<ObjectPrefabDescriptor>>();
        prefabs.Clear();
        foreach (var (id, path) in new[] { ("lamp", "Test/pfLamp"), ("broken", "Test/pfMissing"), ("box", "Test/pfBox"), ("plank", "Test/pfPlank"), ("doll", "Test/pfDoll") })
            prefabs.Put(id, new ObjectPrefabDescriptor { Id = id, Path = path });
        Get<DescriptorCollection<SpawnScenarioDescriptor>>().Put("own", _scenario);
        var service = Get<SpawnService>();
        service.InitScenario(new SessionSpawnScenario { SeedNumber = seed, SpawnScenarioId = "own" });
        var spawned = service.SpawnScenarioObjects();
        Assert.True(Host.RunUntil(() => spawned.IsCompleted, 5));
        // A failed task counts as completed too; this call throws its exception into the test.
        spawned.GetAwaiter().GetResult();
    }
}
