/*
 * Fills a member with the scene object of the given name, searched through the view's descendants,
 * and throws if there is none.
 */
using System.Reflection;

namespace ZelkUI.Binding.Field;

public sealed class ObjectBinding(string name, MemberInfo member) : FieldBinding(name, member)
{
    public override void Bind(SceneComponent controller, SceneObject prefab) =>
        SetField(controller, prefab.GetChildRecursive(Name!, true) ?? throw new ArgumentException(
            $"Child with name '{Name}' not found at object '{prefab}' for controller of type '{controller.GetType().Name}'"));
}
