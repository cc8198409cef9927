namespace ZelkUI.Binding.Component;

/// <summary>Reports long presses on its object, even if something covers it.</summary>
public sealed class UILongPressComponent : GestureComponent
{
    public UiEvent OnPress { get; } = new();

    protected override void OnCreated()
    {
        base.OnCreated();
        _gestureService.AddLongTapHandler(OnLongTap, false);
    }

    protected override void OnDestroyed() => _gestureService.RemoveLongTapHandler(OnLongTap);

    private void OnLongTap(Tap tap)
    {
        if (tap.IsUITapped(Object)) OnPress.Raise();
    }
}
