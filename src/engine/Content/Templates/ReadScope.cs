using System.Xml.Linq;

namespace Engine;

/// <summary>A content file that is being read: takes its mistakes, and knows where its paths start.</summary>
internal sealed class ReadScope(AssetFile file, ObjectPlan root)
{
    private readonly List<Action> _links = [];

    public AssetFile File { get; } = file;

    /// <summary>The object from which paths in this file start.</summary>
    public ObjectPlan Root { get; } = root;

    public FilePlace PlaceOf(XObject at) => new(File.Path, AssetFile.LineOf(at));

    public void Report(XObject at, string text) => File.Report(at, text);

    /// <summary>Runs this after the whole file has been read, because it may refer to objects further down.</summary>
    public void AtEnd(Action link) => _links.Add(link);

    public void End()
    {
        foreach (var link in _links) link();
        _links.Clear();
    }
}
