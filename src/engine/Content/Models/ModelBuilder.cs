using System.Numerics;

namespace Engine;

/// <summary>Turns nodes of a model file into scene objects with renderers.</summary>
public static class ModelBuilder
{
    /// <summary>
    /// Puts mesh, lamp and children of a node on an object; the object keeps its own name and pose. Works on template
    /// masters too. <paramref name="material"/> answers for each material name of the file.
    /// </summary>
    public static void Build(ModelNode node, SceneObject target, Func<string, Material?> material)
    {
        var built = new Dictionary<ModelNode, Transform>();
        Fill(node, target, material, built);
        foreach (var (source, transform) in built)
        {
            if (source.Skin is not { } skin || transform.Object.Get<SkinnedRenderer>() is not { } renderer) continue;
            // A node taken out of a file without its skeleton stays as it was modelled.
            if (!skin.Joints.All(built.ContainsKey)) continue;
            renderer.Joints = [.. skin.Joints.Select(joint => built[joint])];
            renderer.InverseBind = skin.InverseBind;
        }
    }

    private static void Fill(ModelNode node, SceneObject target, Func<string, Material?> material, Dictionary<ModelNode, Transform> built)
    {
        built[node] = target.Transform;
        if (node.Mesh is { } mesh)
        {
            var renderer = (Renderer)target.Add(node.Skin == null ? typeof(MeshRenderer) : typeof(SkinnedRenderer));
            renderer.Mesh = mesh;
            renderer.Materials = [.. node.Materials.Select(name => material(name) ?? Missing(name, target))];
        }
        if (node.Lamp is { } lamp)
        {
            var light = target.Add<Light>();
            (light.Kind, light.Color, light.Intensity, light.Range, light.Angle) = (lamp.Kind, lamp.Color, lamp.Intensity, lamp.Range, lamp.Angle);
        }
        foreach (var child in node.Children)
        {
            var o = new SceneObject(child.Name, false, target);
            (o.Transform.LocalPosition, o.Transform.LocalRotation, o.Transform.LocalScale) = (child.Position, child.Rotation, child.Scale);
            Fill(child, o, material, built);
            Waking.Refresh(o);
        }
        FindShades(target);
    }

    /// <summary>A glowing part beside a lamp is its shade and dims with it.</summary>
    private static void FindShades(SceneObject parent)
    {
        var shades = parent.Children.Select(child => child.Get<Renderer>()).Where(r => r?.Material is { Kind: MaterialKind.Glow }).ToList();
        if (shades.Count == 0) return;
        foreach (var child in parent.Children)
        {
            if (child.Get<Light>() is not { Shade: null } light) continue;
            light.Shade = shades.MinBy(shade => Vector3.Distance(shade!.Transform.LocalPosition, child.Transform.LocalPosition));
        }
    }

    private static Material Missing(string name, SceneObject target)
    {
        Log.Warning($"{target.Name} has no material \"{name}\".");
        return new Material(name);
    }
}
