/*
 * Fills a controller's member with the component of the member's type, taken from the named child
 * or, without a name, from the view's root. A type that is no SceneComponent, a missing child and
 * a missing component each throw. BindController is only carried here: PrefabBinding reads it and
 * attaches the child's controller before it calls Bind.
 */
using System.Reflection;

namespace ZelkUI.Binding.Field;

public sealed class ComponentBinding(string? name, MemberInfo member, bool bindController) : FieldBinding(name, member)
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<ComponentBinding>();

    public Type ComponentType => FieldType;

    /// <summary>Whether the child first gets a controller of its own.</summary>
    public bool BindController { get; } = bindController;

    public override void Bind(SceneComponent controller, SceneObject prefab)
    {
        var (type, owner) = (ComponentType.Name, controller.GetType().Name);
        if (!ComponentType.IsAssignableTo(typeof(SceneComponent)))
            throw new ArgumentException($"Bad component type '{type}' for object='{Name}' in prefab='{prefab.Name}' at controller='{owner}'");
        var target = Name == null ? prefab : FindChild(prefab) ?? throw new ArgumentException(
            $"Not found child object with name='{Name}' and type='{type}'  in prefab='{prefab.Name}' at controller='{owner}'");
        SetField(controller, target.Get(ComponentType) ?? throw new ArgumentException(
            $"Not found component for child name='{Name}' and type='{type}'  in prefab='{prefab.Name}' at controller='{owner}' Bind={BindController}"));
    }

    private SceneObject? FindChild(SceneObject prefab)
    {
        // The anchors make the pattern fit the whole name, so "Ok" does not find "OkButton".
        // Several matches only cause a warning, and the first is used; no match gives null, which
        // Bind turns into an exception.
        var children = prefab.GetChildrenByPattern($"^{Name}$", true);
        if (children.Count > 1) _logger.Warn($"Prefab has different children with name='{Name}' Prefab='{prefab.Name}'");
        return children.FirstOrDefault();
    }
}
