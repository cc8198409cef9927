namespace ZelkCommons.Input.Gesture.Component;

/// <summary>Scrolls a list when the player drags a button in it. The button is then not clicked.</summary>
public sealed class GestureInputModule : PointerModule
{
    private ScrollView? _draggedScrollRect;
    private PointerEvent? _lastDragPointer;

    public override void Process()
    {
        base.Process();
        if (IsDraggedScrollRectReleased()) FinishDragScrollRect();
    }

    protected override void ProcessDrag(PointerEvent e)
    {
        _lastDragPointer = e;
        if (!IsDragHappened(e)) return;
        if (!e.Dragging)
        {
            if (!ShouldStartDrag(e)) return;
            e.Dragging = true;
            _draggedScrollRect = StartDrag(e);
        }
        if (_draggedScrollRect.OrNull() is { } scroll)
        {
            e.MayClick = false;
            UiInput.Send<IDrag>(scroll.Object, handler => handler.OnDrag(e));
        }
        else
        {
            base.ProcessDrag(e);
        }
    }

    private static bool IsDragHappened(PointerEvent e) => e.Delta != Vector2.Zero && !Pointer.Captured && e.DragTarget != null;

    private static bool ShouldStartDrag(PointerEvent e) =>
        !e.UseThreshold || Vector2.DistanceSquared(e.Position, e.PressPosition) >= UiInput.DragThreshold * UiInput.DragThreshold;

    private static ScrollView? StartDrag(PointerEvent e)
    {
        var scroll = FindDraggableScrollRect(e);
        UiInput.Selected = null;
        UiInput.Send<IBeginDrag>(scroll?.Object ?? e.DragTarget, handler => handler.OnBeginDrag(e));
        return scroll;
    }

    private static ScrollView? FindDraggableScrollRect(PointerEvent e)
    {
        if (e.DragTarget!.InParents<ScrollView>() is { } around) return around;
        // A list behind a dialog must not scroll.
        var dialog = DialogOf(e.DragTarget!);
        foreach (var hit in UiInput.HitsAt(e.Position))
        {
            if (hit.Object.InParents<ScrollView>() is { } under && DialogOf(under.Object) == dialog) return under;
        }
        return null;
    }

    private static UIDialog? DialogOf(SceneObject obj) => obj.InParents<UIDialog>();

    private bool IsDraggedScrollRectReleased() => _draggedScrollRect is not null && ReleasedNow;

    private void FinishDragScrollRect()
    {
        var (scroll, e) = (_draggedScrollRect.OrNull(), _lastDragPointer!);
        _draggedScrollRect = null;
        e.Button = PointerButton.Left;
        UiInput.Send<IEndDrag>(scroll?.Object, handler => handler.OnEndDrag(e));
        UiInput.Selected = null;
    }
}
