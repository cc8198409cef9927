using System.Diagnostics;

namespace Engine;

/// <summary>An object tree from a file, of which any number of copies can be made.</summary>
public sealed class Template
{
    internal const string Ending = ".template.xml";

    private const int PartsEachFrame = 3;
    private const double MillisecondsEachFrame = 30;

    private static readonly Dictionary<SceneObject, Template> ByMaster = [];

    private readonly AssetFile _file;
    private readonly Lazy<TreePlan?> _plan;
    private SceneObject? _master;

    internal Template(AssetFile file) => (_file, _plan) = (file, new(() => TreeReader.ReadTemplate(file)));

    /// <summary>The name of its root object.</summary>
    public string Name => Plan?.Roots[0].Name ?? _file.Name;

    /// <summary>Where it lies in the content folder, without the file's ending.</summary>
    public string Path => _file.AssetPath;

    /// <summary>The tree itself, to look things up in. It lives in no scene, and nothing in it ever wakes.</summary>
    public SceneObject Master
    {
        get
        {
            if (_master is not null) return _master;
            _master = Plan?.Build()[0] ?? new SceneObject(Name, false, null);
            ByMaster[_master] = this;
            return _master;
        }
    }

    internal string File => _file.Path;

    /// <summary>Null when the file can't be read. Another thread may be at it, as part of a load.</summary>
    internal TreePlan? Plan => _plan.Value;

    /// <summary>The template that a master, or any object in its tree, belongs to.</summary>
    public static Template? Of(SceneObject master)
    {
        var root = master;
        while (root.Parent is { } parent) root = parent;
        return ByMaster.GetValueOrDefault(root);
    }

    /// <summary>A copy, awake when this returns; below a parent it keeps the template's place inside it.</summary>
    public SceneObject Create(Transform? parent = null)
    {
        var copy = Plan?.Build()[0] ?? new SceneObject(Name, false, null);
        copy.Name += "(Clone)";
        copy.EnterScene(parent);
        return copy;
    }

    /// <summary>
    /// The same for a large tree: only its root is awake when this returns. What lies below wakes over the next frames, so that
    /// the picture never stands; in the same steps each time when the frames come by hand.
    /// </summary>
    public SceneObject Create(Transform? parent, out Task awake)
    {
        var copy = Plan?.Build()[0] ?? new SceneObject(Name, false, null);
        copy.Name += "(Clone)";
        var parts = copy.ChildList.FindAll(static part => part.Active);
        foreach (var part in parts) part.Active = false;
        copy.EnterScene(parent);
        awake = WakeUp(parts);
        return copy;
    }

    public override string ToString() => $"{Path} ({nameof(Template)})";

    /// <summary>Where an object or component of the master is written.</summary>
    internal FilePlace PlaceOf(EngineObject part)
    {
        if (part is not SceneComponent component) return PlanOf((SceneObject)part)?.Place ?? new FilePlace(_file.Path, 0);
        var plan = PlanOf(component.Object);
        var same = component.Object.Components.Where(other => other.GetType() == component.GetType()).ToList();
        return plan?.Components.Where(other => other.Type == component.GetType()).ElementAtOrDefault(same.IndexOf(component))?.Place
            ?? plan?.Place ?? new FilePlace(_file.Path, 0);
    }

    internal void Close()
    {
        if (_master is null) return;
        ByMaster.Remove(_master);
        EngineObject.DestroyNow(_master);
        _master = null;
    }

    private static async Task WakeUp(List<SceneObject> parts)
    {
        var frame = 0L;
        for (var i = 0; i < parts.Count; i++)
        {
            var full = EngineHost.Current is { Live: true }
                ? Stopwatch.GetElapsedTime(frame).TotalMilliseconds > MillisecondsEachFrame
                : i % PartsEachFrame == 0;
            if (full)
            {
                await Frames.Next();
                frame = Stopwatch.GetTimestamp();
            }
            parts[i].Active = true;
        }
    }

    private ObjectPlan? PlanOf(SceneObject o) => o.Parent is { } parent
        ? PlanOf(parent)?.Children.ElementAtOrDefault(o.Transform.SiblingIndex)
        : Plan?.Roots[0];
}
