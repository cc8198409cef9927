namespace ZelkCommons.Input.Gesture.Service;

/// <summary>Adds a second finger to the mouse, for gestures that need two. While Alt is held, it rests where the pointer was when Alt was pressed.</summary>
public sealed class VirtualTouchHandler : SceneComponent
{
    private TouchPhase _touchPhase;
    private Vector2 _touchPosition;

    protected override void OnCreated()
    {
        GestureHost.ExtraCount = () => _touchPhase == TouchPhase.Unknown ? 0 : 1;
        GestureHost.ExtraTouch = _ => new Touch { Id = -1, Position = _touchPosition, Previous = _touchPosition, Phase = _touchPhase };
    }

    protected override void OnUpdate()
    {
        if (Keys.WentDown(Key.LeftAlt) || Keys.WentDown(Key.RightAlt)) (_touchPhase, _touchPosition) = (TouchPhase.Began, Pointer.Position);
        else if (_touchPhase is TouchPhase.Unknown or TouchPhase.Ended) _touchPhase = TouchPhase.Unknown;
        else _touchPhase = Keys.IsDown(Key.LeftAlt) || Keys.IsDown(Key.RightAlt) ? TouchPhase.Moved : TouchPhase.Ended;
    }

    protected override void OnDestroyed() => (GestureHost.ExtraCount, GestureHost.ExtraTouch) = (null, null);
}
