namespace ZelkUI.Element.Buttons;

/// <summary>The Escape key clicks this object while nothing lies before it.</summary>
public sealed class EscapeKey : SceneComponent
{
    private bool _typing, _struck;

    protected override void OnUpdate()
    {
        // The key that leaves a text field is not meant for the dialog.
        _struck = Keys.WentDown(Key.Escape) && !_typing && UiInput.InFront(Object);
        _typing = Keys.Typing;
    }

    // Late: a dialog that vanishes must not free the way for others to the same press.
    protected override void OnLateUpdate()
    {
        if (_struck) UiInput.Send<IPointerClick>(Object, handler => handler.OnPointerClick(null));
        _struck = false;
    }
}
