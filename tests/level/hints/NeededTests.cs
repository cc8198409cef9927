/*
 * Hides the needed tools in each ordered choice of places, plays the hints through and compares
 * what they led to with what that layout makes necessary. Arrange yields the layouts, Follow acts
 * on one hint after another, and Tell reports each act to the rules service, which then moves on.
 * The layouts share one house, so tools and progress are reset for each.
 */
namespace Noxel.Tests.Level.Hints;

/// <summary>Follows the hints of the game's data through the shipped house, however the tools are hidden.</summary>
public sealed class NeededTests : QuietNightFixture
{
    /// <summary>Containers in which tools are hidden, and what it takes to open them. One chest isn't locked.</summary>
    private static readonly Dictionary<string, string[]> _places = new()
    {
        ["pfLoftBoard"] = [], ["pfMirror"] = ["pfHammer"], ["pfVent"] = ["pfScrewdriver"], ["pfLockedDrawer"] = ["pfLockerKey"],
        ["pfLockedVanity"] = ["pfLockerKey"], ["pfCell"] = ["pfCellKey", "pfCellPadlock", "pfFireiron"], ["pfSafe"] = [], ["pfMasterChest"] = [],
    };

    [Theory]
    [InlineData("mainDoor", "SpawnHiddenDoor", new[] { "pfPliers", "pfExitKey", "pfHandle" })]
    [InlineData("pump", "SpawnHiddenSewer", new[] { "pfFuse", "pfValve" })]
    public void Hints_lead_to_all_that_is_needed_and_to_nothing_else(string way, string tag, string[] hidden)
    {
        var steps = Get<DescriptorCollection<SuggestRulesDescriptor>>().Require(way).SuggestStepDescriptors
            .Where(step => step.Type != SuggestType.FLASHLIGHT).Select(NameOf).ToList();
        var places = House.SpawnControllers.FindAll(place => place.IsTagEqual(tag));
        Assert.Equal(4, places.Count);
        // Four places give 4 * 3 * 2 = 24 layouts for three tools and 4 * 3 = 12 for two.
        foreach (var layout in Arrange(places, hidden.Length))
        {
            foreach (var (tool, place) in hidden.Zip(layout)) ToolOf(tool)!.Transform.SetParent(place.Transform, false);
            var holders = layout.ConvertAll(place => place.Object.InParents<StateObjectController>()!.ObjectId);
            // A container that holds nothing needed is useless, and so is what opens it, unless a
            // used container takes the same thing. If pfLockedDrawer is used and pfLockedVanity
            // isn't, the vanity drops out but pfLockerKey stays.
            var useless = _places.Keys.Except(holders).SelectMany(place => _places[place].Append(place)).Except(holders.SelectMany(place => _places[place]));
            Assert.Equal(steps.Except(useless).Order(), Follow(way).Distinct().Order());
        }
    }

    private static string NameOf(SuggestStepDescriptor step) => step.ToolId ?? step.ObjectId ?? step.ToolType.ToString();

    private static SceneObject? ToolOf(string id) => House.GetToolById(id, onlyActive: false)?.Object;

    /// <summary>
    /// Each place in turn comes first, and the recursion fills the rest from the other places, so
    /// none is used twice. A count of zero must give one empty layout: with none at all, the whole
    /// result would be empty.
    /// </summary>
    private static IEnumerable<List<SpawnController>> Arrange(List<SpawnController> places, int count) =>
        count == 0 ? [[]] : places.SelectMany(place => Arrange([.. places.Where(other => other != place)], count - 1), (place, rest) => rest.Prepend(place).ToList());

    /// <summary>Does what each hint asks for.</summary>
    /// <returns>What the hints led to.</returns>
    private static List<string> Follow(string way)
    {
        var (rules, repository) = (Get<SuggestRulesService>(), Get<SuggestRuleRepository>());
        repository.Delete();
        repository.SetCurrentRule(way, 0);
        List<string> done = [];
        while (rules.SuggestStepDescriptor is { } step && repository.GetCurrentRuleId() == way)
        {
            if (step.ToolId is { } id && ToolOf(id) is { } tool)
            {
                var holder = tool.InParents<StateObjectController>()?.ObjectId ?? "";
                // Whatever holds the tool must have been opened by an earlier hint; pfMasterChest
                // is the one that needs no opening.
                Assert.True(holder == "pfMasterChest" || !_places.ContainsKey(holder) || done.Contains(holder), $"{id} is still locked in {holder}");
                tool.Transform.SetParent(House.InteractGameObjectsContainer.Transform, false);
            }
            done.Add(NameOf(step));
            Assert.True(Tell(rules, step));
        }
        return done;
    }

    private static bool Tell(SuggestRulesService rules, SuggestStepDescriptor step) => step.Type switch
    {
        SuggestType.FIND_TOOL => rules.CheckToolSuggest(step.ToolId, step.ToolType),
        SuggestType.USE_TOOL => rules.CheckUseToolSuggest(step.ObjectId!),
        _ => rules.CheckObjectSuggest(step.ObjectId!, step.ObjectState),
    };
}
