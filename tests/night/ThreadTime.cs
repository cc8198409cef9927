using System.Runtime.InteropServices;

namespace Noxel.Night;

/// <summary>How long this thread has worked. Other games on the same processors don't count.</summary>
public static class ThreadTime
{
    private const int OfThread = 3;

    public static double Milliseconds => GetTime(OfThread, out var time) == 0 ? time.Seconds * 1e3 + time.Nanoseconds / 1e6 : 0;

    [DllImport("libc", EntryPoint = "clock_gettime")]
    private static extern int GetTime(int clock, out Time time);

    private readonly record struct Time(long Seconds, long Nanoseconds);
}
