namespace ZelkUI.Binding.Attributes.Method;

/// <summary>Makes a method the handler of an input of the child of this name, or of the view's root if there is no name.</summary>
public abstract class UIMethodAttribute(string? name) : Attribute
{
    public string? Name { get; } = name;
}

/// <summary>Called at each click on the child.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class UIOnClickAttribute(string? name) : UIMethodAttribute(name);

/// <summary>Called at a double tap on the child.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class UIOnDoubleTapAttribute(string? name) : UIMethodAttribute(name);

/// <summary>Called after a long press on the child.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class UIOnLongClickAttribute(string? name) : UIMethodAttribute(name);

/// <summary>Called with every touch of the screen: when it begins, or when it ends.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class UIOnAnyTouchAttribute(string? name, bool fireOnUp) : UIMethodAttribute(name)
{
    public bool FireOnUp { get; } = fireOnUp;
}

/// <summary>Called with each step of a drag that began on the child.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class UIOnDragAttribute(string? name) : UIMethodAttribute(name);

/// <summary>Called with the end of a drag that began on the child.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class UIOnDragCompleteAttribute(string? name) : UIMethodAttribute(name);

/// <summary>Called with a swipe that began on the child.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class UIOnSwipeAttribute(string? name) : UIMethodAttribute(name);

/// <summary>Called when the text of the input field changes.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class UIOnChangeAttribute(string? name) : UIMethodAttribute(name);

/// <summary>Called with the index of the option that was chosen.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class UIOnDropdownAttribute(string? name) : UIMethodAttribute(name);

/// <summary>Called with the new state of the switch.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class UIOnToggleAttribute(string? name) : UIMethodAttribute(name);

/// <summary>Called with the <c>TabElement</c> that was selected in the tab group.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class UIOnTabAttribute(string? name) : UIMethodAttribute(name);

/// <summary>Called with the joystick's direction at each step while it is held.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class UIOnJoystickAttribute(string? name) : UIMethodAttribute(name);
