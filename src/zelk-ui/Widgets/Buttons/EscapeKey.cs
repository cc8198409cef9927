namespace ZelkUI.Element.Buttons;

/// <summary>Clicks this object when Escape is pressed, unless something covers it.</summary>
public sealed class EscapeKey : SceneComponent
{
    private bool _typing, _struck;

    protected override void OnUpdate()
    {
        // An Escape that ends the typing in a text field must not also close the dialog.
        _struck = Keys.WentDown(Key.Escape) && !_typing && UiInput.InFront(Object);
        _typing = Keys.Typing;
    }

    // Click late in the frame: when this closes a dialog, the same press must not also close what was behind it.
    protected override void OnLateUpdate()
    {
        if (_struck) UiInput.Send<IPointerClick>(Object, handler => handler.OnPointerClick(null));
        _struck = false;
    }
}
