using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Noxel.Program.Tests;

/// <summary>A screen in memory. Tests can move its mouse and press its keys.</summary>
public sealed partial class VirtualScreen : IDisposable
{
    public const int Width = 1600, Height = 1000;

    private readonly Process _server;
    private readonly string? _outerDisplay = Environment.GetEnvironmentVariable("DISPLAY");

    public VirtualScreen()
    {
        _server = Process.Start(new ProcessStartInfo("Xvfb", $"-displayfd 1 -screen 0 {Width}x{Height}x24 -nolisten tcp -noreset")
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        })!;
        _server.ErrorDataReceived += static (_, _) => { };
        _server.BeginErrorReadLine();
        Display = ":" + _server.StandardOutput.ReadLine();
        SetDisplay(Display);
        // A German keyboard, so that tests can type more than the English letters.
        SetEnvironment("LC_ALL", "C.UTF-8", 1);
        Run("setxkbmap", "de");
    }

    public string Display { get; }

    /// <summary>Runs a command of xdotool.</summary>
    public string Do(string command) => Run("xdotool", command);

    /// <summary>Asks a window to close, as its button in the corner does.</summary>
    public void AskToClose(nint window)
    {
        var display = OpenDisplay(Display);
        // An event of type ClientMessage (33): the protocol WM_DELETE_WINDOW.
        Span<long> message = stackalloc long[24];
        message[0] = 33;
        message[4] = window;
        message[5] = InternAtom(display, "WM_PROTOCOLS", false);
        message[6] = 32;
        message[7] = InternAtom(display, "WM_DELETE_WINDOW", false);
        SendEvent(display, window, false, 0, message);
        CloseDisplay(display);
    }

    /// <summary>Marks a window as minimised or shown, as a window manager does.</summary>
    public void Minimise(nint window, bool on)
    {
        var display = OpenDisplay(Display);
        var state = InternAtom(display, "WM_STATE", false);
        ChangeProperty(display, window, state, state, 32, 0, [on ? 3 : 1, 0], 2);
        CloseDisplay(display);
    }

    public void Dispose()
    {
        _server.Kill();
        _server.WaitForExit();
        _server.Dispose();
        if (_outerDisplay != null) SetDisplay(_outerDisplay);
    }

    private string Run(string program, string arguments)
    {
        var start = new ProcessStartInfo(program, arguments) { RedirectStandardOutput = true };
        start.Environment["DISPLAY"] = Display;
        using var tool = Process.Start(start)!;
        var answer = tool.StandardOutput.ReadToEnd();
        tool.WaitForExit();
        return answer.Trim();
    }

    // The runtime keeps its own copy of the environment, which native libraries don't see.
    private static void SetDisplay(string display) => SetEnvironment("DISPLAY", display, 1);

    [LibraryImport("libc", EntryPoint = "setenv", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int SetEnvironment(string name, string value, int overwrite);

    [LibraryImport("libX11.so.6", EntryPoint = "XOpenDisplay", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint OpenDisplay(string name);

    [LibraryImport("libX11.so.6", EntryPoint = "XCloseDisplay")]
    private static partial int CloseDisplay(nint display);

    [LibraryImport("libX11.so.6", EntryPoint = "XInternAtom", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint InternAtom(nint display, string name, [MarshalAs(UnmanagedType.Bool)] bool onlyIfExists);

    [LibraryImport("libX11.so.6", EntryPoint = "XChangeProperty")]
    private static partial int ChangeProperty(nint display, nint window, nint name, nint type, int bits, int mode, Span<long> values, int count);

    [LibraryImport("libX11.so.6", EntryPoint = "XSendEvent")]
    private static partial int SendEvent(nint display, nint window, [MarshalAs(UnmanagedType.Bool)] bool propagate, nint mask, Span<long> message);
}
