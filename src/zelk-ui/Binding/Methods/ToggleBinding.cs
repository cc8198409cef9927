/*
 * Calls the handler with the current state of a ToggleButton or, if there is none, of a Toggle.
 * Changes of an AnimatedToggle are dropped while its IgnoreClicks is set, and a target with
 * neither component throws.
 */
using System.Reflection;

namespace ZelkUI.Binding.Method;

public sealed class ToggleBinding(string? name, MethodInfo method) : MethodBinding(name, method)
{
    public override void Bind(SceneComponent controller, SceneObject prefab)
    {
        var target = FindBindingTarget(prefab);
        if (target.Get<ToggleButton>() is { } button)
            button.OnClick.Add(() => Call(controller, button.IsOn));
        else if (target.Get<Toggle>() is { } toggle)
            toggle.OnChanged.Add(_ =>
            {
                if (toggle is not AnimatedToggle { IgnoreClicks: true }) Call(controller, toggle.On);
            });
        else
            throw new ArgumentException($"toggle not found prefab={prefab.Name}name = {Name}");
    }
}
