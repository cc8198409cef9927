namespace GameServer;

internal static class ResourceCheck
{
    /// <summary>The paths for which there is no packaged file. They name no extension, so a file of any kind will do.</summary>
    public static IEnumerable<string> Missing(string contentFolder, IEnumerable<string> paths)
    {
        var packed = Path.Combine(contentFolder, "Embeded");
        return paths.Order(StringComparer.Ordinal).Where(path =>
        {
            var folder = Path.GetDirectoryName(Path.Combine(packed, path))!;
            return !Directory.Exists(folder) || Directory.GetFiles(folder, Path.GetFileName(path) + ".*").Length == 0;
        });
    }
}
