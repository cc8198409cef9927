using System.Xml.Linq;

namespace Engine;

/// <summary>One content file while it is read: where its mistakes go, and what its paths start from.</summary>
internal sealed class ReadScope(AssetFile file, ObjectPlan root)
{
    private readonly List<Action> _links = [];

    public AssetFile File { get; } = file;

    /// <summary>Where the paths of this file start.</summary>
    public ObjectPlan Root { get; } = root;

    public FilePlace PlaceOf(XObject at) => new(File.Path, AssetFile.LineOf(at));

    public void Report(XObject at, string text) => File.Report(at, text);

    /// <summary>Put off until the whole file is read, since it may name what stands further down.</summary>
    public void AtEnd(Action link) => _links.Add(link);

    public void End()
    {
        foreach (var link in _links) link();
        _links.Clear();
    }
}
