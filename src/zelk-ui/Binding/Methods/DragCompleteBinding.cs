/*
 * Passes the end of a drag to the handler as its one argument, through the same UIDragComponent
 * that reports the steps.
 */
using System.Reflection;

namespace ZelkUI.Binding.Method;

public sealed class DragCompleteBinding(string? name, MethodInfo method) : MethodBinding(name, method)
{
    public override void Bind(SceneComponent controller, SceneObject prefab) =>
        FindBindingTarget(prefab).GetOrCreateComponent<UIDragComponent>().OnDragComplete.Add(drag => Call(controller, drag));
}
