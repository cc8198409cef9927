namespace Noxel.Program;

/// <summary>
/// Lets one game at a time use a data folder. Two would write over each other's settings, and the player's account is among them.
/// </summary>
internal static class FolderLock
{
    /// <summary>Waits some seconds for a game that is just being closed. False when another one goes on using the folder.</summary>
    /// <param name="held">The open file that keeps other games out until this program ends, even by a crash. Null if no file can be made.</param>
    public static bool Take(string folder, out FileStream? held)
    {
        var file = Path.Combine(folder, "running");
        held = null;
        for (var tries = 100; ; tries--)
        {
            try
            {
                Directory.CreateDirectory(folder);
                held = new FileStream(file, FileMode.OpenOrCreate, FileAccess.Read, FileShare.None);
                return true;
            }
            catch (IOException) when (File.Exists(file))
            {
                if (tries == 0) return false;
                Thread.Sleep(100);
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                // Start anyway: the game itself tells the player what is wrong with the folder.
                return true;
            }
        }
    }
}
