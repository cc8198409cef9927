namespace Benchmarks;

internal static class ContentFolder
{
    /// <summary>Benchmarks run somewhere below the repository.</summary>
    public static string Find()
    {
        var folder = new DirectoryInfo(System.AppContext.BaseDirectory);
        while (folder != null && !Directory.Exists(Path.Combine(folder.FullName, "content", "Embeded"))) folder = folder.Parent;
        return Path.Combine(folder?.FullName ?? ".", "content");
    }
}
