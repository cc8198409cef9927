/*
 * Subscribes to the gesture service for its whole life and raises OnSwipe for those swipes that
 * pass both tests against its own object.
 */
namespace ZelkUI.Binding.Component;

/// <summary>Reports swipes that begin on its object.</summary>
public sealed class UISwipeComponent : GestureComponent
{
    public UiEvent<Swipe> OnSwipe { get; } = new();

    protected override void OnCreated()
    {
        // Injects the gesture service, which the next line needs.
        base.OnCreated();
        _gestureService.AddSwipeHandler(OnSwiped, false);
    }

    protected override void OnDestroyed() => _gestureService.RemoveSwipeHandler(OnSwiped);

    private void OnSwiped(Swipe swipe)
    {
        if (swipe.IsUISwiped(Object) && swipe.IsFirstSwiped(Object)) OnSwipe.Raise(swipe);
    }
}
