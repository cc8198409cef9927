/*
 * Checks when each policy unloads a pack. Load takes a reference, TryUnload gives it back and
 * Clean clears up; the cached, hard and manual services differ in which of these steps leads to
 * UnloadPack, which FakePack counts.
 */
namespace Framework.Tests.Resources;

public class PackPolicyTests : HostFixture
{
    private const long Megabyte = SystemUtils.BYTES_IN_MEGABYTES;

    /// <summary>
    /// The sizes add up to 110, 100 and 99 megabytes. A soft clean acts from 100 on and stops once
    /// it is below: 60 + 40 loses the older pack and 40 remain. A hard clean empties the cache even
    /// at 99.
    /// </summary>
    [Theory]
    [InlineData(60, 50, true, 1, 0)]
    [InlineData(60, 40, true, 1, 0)]
    [InlineData(60, 39, true, 0, 0)]
    [InlineData(60, 39, false, 1, 1)]
    public void The_cache_drops_what_was_unused_longest_once_it_is_full(long first, long second, bool soft, int firstUnloads, int secondUnloads)
    {
        var policy = Root.Add<CachedResourcePackService>();
        var (old, recent) = (new FakePack(first * Megabyte), new FakePack(second * Megabyte));
        // Loaded in the opposite order to their release, so that only the time of release can
        // explain the result. The frame between the releases sets those times apart.
        foreach (var pack in new[] { recent, old }) policy.Load(pack);
        policy.TryUnload(old);
        Host.Frame();
        policy.TryUnload(recent);
        policy.Clean(soft);
        Assert.Equal((firstUnloads, secondUnloads), (old.Unloads, recent.Unloads));
    }

    [Fact]
    public void Packs_in_use_and_packs_without_a_size_stay()
    {
        var policy = Root.Add<CachedResourcePackService>();
        policy.Init(1);
        var (used, packaged) = (new FakePack(5), new FakePack());
        policy.Load(used);
        policy.Load(packaged);
        // Released, yet it stays even in a hard clean because its size is -1. The other pack stays
        // because it was never released.
        policy.TryUnload(packaged);
        policy.Clean(false);
        Assert.Equal((0, 0), (used.Unloads, packaged.Unloads));
        policy.TryUnload(new FakePack());
        Assert.Contains("Error: Release pack 'FakePack', that not requested", LogLines.Texts);
    }

    [Fact]
    public void The_hard_policy_unloads_with_the_last_reference_and_the_manual_one_on_request()
    {
        var (hard, manual) = (Root.Add<HardResourcePackService>(), Root.Add<ManualResourcePackService>());
        var (counted, kept) = (new FakePack(), new FakePack());
        hard.Load(counted);
        hard.Load(counted);
        hard.TryUnload(counted);
        Assert.Equal(0, counted.Unloads);
        hard.TryUnload(counted);
        Assert.Equal(1, counted.Unloads);

        manual.Load(kept);
        manual.TryUnload(kept);
        manual.Clean(true);
        Assert.Equal(0, kept.Unloads);
        manual.Unload(kept);
        manual.Clean(false);
        Assert.Equal(1, kept.Unloads);
    }
}
