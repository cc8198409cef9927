namespace ZelkCommons.Util;

public static class FileUtils
{
    /// <summary>In bytes, on the drive that holds the game's data.</summary>
    public static long GetFreeSpace() => new DriveInfo(App.DataFolder).AvailableFreeSpace;

    /// <summary>
    /// While space is short, deletes all but the newest files of the folder, then those too.
    /// Answers whether there is enough space now.
    /// </summary>
    public static bool ClearOldFiles(string directory, int keepFileCount, long fineFreeSpace) =>
        ClearOldFiles(directory, keepFileCount, fineFreeSpace, GetFreeSpace);

    internal static bool ClearOldFiles(string directory, int keepFileCount, long fineFreeSpace, Func<long> freeSpace)
    {
        var files = Directory.CreateDirectory(directory).GetFiles().OrderByDescending(file => file.LastWriteTimeUtc).ToArray();
        foreach (var batch in new[] { files.Skip(keepFileCount), files.Take(keepFileCount) })
        {
            if (freeSpace() >= fineFreeSpace) return true;
            foreach (var file in batch) file.Delete();
        }
        return freeSpace() >= fineFreeSpace;
    }

    public static void SaveFile(string path, byte[] bytes)
    {
        if (Path.GetDirectoryName(path) is { Length: > 0 } folder) Directory.CreateDirectory(folder);
        File.WriteAllBytes(path, bytes);
    }

    /// <summary>Writes the texture as a PNG file.</summary>
    public static void SaveFile(string path, Texture texture) => SaveFile(path, texture.Png());

    public static void SaveFile(string path, Sprite sprite) => SaveFile(path, sprite.Texture);

    /// <summary>Null when there is no such file.</summary>
    public static byte[]? LoadBinary(string path) => File.Exists(path) ? File.ReadAllBytes(path) : null;

    /// <summary>Null when there is no such file, or when it is neither PNG nor JPEG.</summary>
    public static Texture? LoadTexture(string path) => LoadBinary(path) is { } bytes ? Texture.Decode(bytes) : null;

    public static Sprite? LoadSprite(string path) => LoadTexture(path)?.CreateSprite();
}
