/*
 * Calls the handler without arguments at each change of an input field, so the handler must read
 * the new text itself; a target without an InputField throws.
 */
using System.Reflection;

namespace ZelkUI.Binding.Method;

public sealed class ChangeBinding(string? name, MethodInfo method) : MethodBinding(name, method)
{
    public override void Bind(SceneComponent controller, SceneObject prefab)
    {
        var input = FindBindingTarget(prefab).Get<InputField>() ?? throw new ArgumentException($"Input not found prefab = {prefab.Name}");
        input.OnChanged.Add(_ => Call(controller));
    }
}
