using System.Xml;
using System.Xml.Linq;

namespace Engine;

/// <summary>One content file while it is read: where its mistakes go, and what its paths start from.</summary>
internal sealed class ReadScope(AssetFile file, ObjectPlan root)
{
    private readonly List<Action> _links = [];

    public AssetFile File { get; } = file;

    /// <summary>Where the paths of this file start.</summary>
    public ObjectPlan Root { get; } = root;

    public void Report(XObject at, string text) => File.Report(LineOf(at), text);

    public static int LineOf(XObject at) => ((IXmlLineInfo)at).LineNumber;

    /// <summary>Put off until the whole file is read, since it may name what stands further down.</summary>
    public void AtEnd(Action link) => _links.Add(link);

    public void End()
    {
        foreach (var link in _links) link();
        _links.Clear();
    }

    /// <summary>The asset file that the content names; a missing one is reported, and so is another spelling.</summary>
    public AssetFile? Find(AssetKind kind, string name, XObject at)
    {
        if (File.Store.FindNamed(kind, name) is not { } found)
        {
            Report(at, $"There is no {kind.Type.Name} {name}.");
            return null;
        }
        if (!found.AssetPath.EndsWith(name.Split('#')[0], StringComparison.Ordinal)) Report(at, $"{name} is spelled {found.AssetPath} on the disk.");
        return found;
    }
}
