using System.Text;
using Newtonsoft.Json;
using Raylib_cs;

namespace Engine;

/// <summary>Where a window stands when it neither fills the screen nor is minimised, and whether it does fill it. Kept in a file from one start to the next.</summary>
internal sealed record WindowPlace(int X, int Y, int Width, int Height, bool Maximised = false, bool FullScreen = false)
{
    /// <summary>Null when there is no such file yet, or it makes no sense.</summary>
    public static WindowPlace? Read(string file)
    {
        try
        {
            return File.Exists(file) && JsonConvert.DeserializeObject<WindowPlace>(Encoding.UTF8.GetString(SafeFile.Read(file))) is { Width: > 0, Height: > 0 } place
                ? place
                : null;
        }
        catch (Exception error) when (error is JsonException or IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The last place of the window can't be read: {error.Message}");
            return null;
        }
    }

    public void Write(string file)
    {
        try
        {
            SafeFile.Write(file, Encoding.UTF8.GetBytes(JsonConvert.SerializeObject(this)));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The place of the window can't be kept: {error.Message}");
        }
    }

    /// <summary>Whether a screen shows the window's upper edge, by which the player can move it, and has room for the whole window.</summary>
    public bool FitsOn(IEnumerable<(int X, int Y, int Width, int Height)> screens) => screens.Any(screen =>
        X + Width / 2L is var middle && middle >= screen.X && middle < screen.X + screen.Width
        && Y >= screen.Y && Y < screen.Y + screen.Height - 40 && Width <= screen.Width && Height <= screen.Height);

    /// <summary>Where the window is now.</summary>
    /// <param name="before">The last known place, to which the window will return when it is maximised, minimised or fills the screen.</param>
    public static WindowPlace Now(WindowPlace? before)
    {
        var (full, maximised) = (Raylib.IsWindowState(ConfigFlags.BorderlessWindowMode), Raylib.IsWindowMaximized());
        if (before != null && (full || maximised || Raylib.IsWindowMinimized())) return before with { FullScreen = full, Maximised = maximised && !full };
        var at = Raylib.GetWindowPosition();
        return new WindowPlace((int)at.X, (int)at.Y, Raylib.GetScreenWidth(), Raylib.GetScreenHeight());
    }
}
