namespace Benchmarks;

internal static class ContentFolder
{
    /// <summary>Looks in all folders above the program, since benchmarks run somewhere below the repository's root.</summary>
    public static string Find()
    {
        var folder = new DirectoryInfo(System.AppContext.BaseDirectory);
        while (folder != null && !Directory.Exists(Path.Combine(folder.FullName, "content", "Embeded"))) folder = folder.Parent;
        return Path.Combine(folder?.FullName ?? ".", "content");
    }
}
