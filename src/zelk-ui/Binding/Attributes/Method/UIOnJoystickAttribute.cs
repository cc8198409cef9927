namespace ZelkUI.Binding.Attributes.Method;

/// <summary>Called with the joystick's direction at each step while it is held.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class UIOnJoystickAttribute(string? name) : UIMethodAttribute(name);
