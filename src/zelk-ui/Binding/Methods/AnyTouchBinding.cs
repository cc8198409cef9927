using System.Reflection;

namespace ZelkUI.Binding.Method;

/// <summary>Handlers on one target share its adapter, so the last binding decides whether beginnings or ends are reported.</summary>
public sealed class AnyTouchBinding(string? name, bool fireOnUp, MethodInfo method) : MethodBinding(name, method)
{
    public override void Bind(SceneComponent controller, SceneObject prefab)
    {
        var adapter = FindBindingTarget(prefab).GetOrCreateComponent<UIAnyTouchComponent>();
        adapter.FireOnUp = fireOnUp;
        adapter.OnTouch.Add(touch => Call(controller, new AnyTouch(touch.Position, touch.IsGestureBegin)));
    }
}
