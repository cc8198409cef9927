using System.Globalization;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine;

/// <summary>The game's window. One stands at a time; drawing and input share it.</summary>
public sealed unsafe class RaylibWindow : IDisposable
{
    // No window, no OpenGL, an old one, no fitting form of picture.
    private static readonly string[] FatalLines = ["GLFW: Failed to initialize", "GLFW: Error: 65542", "GLFW: Error: 65543", "GLFW: Error: 65545"];
    private static bool _opening;

    private RaylibWindow()
    {
    }

    /// <summary>Whether the window's messages were taken in since input was last read.</summary>
    internal static bool Polled { get; set; }

    /// <summary>Where there is no screen, or no OpenGL 3.3, the program ends here with a sentence for the player and exit code 1.</summary>
    public static RaylibWindow Open(string title, int width = 1280, int height = 720)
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
        return new RaylibWindow();
    }

    /// <summary>What the task bar and the window's frame show.</summary>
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

    public void Dispose() => Raylib.CloseWindow();

    /// <summary>Without a window the library runs on into a crash, so its complaint is the last moment to say something.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Hear(int kind, sbyte* text, sbyte* values)
    {
        if (!_opening) return;
        var line = Logging.GetLogMessage((nint)text, (nint)values);
        if (FatalLines.Any(line.Contains))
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
        Console.Error.WriteLine(sentence);
        Environment.Exit(1);
    }
}
