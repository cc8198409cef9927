using System.Diagnostics;
using System.Globalization;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine;

/// <summary>The game's window. Only one can be open at a time; drawing and input share it.</summary>
public sealed unsafe partial class RaylibWindow : IDisposable
{
    // What the library logs when there is no screen, no OpenGL, too old a version of it, or no fitting pixel format.
    private static readonly string[] _fatalLines = ["GLFW: Failed to initialize", "GLFW: Error: 65542", "GLFW: Error: 65543", "GLFW: Error: 65545"];

    // Some window managers take the focus for a moment when a window changes its form.
    private static readonly TimeSpan _shortestAbsence = TimeSpan.FromSeconds(0.25);

    private static bool _opening, _putAway;
    private static WindowPlace? _place;
    private static (Vector2 At, int Width, int Height) _outline, _screen;
    private static long _lastFocus;
    private readonly string? _memory;

    private RaylibWindow(string? memory) => _memory = memory;

    /// <summary>Whether the window's messages were taken in since input was last read.</summary>
    internal static bool Polled { get; set; }

    private static bool FillsScreen => Raylib.IsWindowState(ConfigFlags.BorderlessWindowMode);

    /// <summary>Without a screen or OpenGL 3.3 the program ends here, with a sentence for the player and exit code 1.</summary>
    /// <param name="memory">File that keeps size, place and full screen from one start to the next. If it exists, the size given here isn't used.</param>
    public static RaylibWindow Open(string title, int width = 1280, int height = 720, string? memory = null)
    {
        try
        {
            Raylib.SetTraceLogLevel(TraceLogLevel.Info);
            Raylib.SetTraceLogCallback(&Hear);
            var flags = ConfigFlags.ResizableWindow | ConfigFlags.VSyncHint | ConfigFlags.AlwaysRunWindow;
            if (OperatingSystem.IsMacOS()) flags |= ConfigFlags.HighDpiWindow;
            Raylib.SetConfigFlags(flags);
            _opening = true;
            Raylib.InitWindow(width, height, title);
            _opening = false;
            Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        }
        catch (DllNotFoundException)
        {
            Refuse("The game can't open its window: a graphics library of the system is missing.");
        }
        Raylib.SetExitKey(KeyboardKey.Null);
        Raylib.SetWindowMinSize(640, 360);
        Polled = true;
        (_place, _putAway, _lastFocus) = (null, false, Stopwatch.GetTimestamp());
        if (memory != null && WindowPlace.Read(memory) is { } place) Restore(place);
        else GrowWithScreen(width, height);
        return new RaylibWindow(memory);
    }

    /// <summary>Tells the player something when there is no window: in the terminal, on Windows in a box.</summary>
    public static void Tell(string text, TextWriter? terminal = null)
    {
        (terminal ?? Console.Error).WriteLine(text);
        if (OperatingSystem.IsWindows()) _ = ShowBox(0, text, AppDomain.CurrentDomain.FriendlyName, 0);
    }

    /// <summary>Sets the icon in the task bar and in the window's frame.</summary>
    public static void SetIcon(Texture picture)
    {
        fixed (byte* pixels = picture.Pixels)
        {
            Raylib.SetWindowIcon(new Raylib_cs.Image
            {
                Data = pixels, Width = picture.Width, Height = picture.Height, Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8,
            });
        }
    }

    public void Dispose()
    {
        if (_memory != null) WindowPlace.Now(_place).Write(_memory);
        // Otherwise the library would believe that the next window fills the screen, too.
        if (FillsScreen) Raylib.ToggleBorderlessWindowed();
        Raylib.CloseWindow();
    }

    /// <summary>Fills the screen without a frame, or goes back to where the window was.</summary>
    internal static void ToggleFullScreen()
    {
        _place = WindowPlace.Now(_place);
        Raylib.ToggleBorderlessWindowed();
        _screen = OutlineOf(Raylib.GetCurrentMonitor());
    }

    /// <summary>Keeps up with the screen and with the player, who may have switched to another window. Called once a frame.</summary>
    /// <returns>Whether the window was moved or has another size.</returns>
    internal static bool Follow()
    {
        if (FillsScreen)
        {
            // Not in each frame: some drivers take long to tell the screen's size.
            if (Clock.Frame % 30 == 0) FollowScreen();
            MakeRoomForOthers();
        }
        var outline = (Raylib.GetWindowPosition(), Raylib.GetScreenWidth(), Raylib.GetScreenHeight());
        if (outline == _outline) return false;
        (_outline, _place) = (outline, WindowPlace.Now(_place));
        return true;
    }

