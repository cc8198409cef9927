using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Takes memory for pictures in advance. Where a processor stands in for the graphics card, pictures lie in the program's own
/// memory. The system hands that out page by page, which takes ten times as long as filling it, so other threads ask for it
/// before it is needed. They free it at once, but the C library keeps it for the next allocation.
/// </summary>
internal static unsafe partial class PictureMemory
{
    // Numbers of the C library's settings, and of the kernel's advice.
    private const int TrimThreshold = -1, MapThreshold = -3, HugePages = 14;

    // In bytes. The C library keeps freed memory only of pieces up to a limit, which may be set to 32 MB at most.
    private const int Piece = 30 << 20, Largest = 32 << 20, Page = 4096;

    private const int LeastMemoryMb = 4000;

    /// <summary>Pieces that a level needs when it is loaded, and further ones for what appears while the player plays.</summary>
    public const int OfLevel = 17, OfPlay = 3;

    /// <summary>
    /// Takes this many pieces. Call it on the main thread: the C library keeps freed memory for each thread, and only the main
    /// thread draws. Memory that is free already counts, so calling this again takes no more than is missing.
    /// </summary>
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
