/*
 * Keeps the window's size and dpi as static state, which Set updates and Reset returns to the
 * defaults when the host is disposed.
 */
using System.Drawing;

namespace Engine;

public enum Orientation { Landscape, Portrait }

/// <summary>The drawable area of the window, in pixels.</summary>
public static class Display
{
    public static int Width { get; private set; } = 1280;
    public static int Height { get; private set; } = 720;
    public static int Dpi { get; private set; } = 96;
    public static RectangleF SafeArea => new(0, 0, Width, Height);
    public static Orientation Orientation => Width >= Height ? Orientation.Landscape : Orientation.Portrait;

    /// <summary>Raised in the frame in which the window's size changes.</summary>
    public static event Action? Resized;

    internal static void Set(int width, int height, int dpi)
    {
        // A size of zero or less is dropped together with its dpi, so the last usable size stays.
        // A new dpi alone still raises Resized.
        if ((width, height, dpi) == (Width, Height, Dpi) || width <= 0 || height <= 0) return;
        (Width, Height, Dpi) = (width, height, dpi);
        Guard.Raise(Resized);
    }

    internal static void Reset()
    {
        (Width, Height, Dpi) = (1280, 720, 96);
        // The event is static, so its listeners would otherwise outlive the host.
        Resized = null;
    }
}
