namespace Engine;

/// <summary>Gives its own rectangle the size that suits the contents.</summary>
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
