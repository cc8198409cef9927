/*
 * Calls the handler at clicks, using the target's own Button if it has one and otherwise a
 * UIClickComponent, which is added if missing.
 */
using System.Reflection;

namespace ZelkUI.Binding.Method;

public sealed class ClickBinding(string? name, MethodInfo method) : MethodBinding(name, method)
{
    public override void Bind(SceneComponent controller, SceneObject prefab)
    {
        var target = FindBindingTarget(prefab);
        var onClick = target.Get<Button>()?.OnClick ?? target.GetOrCreateComponent<UIClickComponent>().OnClick;
        onClick.Add(() => Call(controller));
    }
}
