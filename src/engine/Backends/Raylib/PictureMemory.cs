using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Where a processor stands in for the graphics card, pictures lie in the program's own memory. The system hands that out
/// page by page, which takes ten times as long as filling it, so other threads take it in advance. The C library keeps it
/// for whatever asks next.
/// </summary>
internal static unsafe partial class PictureMemory
{
    // As the C library numbers its settings, and the kernel its advice.
    private const int TrimThreshold = -1, MapThreshold = -3, HugePages = 14;

    // Larger pieces would come straight from the system, and go back there.
    private const int Piece = 30 << 20, Largest = 32 << 20, Page = 4096;

    private const int LeastMemoryMb = 4000;

    /// <summary>In pieces: what a level needs, and what shows up while one plays.</summary>
    public const int OfLevel = 17, OfPlay = 3;

    /// <summary>Only the main thread draws, and each thread has memory of its own: call it there. What is free already isn't taken twice.</summary>
    public static void TakeAhead(int count)
    {
        if (!OperatingSystem.IsLinux() || DeviceFacts.MemoryMb < LeastMemoryMb) return;
        try
        {
            if (SetOption(MapThreshold, Largest) == 0 || SetOption(TrimThreshold, int.MaxValue) == 0) return;
        }
        catch (EntryPointNotFoundException)
        {
            // Another C library has no such settings.
            return;
        }
        var pieces = new nint[count];
        for (var i = 0; i < count; i++) pieces[i] = (nint)NativeMemory.Alloc(Piece);
        Task.Run(() => Parallel.ForEach(pieces, new ParallelOptions { MaxDegreeOfParallelism = 2 }, Touch))
            .ContinueWith(_ => Array.ForEach(pieces, static piece => NativeMemory.Free((void*)piece)), TaskScheduler.Default);
    }

    private static void Touch(nint piece)
    {
        _ = Advise((piece + Page - 1) & -Page, Piece - Page, HugePages);
        for (var at = 0; at < Piece; at += Page) ((byte*)piece)[at] = 0;
    }

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int SetOption(int option, int value);

    [LibraryImport("libc", EntryPoint = "madvise")]
    private static partial int Advise(nint start, nint length, int advice);
}
