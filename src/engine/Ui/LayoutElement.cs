namespace Engine;

/// <summary>Tells the layout that places this object which size it wants.</summary>
public sealed class LayoutElement : SceneComponent
{
    private float _preferredWidth = -1, _preferredHeight = -1, _mostHeight = float.MaxValue, _grow;
    private bool _ignore;

    /// <summary>Below zero: the size that suits the contents.</summary>
    public float PreferredWidth
    {
        get => _preferredWidth;
        set => Change(ref _preferredWidth, value);
    }

    public float PreferredHeight
    {
        get => _preferredHeight;
        set => Change(ref _preferredHeight, value);
    }

    /// <summary>Higher contents are cut off, or scroll.</summary>
    public float MostHeight
    {
        get => _mostHeight;
        set => Change(ref _mostHeight, value);
    }

    /// <summary>The object's share of the free room in its row or column. An object with a share also shrinks when there is too little room.</summary>
    public float Grow
    {
        get => _grow;
        set => Change(ref _grow, value);
    }

    /// <summary>The layout leaves the object where it is.</summary>
    public bool Ignore
    {
        get => _ignore;
        set => Change(ref _ignore, value);
    }

    internal float Preferred(int axis) => axis == 0 ? _preferredWidth : _preferredHeight;

    internal override void OnRunning(bool running) => LayoutQueue.SizeChanged(Transform as RectTransform);

    private void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        if (Object is not null) LayoutQueue.SizeChanged(Transform as RectTransform);
    }
}
