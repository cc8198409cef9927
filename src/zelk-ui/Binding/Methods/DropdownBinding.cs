/*
 * Passes the index from the dropdown event to the handler, through a UIDropdownComponent that is
 * added to the target if missing.
 */
using System.Reflection;

namespace ZelkUI.Binding.Method;

public sealed class DropdownBinding(string? name, MethodInfo method) : MethodBinding(name, method)
{
    public override void Bind(SceneComponent controller, SceneObject prefab) =>
        FindBindingTarget(prefab).GetOrCreateComponent<UIDropdownComponent>().OnDropdownEvent.Add(index => Call(controller, index));
}
