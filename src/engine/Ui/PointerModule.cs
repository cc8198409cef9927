/*
 * Compares the mouse with the interface under it and sends the resulting events. Process takes the
 * first object that UiInput.HitsAt reports, sends exit and enter, runs each button through press,
 * drag and release, and ends with the wheel and KeyNavigation. Each button keeps its own
 * PointerEvent between frames, whose Down flag tells whether a press is in progress. While the
 * pointer is captured, LetGo ends presses, drags and hovering instead.
 */
namespace Engine;

/// <summary>Turns mouse and keyboard into events of the interface. A scene needs one of these.</summary>
public class PointerModule : SceneComponent
{
    /// <summary>
    /// The order must match PointerButton, because Process casts the index to it.
    /// </summary>
    private static readonly Key[] _buttonKeys = [Key.MouseLeft, Key.MouseRight, Key.MouseMiddle];

    private readonly PointerEvent[] _pointers = [new(), new(), new()];
    private readonly List<UiHit> _hits = [];
    /// <summary>
    /// Enter and exit handlers may sit on different objects, so each kind is tracked by itself.
    /// </summary>
    private SceneObject? _entered, _left;
    private Vector2 _position;

    /// <summary>A button of the mouse was released in this frame.</summary>
    protected bool ReleasedNow { get; private set; }

    /// <summary>Called once per frame.</summary>
    public virtual void Process()
    {
        // Worked out before the check for capture, so it also holds while the pointer is captured.
        ReleasedNow = false;
        foreach (var key in _buttonKeys) ReleasedNow |= Keys.WentUp(key);
        if (Pointer.Captured)
        {
            LetGo();
            return;
        }
        var moved = Pointer.Position - _position;
        _position = Pointer.Position;
        UiInput.HitsAt(_position, _hits);
        var over = _hits.Count > 0 ? _hits[0].Object : null;
        // Enter sends this event before the loop below updates it, so its position must be set
        // here.
        _pointers[0].Position = _position;
        Enter(over);
        for (var i = 0; i < _pointers.Length; i++)
        {
            // Set the button again, because handlers may have changed it.
            _pointers[i].Button = (PointerButton)i;
            Process(_pointers[i], _buttonKeys[i], over, moved);
        }
        // Must follow the loop, which resets Scroll to zero.
        if (Pointer.Wheel != 0) Scroll(over);
        KeyNavigation.Process();
    }

    /// <summary>Called for each pressed button. Starts a drag once the pointer has moved far enough, and reports its movements.</summary>
    protected virtual void ProcessDrag(PointerEvent e)
    {
        // Capture is checked again because a press handler may have captured the pointer in this
        // frame.
        if (e.Delta == Vector2.Zero || e.DragTarget == null || Pointer.Captured) return;
        if (!e.Dragging)
        {
            var way = UiInput.DragThreshold;
            // Compares squares: with a threshold of 10, a way of (6, 8) gives 100, which is enough
            // to start.
            if (e.UseThreshold && Vector2.DistanceSquared(e.Position, e.PressPosition) < way * way) return;
            e.Dragging = true;
            UiInput.Send<IBeginDrag>(e.DragTarget, handler => handler.OnBeginDrag(e));
        }
        // When another object takes the drag, the pressed one gets its pointer up now and can no
        // longer be clicked.
        if (e.Pressed != e.DragTarget) CancelPress(e);
        UiInput.Send<IDrag>(e.DragTarget, handler => handler.OnDrag(e));
    }

    internal override void OnRunning(bool running)
    {
        if (running) UiSystem.Modules.Add(this);
        else UiSystem.Modules.Remove(this);
    }

    private static void CancelPress(PointerEvent e)
    {
        if (e.Pressed != null) UiInput.Send<IPointerUp>(e.Pressed, handler => handler.OnPointerUp(e));
        (e.Pressed, e.ClickTarget, e.MayClick) = (null, null, false);
    }

    private static void Press(PointerEvent e, SceneObject? over)
    {
        (e.Down, e.MayClick, e.Dragging, e.UseThreshold, e.PressPosition) = (true, true, false, true, e.Position);
        KeyNavigation.InUse = false;
        Guard.Call(() => UiInput.Selected = UiInput.HandlerOf<Selectable>(over), over);
        e.ClickTarget = UiInput.HandlerOf<IPointerClick>(over);
        // An object that handles only clicks still counts as pressed.
        e.Pressed = UiInput.HandlerOf<IPointerDown>(over) ?? e.ClickTarget;
        e.DragTarget = UiInput.HandlerOf<IDrag>(over);
        UiInput.Send<IPointerDown>(e.Pressed, handler => handler.OnPointerDown(e));
        // Sent after UseThreshold was reset to true, so a handler can turn the threshold off for
        // this press alone.
        UiInput.Send<IInitializePotentialDrag>(e.DragTarget, handler => handler.OnInitializePotentialDrag(e));
    }

    private static void Release(PointerEvent e, SceneObject? over)
    {
        UiInput.Send<IPointerUp>(e.Pressed, handler => handler.OnPointerUp(e));
        // Compares handlers, not hit objects, so a press and a release over different children of
        // one button still make a click.
        if (e.MayClick && !e.Dragging && e.ClickTarget != null && UiInput.HandlerOf<IPointerClick>(over) == e.ClickTarget)
            UiInput.Send<IPointerClick>(e.ClickTarget, handler => handler.OnPointerClick(e));
        End(e);
    }

    private static void End(PointerEvent e)
    {
        // Sent before the fields are cleared, so the handler still sees the state of the drag.
        if (e.Dragging) UiInput.Send<IEndDrag>(e.DragTarget, handler => handler.OnEndDrag(e));
        (e.Down, e.Dragging, e.MayClick) = (false, false, false);
        (e.Pressed, e.ClickTarget, e.DragTarget) = (null, null, null);
    }

    private void Process(PointerEvent e, Key key, SceneObject? over, Vector2 moved)
    {
        (e.Position, e.Delta, e.Scroll) = (_position, moved, Vector2.Zero);
        if (Keys.WentDown(key)) Press(e, over);
        // A button still held after LetGo is ignored until it goes down again.
        if (!e.Down) return;
        ProcessDrag(e);
        // A press and release within one frame pass through both steps here and can still click.
        if (!Keys.IsDown(key)) Release(e, over);
    }

    private void Scroll(SceneObject? over)
    {
        var e = _pointers[0];
        e.Scroll = new Vector2(0, Pointer.Wheel);
        UiInput.Send<IScroll>(UiInput.HandlerOf<IScroll>(over), handler => handler.OnScroll(e));
    }

    private void Enter(SceneObject? over)
    {
        var left = UiInput.HandlerOf<IPointerExit>(over);
        // Moving between children of the same handler changes nothing, so no event is sent.
        if (left != _left)
        {
            UiInput.Send<IPointerExit>(_left, handler => handler.OnPointerExit(_pointers[0]));
            _left = left;
        }
        var entered = UiInput.HandlerOf<IPointerEnter>(over);
        if (entered == _entered) return;
        _entered = entered;
        UiInput.Send<IPointerEnter>(entered, handler => handler.OnPointerEnter(_pointers[0]));
    }

    /// <summary>Releases everything in the interface, because the captured pointer looks around in the scene.</summary>
    private void LetGo()
    {
        foreach (var e in _pointers)
        {
            if (!e.Down) continue;
            CancelPress(e);
            End(e);
        }
        // Without an object under the pointer, the hovered one gets its exit; later captured
        // frames find nothing left to release.
        Enter(null);
    }
}
