/*
 * Runs whole games through GameRun and HousePlayer to find memory that is kept or wasted. The
 * first test plays several nights, holds weak references to things of each house, and compares
 * what is left after returning to the menu. The second measures the allocations of single frames
 * during one night in which monsters and autosave are off.
 */
using System.Runtime.CompilerServices;

namespace Noxel.Tests.Level.World.Building;

/// <summary>Plays several games one after the other, and returns to the menu in between.</summary>
public sealed class ManyLevelsTests : IDisposable
{
    /// <summary>
    /// Must be at least 3: the second night is compared with the last, and with 2 it would be
    /// compared with itself.
    /// </summary>
    private const int Nights = 3;

    private readonly GameRun _run = new();
    private readonly HousePlayer _player;

    public ManyLevelsTests() => _player = new HousePlayer(_run);

    public void Dispose() => _run.Dispose();

    [Fact]
    public void Nothing_of_a_house_stays_in_memory_after_the_player_has_left_it()
    {
        var houses = new List<WeakReference>();
        var left = new List<(int Objects, long Bytes)>();
        for (var night = 0; night < Nights; night++)
        {
            houses.AddRange(PlayANight());
            // Frames and collections alternate, so that what is released some frames later, or by
            // a finalizer, is gone before anything is measured.
            for (var i = 0; i < 3; i++)
            {
                _run.Frames(50);
                GC.Collect();
                GC.WaitForPendingFinalizers();
            }
            left.Add((Scenes.FindAll<Transform>().Count, GC.GetTotalMemory(forceFullCollection: true)));
        }
        Assert.DoesNotContain(houses, house => house.IsAlive);
        // After the second game everything is loaded that stays in memory.
        Assert.Equal(left[1].Objects, left[^1].Objects);
        // Bytes may shrink by whatever amount but grow by 3,000,000 at most.
        Assert.InRange(left[^1].Bytes - left[1].Bytes, long.MinValue, 3_000_000);
    }

    [Fact]
    public void A_quiet_night_makes_no_garbage()
    {
        _player.BeginNight(LevelDifficulty.NORMAL);
        AppContext.Resolve<MonsterService>().MonsterEnabled = false;
        AppContext.Resolve<SnapshotAutosaveProducer>().AutosaveEnabled = false;
        _run.Frames(1000);
        // Allocated before the measuring starts, so it isn't counted itself.
        var garbage = new long[500];
        for (var i = 0; i < garbage.Length; i++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            _run.Frames(1);
            garbage[i] = GC.GetAllocatedBytesForCurrentThread() - before;
        }
        // A few frames may allocate memory, for example when the rat squeaks.
        Array.Sort(garbage);
        // After sorting, a zero at index 450 means that at least 451 of the 500 frames allocated
        // nothing. Up to 49 may allocate.
        Assert.Equal(0, garbage[450]);
    }

    /// <summary>Not inlined, since a variable of the test would keep the house alive.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private List<WeakReference> PlayANight()
    {
        _player.BeginNight(LevelDifficulty.NORMAL);
        var house = AppContext.Resolve<NoxelWorld>();
        // Weak references let the test watch the house, the player and the doors without keeping
        // them alive.
        List<WeakReference> things = [new(house), new(house.Player), .. house.GetControllers<DoorController>().Select(door => new WeakReference(door))];
        AppContext.Resolve<SessionService>().CloseSession();
        AppContext.Resolve<NavigationService>().LoadMenuScreen(showAd: false, showAdvice: false);
        // The house counts as left once the main menu exists.
        _run.WaitFor(() => Scenes.FindFirst<MainMenuPanel>() != null);
        return things;
    }
}
