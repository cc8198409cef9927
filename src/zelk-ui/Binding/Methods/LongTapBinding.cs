/*
 * Calls the handler without arguments after a long press, through a UILongPressComponent that is
 * added to the target if missing.
 */
using System.Reflection;

namespace ZelkUI.Binding.Method;

public sealed class LongTapBinding(string? name, MethodInfo method) : MethodBinding(name, method)
{
    public override void Bind(SceneComponent controller, SceneObject prefab) =>
        FindBindingTarget(prefab).GetOrCreateComponent<UILongPressComponent>().OnPress.Add(() => Call(controller));
}
