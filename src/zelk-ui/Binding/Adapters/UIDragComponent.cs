namespace ZelkUI.Binding.Component;

/// <summary>
/// Reports drags that begin on its object. Both the pointer and the gesture service can report the same drag: the one that
/// does so first is followed to the end of the drag.
/// </summary>
public sealed class UIDragComponent : GestureComponent, IDrag, IScroll, IEndDrag
{
    private bool _draggedByPointer;
    private bool _draggedByFingers;
    private bool _firstDragged;

    public UiEvent<Drag> OnDragged { get; } = new();
    public UiEvent<Drag> OnDragComplete { get; } = new();

    public void OnDrag(PointerEvent e)
    {
        if (_draggedByFingers) return;
        Report(OnDragged, e);
        _draggedByPointer = true;
    }

    /// <summary>Doesn't mark the drag as the pointer's, because the wheel reports no end that would clear the mark.</summary>
    public void OnScroll(PointerEvent e)
    {
        if (!_draggedByFingers) Report(OnDragged, e);
    }

    public void OnEndDrag(PointerEvent e)
    {
        if (_draggedByFingers) return;
        Report(OnDragComplete, e);
        _draggedByPointer = false;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        _gestureService.AddDragHandler(OnDragCallback, OnDragCompleteCallback);
    }

    protected override void OnDestroyed() => _gestureService.RemoveDragHandler(OnDragCallback);

    private static Drag DragOf(PointerEvent e, Vector2 start) => new(start, e.Position, e.Delta);

    /// <summary>A drag that began on the object continues when the pointer leaves it.</summary>
    private void Report(UiEvent<Drag> report, PointerEvent e)
    {
        if (_draggedByPointer || IsOnTop(e)) report.Raise(DragOf(e, e.PressPosition));
    }

    private bool IsOnTop(PointerEvent e)
    {
        var here = DragOf(e, e.Position);
        return here.IsDragged(Object) && here.IsFirstDragged(Object);
    }

    private void OnDragCallback(Drag drag)
    {
        if (_draggedByPointer) return;
        if (!_draggedByFingers) _firstDragged = drag.IsFirstDragged(Object);
        _draggedByFingers = true;
        if (_firstDragged && drag.IsDragged(Object)) OnDragged.Raise(drag);
    }

    private void OnDragCompleteCallback(Drag drag)
    {
        if (_draggedByPointer) return;
        _draggedByFingers = false;
        if (_firstDragged && drag.IsDragged(Object)) OnDragComplete.Raise(drag);
    }
}
