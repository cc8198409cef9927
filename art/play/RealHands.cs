using System.Diagnostics;
using Noxel.Night;

namespace Noxel.Art;

/// <summary>Presses keys and moves the mouse of this display, so that the game gets them from the system as from a real player.</summary>
internal sealed class RealHands : IHands, IDisposable
{
    // A shell that starts xdotool for each command: one xdotool for all would wait for the end of its input.
    private readonly Process _shell = Process.Start(new ProcessStartInfo("sh") { RedirectStandardInput = true })!;

    public int Delay => 4;

    public void Hold(Key key, bool down)
    {
        // On a busy machine, press and release could come within one frame, and the game would miss the click.
        if (key == Key.MouseLeft) Send(down ? "mousedown 1 sleep 0.15" : "mouseup 1");
        else Send($"{(down ? "keydown" : "keyup")} {Name(key)}");
    }

    public void Push(Vector2 pixels) => Send($"mousemove_relative -- {pixels.X:0} {-pixels.Y:0}");

    /// <summary>Moves the pointer to a pixel of the window, wherever the window is on the screen.</summary>
    public void Point(Vector2 pixel) => Send($"getwindowfocus mousemove --window %1 {pixel.X:0} {Display.Height - pixel.Y:0}");

    public void Dispose()
    {
        _shell.StandardInput.Close();
        _shell.WaitForExit(2000);
        _shell.Dispose();
    }

    private static string Name(Key key) => key switch
    {
        Key.LeftShift => "Shift_L",
        >= Key.Digit0 and <= Key.Digit9 => $"{key - Key.Digit0}",
        >= Key.A and <= Key.Z => key.ToString().ToLowerInvariant(),
        _ => key.ToString(),
    };

    private void Send(string command)
    {
        _shell.StandardInput.WriteLine("xdotool " + command);
        _shell.StandardInput.Flush();
    }
}