    /// <summary>On a very fine screen the given size would be a small corner of it; there the first window takes two thirds of each side.</summary>
    private static void GrowWithScreen(int width, int height)
    {
        var screen = OutlineOf(Raylib.GetCurrentMonitor());
        var scale = MathF.Min(screen.Width / (float)width, screen.Height / (float)height) * 2 / 3;
        if (scale <= 1) return;
        var (wide, high) = ((int)(width * scale), (int)(height * scale));
        Raylib.SetWindowSize(wide, high);
        Raylib.SetWindowPosition((int)screen.At.X + (screen.Width - wide) / 2, (int)screen.At.Y + (screen.Height - high) / 2);
    }

    private static void Restore(WindowPlace place)
    {
        var screens = Enumerable.Range(0, Raylib.GetMonitorCount()).Select(OutlineOf).Select(screen => ((int)screen.At.X, (int)screen.At.Y, screen.Width, screen.Height));
        if (place.FitsOn(screens))
        {
            Raylib.SetWindowSize(place.Width, place.Height);
            Raylib.SetWindowPosition(place.X, place.Y);
            _place = place;
        }
        if (place.Maximised) Raylib.MaximizeWindow();
        if (place.FullScreen) ToggleFullScreen();
    }

    /// <summary>
    /// Fits a full-screen window to the screen, whose resolution may change while the game runs. Each resolution is tried once,
    /// since some window managers don't let a window have the whole screen.
    /// </summary>
    private static void FollowScreen()
    {
        var screen = OutlineOf(Raylib.GetCurrentMonitor());
        if (screen == _screen || screen.Width <= 0) return;
        _screen = screen;
        Raylib.SetWindowPosition((int)screen.At.X, (int)screen.At.Y);
        Raylib.SetWindowSize(screen.Width, screen.Height);
    }

    /// <summary>Minimises a full-screen window when the player has switched to another one, which it would hide.</summary>
    private static void MakeRoomForOthers()
    {
        if (Raylib.IsWindowFocused()) (_lastFocus, _putAway) = (Stopwatch.GetTimestamp(), false);
        if (_putAway || Stopwatch.GetElapsedTime(_lastFocus) < _shortestAbsence) return;
        _putAway = true;
        Raylib.MinimizeWindow();
    }

    private static (Vector2 At, int Width, int Height) OutlineOf(int screen) =>
        (Raylib.GetMonitorPosition(screen), Raylib.GetMonitorWidth(screen), Raylib.GetMonitorHeight(screen));

    /// <summary>Receives the library's log. The library crashes soon after it has logged that there is no window, so the player must be told here.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Hear(int kind, sbyte* text, sbyte* values)
    {
        if (!_opening) return;
        var line = Logging.GetLogMessage((nint)text, (nint)values);
        if (_fatalLines.Any(line.Contains))
            Refuse("The game can't open its window: it needs a screen and a graphics card with OpenGL 3.3 or newer.");
        if (Fact(line, "Renderer:") is { } name) DeviceFacts.GraphicsName = name;
        if (Fact(line, "Vendor:") is { } vendor) DeviceFacts.GraphicsVendor = vendor;
        if (Fact(line, "Version:") is { } version) DeviceFacts.GraphicsVersion = version;
        if (Fact(line, "GLSL:") is { } level && float.TryParse(level.Split(' ')[0], CultureInfo.InvariantCulture, out var number))
            DeviceFacts.ShaderLevel = (int)MathF.Round(number * 10);
    }

    /// <summary>The library tells about the graphics card in lines such as "    > Vendor:   Somebody".</summary>
    private static string? Fact(string line, string name) =>
        line.TrimStart(' ', '>') is { } text && text.StartsWith(name, StringComparison.Ordinal) ? text[name.Length..].Trim() : null;

    private static void Refuse(string sentence)
    {
        Tell(sentence);
        Environment.Exit(1);
    }

    [LibraryImport("user32", EntryPoint = "MessageBoxW", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int ShowBox(nint owner, string text, string title, uint kind);
}
