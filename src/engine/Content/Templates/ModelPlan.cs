namespace Engine;

/// <summary>Adds the nodes of a model file to a template, with their meshes, materials, skins and lamps.</summary>
internal sealed class ModelPlan(FilePlace place, Func<string, Material?> materialOf)
{
    private readonly Dictionary<ModelNode, ObjectPlan> _objects = [];

    /// <summary>Adds the node's mesh and lamp to the object, and the nodes below it as children. The object keeps its own name and pose.</summary>
    public void Fill(ObjectPlan plan, ModelNode node)
    {
        FillTree(plan, node);
        foreach (var (source, o) in _objects)
        {
            // A node that was taken out of its file without the skeleton can't be bent.
            if (source.Skin is not { } skin || !skin.Joints.All(_objects.ContainsKey)) continue;
            if (o.Get(typeof(SkinnedRenderer)) is not { } renderer) continue;
            var joints = skin.Joints.Select(joint => Link(_objects[joint].Components[0]));
            Set(renderer, nameof(SkinnedRenderer.Joints), new ListValue(typeof(Transform), false, [.. joints]));
            Set(renderer, nameof(SkinnedRenderer.InverseBind), new FixedValue(skin.InverseBind));
        }
    }

    private static ValuePlan Link(ComponentPlan component) => new ReferenceValue { Component = component };

    private static void Set(ComponentPlan component, string member, ValuePlan value) => component.Set(MemberTable.Of(component.Type).Find(member)!, value);

    private static void Set(ComponentPlan component, string member, object? value) => Set(component, member, new FixedValue(value));

    private void FillTree(ObjectPlan plan, ModelNode node)
    {
        _objects[node] = plan;
        if (node.Mesh is { } mesh)
        {
            var renderer = Add(plan, node.Skin == null ? typeof(MeshRenderer) : typeof(SkinnedRenderer));
            Set(renderer, nameof(Renderer.Mesh), mesh);
            Set(renderer, nameof(Renderer.Materials), node.Materials.Select(name => materialOf(name) ?? new Material(name)).ToArray());
        }
        if (node.Lamp is { } lamp)
        {
            var light = Add(plan, typeof(Light));
            Set(light, nameof(Light.Kind), lamp.Kind);
            Set(light, nameof(Light.Color), lamp.Color);
            Set(light, nameof(Light.Intensity), lamp.Intensity);
            Set(light, nameof(Light.Range), lamp.Range);
            Set(light, nameof(Light.Angle), lamp.Angle);
        }
        foreach (var child in node.Children) plan.Add(PlanOf(child));
        FindShades(node);
    }

    private ObjectPlan PlanOf(ModelNode node)
    {
        var plan = new ObjectPlan(place) { Name = node.Name };
        var transform = Add(plan, typeof(Transform));
        Set(transform, nameof(Transform.LocalPosition), node.Position);
        Set(transform, nameof(Transform.LocalRotation), node.Rotation);
        Set(transform, nameof(Transform.LocalScale), node.Scale);
        FillTree(plan, node);
        return plan;
    }

    /// <summary>A glowing part beside a lamp is its lampshade, which dims together with the lamp.</summary>
    private void FindShades(ModelNode parent)
    {
        var shades = parent.Children.Where(IsShade).ToList();
        if (shades.Count == 0) return;
        foreach (var child in parent.Children.Where(child => child.Lamp != null))
        {
            var shade = shades.MinBy(shade => Vector3.Distance(shade.Position, child.Position))!;
            Set(_objects[child].Get(typeof(Light))!, nameof(Light.Shade), Link(_objects[shade].Get(typeof(Renderer))!));
        }
    }

    private bool IsShade(ModelNode node) =>
        node.Mesh != null && node.Materials is [{ } first, ..] && materialOf(first)?.Kind == MaterialKind.Glow;

    private ComponentPlan Add(ObjectPlan plan, Type type)
    {
        var component = new ComponentPlan(type, place);
        plan.Components.Add(component);
        return component;
    }
}
