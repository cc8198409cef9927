namespace Engine;

/// <summary>Replaces files as a whole: if the program is killed, the file has either the old or the new content.</summary>
public static class SafeFile
{
    public static void Write(string path, byte[] content, bool ownerOnly = false)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        var temporary = path + ".new";
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (ownerOnly && !OperatingSystem.IsWindows()) options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        try
        {
            using var stream = new FileStream(temporary, options);
            stream.Write(content);
            stream.Flush(flushToDisk: true);
        }
        catch (IOException)
        {
            // An unfinished file would take up the last room on a full disk.
            File.Delete(temporary);
            throw;
        }
        Patiently(() =>
        {
            File.Move(temporary, path, overwrite: true);
            return true;
        });
    }

    public static byte[] Read(string path) => Patiently(() => File.ReadAllBytes(path));

    /// <summary>Puts an unreadable file aside, so that a person can still look at it.</summary>
    public static void SetAside(string path) => File.Move(path, path + ".bad", overwrite: true);

    /// <summary>Waits up to half a second for a file that another program holds, as virus scanners and backups do.</summary>
    private static T Patiently<T>(Func<T> work)
    {
        for (var tries = 10; ; tries--)
        {
            try
            {
                return work();
            }
            // Windows reports UnauthorizedAccessException when another program holds the file that is to be replaced.
            catch (Exception error) when (tries > 0 && error is (IOException or UnauthorizedAccessException) and not (FileNotFoundException or DirectoryNotFoundException))
            {
                Thread.Sleep(50);
            }
        }
    }
}
