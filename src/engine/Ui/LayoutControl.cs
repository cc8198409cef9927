namespace Engine;

/// <summary>Base of components that set the size of their own rectangle or place their children.</summary>
public abstract class LayoutControl : SceneComponent
{
    private Vector2 _arranged = new(float.NaN);

    internal RectTransform Rectangle => (RectTransform)Transform;

    /// <summary>True when the size that this layout depends on has changed since it was last applied.</summary>
    internal bool Outgrown => Watched != _arranged;

    private protected virtual Vector2 Watched => Rectangle.Size;

    internal void Apply(int axis)
    {
        Arrange(axis);
        _arranged = Watched;
    }

    /// <summary>Sets only the widths (axis 0) or only the heights (axis 1).</summary>
    private protected abstract void Arrange(int axis);

    private protected void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        if (Object is not null) LayoutQueue.SizeChanged(Transform as RectTransform);
    }

    internal override void OnJoined()
    {
        if (Transform is not RectTransform) throw new InvalidOperationException($"{GetType().Name} on {Name} needs an object with a rectangle.");
    }

    internal override void OnRunning(bool running)
    {
        Rectangle.ControlCount += running ? 1 : -1;
        if (running) LayoutQueue.Controls.Add(this);
        else LayoutQueue.Controls.Remove(this);
        LayoutQueue.SizeChanged(Rectangle);
    }
}
