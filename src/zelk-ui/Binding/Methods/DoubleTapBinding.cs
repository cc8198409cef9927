/*
 * Calls the handler without arguments at a double tap, through a UIDoubleTapComponent that is
 * added to the target if missing.
 */
using System.Reflection;

namespace ZelkUI.Binding.Method;

public sealed class DoubleTapBinding(string? name, MethodInfo method) : MethodBinding(name, method)
{
    public override void Bind(SceneComponent controller, SceneObject prefab) =>
        FindBindingTarget(prefab).GetOrCreateComponent<UIDoubleTapComponent>().OnDoubleTap.Add(() => Call(controller));
}
