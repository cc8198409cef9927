namespace Engine.Tests;

internal static class Garbage
{
    /// <summary>
    /// How many bytes the work allocates each time. It is repeated up to five times and the lowest result counts, because the
    /// first runs fill caches, and the runtime sometimes allocates something for itself.
    /// </summary>
    public static long Of(Action work)
    {
        var least = long.MaxValue;
        for (var tries = 5; tries > 0 && least > 0; tries--)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            work();
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        return least;
    }
}
