namespace Noxel.Tests.Game.Start;

/// <summary>Makes a content folder in which one file differs from the shipped ones. All others are links to them.</summary>
internal static class ContentCopy
{
    /// <param name="text">The file's text. Null leaves the file out.</param>
    public static string Make(string target, string changedFile, string? text)
    {
        var source = Find();
        var parts = changedFile.Split('/');
        for (var depth = 0; depth < parts.Length; depth++)
        {
            var folder = Path.Combine([target, .. parts[..depth]]);
            Directory.CreateDirectory(folder);
            foreach (var entry in Directory.EnumerateFileSystemEntries(Path.Combine([source, .. parts[..depth]])))
                if (Path.GetFileName(entry) != parts[depth])
                    Directory.CreateSymbolicLink(Path.Combine(folder, Path.GetFileName(entry)), entry);
        }
        if (text != null) File.WriteAllText(Path.Combine(target, changedFile), text);
        return target;
    }

    private static string Find()
    {
        var at = new DirectoryInfo(System.AppContext.BaseDirectory);
        while (!Directory.Exists(Path.Combine(at.FullName, "content"))) at = at.Parent!;
        return Path.Combine(at.FullName, "content");
    }
}
