/*
 * Connects inputs of a view to methods of its controller, with one class for each kind of input.
 * Bind finds the target by name, takes or adds the component that reports the input, and adds a
 * listener that runs the method through Call. The arguments given to Call fix the parameters the
 * handler must have. Since the method is invoked by reflection, a handler whose parameters don't
 * fit fails only when the input arrives, not while binding.
 */
using System.Reflection;

namespace ZelkUI.Binding.Method;

/// <summary>
/// The handler takes no parameters.
/// </summary>
public sealed class ClickBinding(string? name, MethodInfo method) : MethodBinding(name, method)
{
    public override void Bind(SceneComponent controller, SceneObject prefab)
    {
        var target = FindBindingTarget(prefab);
        // A Button's own event is preferred, and only a target without a Button gets a
        // UIClickComponent. An existing one is reused, so several handlers on a target share it.
        var onClick = target.Get<Button>()?.OnClick ?? target.GetOrCreateComponent<UIClickComponent>().OnClick;
        onClick.Add(() => Call(controller));
    }
}

/// <summary>
/// The handler takes no parameters, so it is not told where the taps were.
/// </summary>
public sealed class DoubleTapBinding(string? name, MethodInfo method) : MethodBinding(name, method)
{
    public override void Bind(SceneComponent controller, SceneObject prefab) =>
        FindBindingTarget(prefab).GetOrCreateComponent<UIDoubleTapComponent>().OnDoubleTap.Add(() => Call(controller));
}

/// <summary>
/// Serves UIOnLongClickAttribute; the handler takes no parameters.
/// </summary>
public sealed class LongTapBinding(string? name, MethodInfo method) : MethodBinding(name, method)
{
    public override void Bind(SceneComponent controller, SceneObject prefab) =>
        FindBindingTarget(prefab).GetOrCreateComponent<UILongPressComponent>().OnPress.Add(() => Call(controller));
}

/// <summary>
/// All handlers on one target share an adapter, so the last one that is bound decides whether touches are reported when they
/// begin or when they end.
/// </summary>
public sealed class AnyTouchBinding(string? name, bool fireOnUp, MethodInfo method) : MethodBinding(name, method)
{
    public override void Bind(SceneComponent controller, SceneObject prefab)
    {
        var adapter = FindBindingTarget(prefab).GetOrCreateComponent<UIAnyTouchComponent>();
        // This sets the shared adapter, not just this listener. If one handler is bound with false
        // and then another with true on the same target, both work with true.
        adapter.FireOnUp = fireOnUp;
        // The handler gets a new AnyTouch with only the position and the begin flag, not the touch
        // object of the adapter.
        adapter.OnTouch.Add(touch => Call(controller, new AnyTouch(touch.Position, touch.IsGestureBegin)));
    }
}

/// <summary>
/// Shares the UIDragComponent with DragCompleteBinding when both have the same target, whichever is
/// bound first. This one listens to the steps.
/// </summary>
public sealed class DragBinding(string? name, MethodInfo method) : MethodBinding(name, method)
{
    public override void Bind(SceneComponent controller, SceneObject prefab) =>
        FindBindingTarget(prefab).GetOrCreateComponent<UIDragComponent>().OnDragged.Add(drag => Call(controller, drag));
}

/// <summary>
/// Listens to OnDragComplete alone, so a handler that also needs the steps must be bound through
/// DragBinding as well.
/// </summary>
public sealed class DragCompleteBinding(string? name, MethodInfo method) : MethodBinding(name, method)
{
    public override void Bind(SceneComponent controller, SceneObject prefab) =>
        FindBindingTarget(prefab).GetOrCreateComponent<UIDragComponent>().OnDragComplete.Add(drag => Call(controller, drag));
}

/// <summary>
/// The handler gets the swipe as its one argument, just as the UISwipeComponent raised it.
/// </summary>
public sealed class SwipeBinding(string? name, MethodInfo method) : MethodBinding(name, method)
{
    public override void Bind(SceneComponent controller, SceneObject prefab) =>
        FindBindingTarget(prefab).GetOrCreateComponent<UISwipeComponent>().OnSwipe.Add(swipe => Call(controller, swipe));
}

public sealed class ChangeBinding(string? name, MethodInfo method) : MethodBinding(name, method)
{
    public override void Bind(SceneComponent controller, SceneObject prefab)
    {
        // The input field must already be on the target. Unlike the gesture adapters it is not
        // added, so a wrong name or target shows while binding.
        var input = FindBindingTarget(prefab).Get<InputField>() ?? throw new ArgumentException($"Input not found prefab = {prefab.Name}");
        // The event's argument is dropped, so the handler takes no parameters.
        input.OnChanged.Add(_ => Call(controller));
    }
}

/// <summary>
/// The index goes to the handler unchanged as its one argument.
/// </summary>
public sealed class DropdownBinding(string? name, MethodInfo method) : MethodBinding(name, method)
{
    public override void Bind(SceneComponent controller, SceneObject prefab) =>
        FindBindingTarget(prefab).GetOrCreateComponent<UIDropdownComponent>().OnDropdownEvent.Add(index => Call(controller, index));
}

/// <summary>
/// The handler gets the state as its one argument. It is read when the event fires, not when the
/// listener is added, so it is the current one.
/// </summary>
public sealed class ToggleBinding(string? name, MethodInfo method) : MethodBinding(name, method)
{
    public override void Bind(SceneComponent controller, SceneObject prefab)
    {
        var target = FindBindingTarget(prefab);
        // A ToggleButton wins over a Toggle if the target has both. Only one of them is listened
        // to, so one switch does not call the handler twice.
        if (target.Get<ToggleButton>() is { } button)
            button.OnClick.Add(() => Call(controller, button.IsOn));
        else if (target.Get<Toggle>() is { } toggle)
            toggle.OnChanged.Add(_ =>
            {
                // IgnoreClicks is checked at each change, so setting it later on an AnimatedToggle
                // silences the handler, and clearing it lets calls through again. Other toggles
                // have no such condition.
                if (toggle is not AnimatedToggle { IgnoreClicks: true }) Call(controller, toggle.On);
            });
        else
            throw new ArgumentException($"toggle not found prefab={prefab.Name}name = {Name}");
    }
}

/// <summary>
/// The handler gets the TabElement found on the selected tab, not the tab itself. The argument is
/// null if the tab has no such component.
/// </summary>
public sealed class TabSelectedBinding(string? name, MethodInfo method) : MethodBinding(name, method)
{
    public override void Bind(SceneComponent controller, SceneObject prefab)
    {
        var tabs = FindBindingTarget(prefab).Get<TabGroup>()
            ?? throw new ArgumentException($"tab group not found prefab={prefab.Name} Id={Name}");
        tabs.AddTabSelectListener(tab => Call(controller, tab.Get<TabElement>()));
    }
}

/// <summary>
/// The event's own argument is ignored, and the handler gets the joystick's Direction as it is at
/// that moment. The Joystick must already be on the target.
/// </summary>
public sealed class JoystickBinding(string? name, MethodInfo method) : MethodBinding(name, method)
{
    public override void Bind(SceneComponent controller, SceneObject prefab)
    {
        var joystick = FindBindingTarget(prefab).RequireComponent<Joystick>();
        joystick.OnJoystick.Add(_ => Call(controller, joystick.Direction));
    }
}
