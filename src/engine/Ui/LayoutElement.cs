namespace Engine;

/// <summary>What an object wants from the layout that places it.</summary>
public sealed class LayoutElement : SceneComponent
{
    private float _preferredWidth = -1, _preferredHeight = -1, _mostHeight = float.MaxValue, _grow;
    private bool _ignore;

    /// <summary>Below zero: as its contents want.</summary>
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

    /// <summary>Contents that want more are cut off, or scroll.</summary>
    public float MostHeight
    {
        get => _mostHeight;
        set => Change(ref _mostHeight, value);
    }

    /// <summary>Share of the room that is left over in its row or column; such a one also gives way when room is short.</summary>
    public float Grow
    {
        get => _grow;
        set => Change(ref _grow, value);
    }

    /// <summary>The layout leaves it where it is.</summary>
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
