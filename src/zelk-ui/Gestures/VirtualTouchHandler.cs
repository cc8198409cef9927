namespace ZelkCommons.Input.Gesture.Service;

/// <summary>A mouse has one finger only. While Alt is held, a second one rests where the pointer was when Alt went down.</summary>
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
