/*
 * Calls the handler with the TabElement of the tab that was selected; the target must already have
 * a TabGroup, or binding throws.
 */
using System.Reflection;

namespace ZelkUI.Binding.Method;

public sealed class TabSelectedBinding(string? name, MethodInfo method) : MethodBinding(name, method)
{
    public override void Bind(SceneComponent controller, SceneObject prefab)
    {
        var tabs = FindBindingTarget(prefab).Get<TabGroup>()
            ?? throw new ArgumentException($"tab group not found prefab={prefab.Name} Id={Name}");
        tabs.AddTabSelectListener(tab => Call(controller, tab.Get<TabElement>()));
    }
}
