/*
 * Passes each swipe to the handler as its one argument, through a UISwipeComponent that is added
 * to the target if missing.
 */
using System.Reflection;

namespace ZelkUI.Binding.Method;

public sealed class SwipeBinding(string? name, MethodInfo method) : MethodBinding(name, method)
{
    public override void Bind(SceneComponent controller, SceneObject prefab) =>
        FindBindingTarget(prefab).GetOrCreateComponent<UISwipeComponent>().OnSwipe.Add(swipe => Call(controller, swipe));
}
