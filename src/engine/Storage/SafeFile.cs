namespace Engine;

/// <summary>Replaces files whole: a kill at any moment leaves the old or the new content.</summary>
public static class SafeFile
{
    public static void Write(string path, byte[] content, bool ownerOnly = false)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        var temporary = path + ".new";
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (ownerOnly && !OperatingSystem.IsWindows()) options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        using (var stream = new FileStream(temporary, options))
        {
            stream.Write(content);
            stream.Flush(flushToDisk: true);
        }
        File.Move(temporary, path, overwrite: true);
    }

    /// <summary>Waits up to half a second for a file that another program holds, as virus scanners and backups do.</summary>
    public static byte[] Read(string path)
    {
        for (var tries = 10; ; tries--)
        {
            try
            {
                return File.ReadAllBytes(path);
            }
            catch (IOException error) when (tries > 0 && error is not (FileNotFoundException or DirectoryNotFoundException))
            {
                Thread.Sleep(50);
            }
        }
    }

    /// <summary>Puts an unreadable file aside, so that a person can still look at it.</summary>
    public static void SetAside(string path) => File.Move(path, path + ".bad", overwrite: true);
}
