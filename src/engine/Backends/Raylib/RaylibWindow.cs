using System.Numerics;
using Raylib_cs;

namespace Engine;

/// <summary>The game's window. One stands at a time; drawing and input share it.</summary>
public sealed class RaylibWindow : IDisposable
{
    private RaylibWindow()
    {
    }

    /// <summary>Whether the window's messages were taken in since input was last read.</summary>
    internal static bool Polled { get; set; }

    /// <exception cref="NoWindowException">There is no screen, or no OpenGL 3.3; the message is one sentence for the player.</exception>
    public static RaylibWindow Open(string title, int width = 1280, int height = 720)
    {
        try
        {
            // The library's own lines would hide the sentence that the player needs.
            Raylib.SetTraceLogLevel(TraceLogLevel.None);
            var flags = ConfigFlags.ResizableWindow | ConfigFlags.VSyncHint;
            if (OperatingSystem.IsMacOS()) flags |= ConfigFlags.HighDpiWindow;
            Raylib.SetConfigFlags(flags);
            Raylib.InitWindow(width, height, title);
        }
        catch (DllNotFoundException)
        {
            throw new NoWindowException("The game can't open its window: a graphics library of the system is missing.");
        }
        if (!Raylib.IsWindowReady())
            throw new NoWindowException("The game can't open its window: it needs a screen and a graphics card with OpenGL 3.3 or newer.");
        Raylib.SetExitKey(KeyboardKey.Null);
        Raylib.SetWindowMinSize(640, 360);
        Polled = true;
        return new RaylibWindow();
    }

    public void Dispose() => Raylib.CloseWindow();
}
