namespace Engine.Tests;

internal static class Garbage
{
    /// <summary>
    /// Bytes that the work allocates whenever it is done. The least of up to five times counts: the first ones fill what
    /// is kept, and once in a while the runtime makes a table of its own.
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
