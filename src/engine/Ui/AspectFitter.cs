/*
 * Computes one or both sides of its rectangle from the ratio. Watched gives the size that the
 * result depends on, the parent's for Inside and Cover and its own otherwise, and Arrange sets one
 * axis per call.
 */
namespace Engine;

public enum AspectMode { Inside, Cover, WidthFromHeight, HeightFromWidth }

/// <summary>Keeps the proportions of its own rectangle.</summary>
public sealed class AspectFitter : LayoutControl
{
    private AspectMode _mode;
    private float _ratio = 1;

    public AspectMode Mode
    {
        get => _mode;
        set => Change(ref _mode, value);
    }

    /// <summary>Width divided by height.</summary>
    public float Ratio
    {
        get => _ratio;
        set => Change(ref _ratio, value);
    }

    private protected override Vector2 Watched => _mode is AspectMode.Inside or AspectMode.Cover ? Rectangle.ParentSize : Rectangle.Size;

    private protected override void Arrange(int axis)
    {
        // Leaves the size alone, as the divisions below need a ratio above 0.
        if (_ratio <= 0) return;
        switch (_mode)
        {
            case AspectMode.WidthFromHeight when axis == 0:
                Rectangle.SetSize(0, Rectangle.Size.Y * _ratio);
                break;
            case AspectMode.HeightFromWidth when axis == 1:
                Rectangle.SetSize(1, Rectangle.Size.X / _ratio);
                break;
            case AspectMode.Inside or AspectMode.Cover:
                var outer = Rectangle.ParentSize;
                // Compares two truths: Inside takes the parent's width when the parent is too
                // narrow for the ratio, Cover when it isn't. In a parent of 200 by 100 with ratio
                // 1, Inside gives 100 by 100 and Cover 200 by 200.
                var byWidth = _mode == AspectMode.Inside == outer.X < outer.Y * _ratio;
                var width = byWidth ? outer.X : outer.Y * _ratio;
                Rectangle.SetSize(axis, axis == 0 ? width : width / _ratio);
                break;
        }
    }
}
