/*
 * Calls the handler at each joystick event with the Direction read at that moment; the joystick
 * must already be on the target.
 */
using System.Reflection;

namespace ZelkUI.Binding.Method;

public sealed class JoystickBinding(string? name, MethodInfo method) : MethodBinding(name, method)
{
    public override void Bind(SceneComponent controller, SceneObject prefab)
    {
        var joystick = FindBindingTarget(prefab).RequireComponent<Joystick>();
        joystick.OnJoystick.Add(_ => Call(controller, joystick.Direction));
    }
}
