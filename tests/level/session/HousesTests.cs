using System.Runtime.CompilerServices;
using Noxel.Tests.Level.Snapshot;

namespace Noxel.Tests.Level.Session;

public sealed class HousesTests() : SavedGameRun(new MorningTests.BlindBackend())
{
    /// <summary>Each house takes 26 MB, and some players stay all day.</summary>
    [Fact]
    public void A_house_that_was_left_leaves_memory()
    {
        List<List<WeakReference>> houses = [];
        for (var game = 0; game < 2; game++) houses.Add(PlayAndLeave());
        Run.Until(() => Left().Count == 0);
        Assert.Empty(Left());

        List<string> Left()
        {
            GC.Collect();
            return [.. houses.SelectMany(house => house).Select(part => part.Target).OfType<SceneComponent>().Select(part => part.GetType().Name).Distinct()];
        }
    }

    // Not inlined: the caller's stack would hold the house.
    [MethodImpl(MethodImplOptions.NoInlining)]
    private List<WeakReference> PlayAndLeave()
    {
        Play(LevelDifficulty.NORMAL);
        // From most places more is drawn than in the menu, so a list of drawn things could keep hold of the house.
        foreach (var place in World.Waypoints)
        {
            Player.SetPosition(new Position(place.Transform));
            Run.Frames(2);
        }
        var house = World.Object.AllInChildren<SceneComponent>().ConvertAll(part => new WeakReference(part));
        Get<SessionService>().CloseSession();
        Get<NavigationService>().LoadMenuScreen(showAd: false, showAdvice: false).Done();
        Run.Frames(5);
        Menu();
        return house;
    }
}
