namespace Engine;

/// <summary>A file of the content folder that is being read as an asset.</summary>
/// <param name="Path">From the content folder on, spelled as on the disk.</param>
/// <param name="Ending">What the kind of asset adds to its name.</param>
/// <param name="Part">What was asked for inside the file, after a "#"; may be empty.</param>
internal sealed record AssetFile(AssetStore Store, string Path, string Ending, string Part)
{
    public string Name => System.IO.Path.GetFileName(Path)[..^Ending.Length];
    public string AssetPath => Path[..^Ending.Length];
    public string FullPath => System.IO.Path.Combine(Store.Folder, Path);

    public string ReadText() => File.ReadAllText(FullPath);

    public byte[] ReadBytes() => File.ReadAllBytes(FullPath);

    public void Report(int line, string text) => Store.Report(new Mistake(Path, line, text));
}
