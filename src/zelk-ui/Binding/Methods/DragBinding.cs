/*
 * Passes each drag step to the handler as its one argument, through the target's UIDragComponent,
 * which is added if missing.
 */
using System.Reflection;

namespace ZelkUI.Binding.Method;

public sealed class DragBinding(string? name, MethodInfo method) : MethodBinding(name, method)
{
    public override void Bind(SceneComponent controller, SceneObject prefab) =>
        FindBindingTarget(prefab).GetOrCreateComponent<UIDragComponent>().OnDragged.Add(drag => Call(controller, drag));
}
