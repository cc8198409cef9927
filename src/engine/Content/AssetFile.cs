using System.Xml;
using System.Xml.Linq;

namespace Engine;

/// <summary>A file of the content folder that is being read as an asset.</summary>
/// <param name="Path">The path inside the content folder, spelled as on the disk.</param>
/// <param name="Ending">The end of the file name that this kind of asset has, such as ".png".</param>
/// <param name="Part">The name after a "#", which means a part of the file; may be empty.</param>
internal sealed record AssetFile(AssetStore Store, string Path, string Ending, string Part)
{
    public string Name => System.IO.Path.GetFileName(Path)[..^Ending.Length];
    public string AssetPath => Path[..^Ending.Length];
    public string FullPath => System.IO.Path.Combine(Store.Folder, Path);

    public string ReadText() => File.ReadAllText(FullPath);

    public void Report(int line, string text) => Store.Report(new Mistake(Path, line, text));

    public void Report(XObject at, string text) => Report(LineOf(at), text);

    public static int LineOf(XObject at) => ((IXmlLineInfo)at).LineNumber;

    /// <summary>The file of an asset that is named in this one. If it is missing or spelled differently, that is reported.</summary>
    public AssetFile? Find(AssetKind kind, string name, XObject at)
    {
        if (Store.FindNamed(kind, name) is not { } found)
        {
            Report(at, $"There is no {kind.Type.Name} {name}.");
            return null;
        }
        if (!found.AssetPath.EndsWith(name.Split('#')[0], StringComparison.Ordinal)) Report(at, $"{name} is spelled {found.AssetPath} on the disk.");
        return found;
    }

    public T? Get<T>(string name, XObject at) where T : class
    {
        var kind = AssetKinds.Of(typeof(T))!;
        return Find(kind, name, at) is { } file ? Store.Get(kind, file) as T : null;
    }
}
