using System.Diagnostics;

namespace Engine;

/// <summary>An object tree from a file, of which any number of copies can be made.</summary>
public sealed class Template
{
    internal const string Ending = ".template.xml";

    private const int PartsEachFrame = 3;
    private const double MillisecondsEachFrame = 30;

    private static readonly Dictionary<SceneObject, Template> _byMaster = [];

    private readonly AssetFile _file;
    private readonly Lazy<TreePlan?> _plan;
    private SceneObject? _master;

    internal Template(AssetFile file) => (_file, _plan) = (file, new(() => TreeReader.ReadTemplate(file)));

    /// <summary>The name of its root object.</summary>
    public string Name => Plan?.Roots[0].Name ?? _file.Name;

    /// <summary>The path in the content folder, without the file's ending.</summary>
    public string Path => _file.AssetPath;

    /// <summary>The template's own objects, for looking up their values. They are in no scene, and their components never wake.</summary>
    public SceneObject Master
    {
        get
        {
            if (_master is not null) return _master;
            _master = Plan?.Build()[0] ?? new SceneObject(Name, false, null);
            _byMaster[_master] = this;
            return _master;
        }
    }

    internal string File => _file.Path;

    /// <summary>Null when the file can't be read. If another thread is just reading it, this waits.</summary>
    internal TreePlan? Plan => _plan.Value;

    /// <summary>The template that a <see cref="Master"/>, or any object below one, belongs to.</summary>
    public static Template? Of(SceneObject master)
    {
        var root = master;
        while (root.Parent is { } parent) root = parent;
        return _byMaster.GetValueOrDefault(root);
    }

    /// <summary>Makes a copy, whose components are awake when this returns. Below a parent, it has the template's place relative to that parent.</summary>
    public SceneObject Create(Transform? parent = null)
    {
        var copy = Plan?.Build()[0] ?? new SceneObject(Name, false, null);
        copy.Name += "(Clone)";
        copy.EnterScene(parent);
        return copy;
    }

    /// <summary>
    /// Makes a copy of a large tree. Only its root is awake when this returns; the objects below wake over the next frames, so
    /// that the picture never freezes. In tests they always wake in the same steps.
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

    /// <summary>The line of the content file that describes an object or component of the <see cref="Master"/>.</summary>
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
        _byMaster.Remove(_master);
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
