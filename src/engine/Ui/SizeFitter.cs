namespace Engine;

/// <summary>Makes its own rectangle as large as the contents want.</summary>
public sealed class SizeFitter : LayoutControl
{
    private Axes _fit = Axes.Both;

    public Axes Fit
    {
        get => _fit;
        set => Change(ref _fit, value);
    }

    private protected override void Arrange(int axis)
    {
        if (_fit.Has(axis)) Rectangle.SetSize(axis, LayoutSize.Wanted(Rectangle, axis));
    }
}
