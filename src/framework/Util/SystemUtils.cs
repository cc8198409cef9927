namespace ZelkCommons.Util;

public static class SystemUtils
{
    public const int BYTES_IN_MEGABYTES = 1048576;

    /// <summary>One text for all spellings of a path: absolute, in lower case, without a separator at the end.</summary>
    public static string NormalizePath(string path)
    {
        if (path.Length == 0) return "";
        var full = Path.GetFullPath(new Uri(Path.Combine(Directory.GetCurrentDirectory(), path)).LocalPath);
        return full.TrimEnd(Path.DirectorySeparatorChar, Path.AltDirectorySeparatorChar).ToLowerInvariant();
    }
}
