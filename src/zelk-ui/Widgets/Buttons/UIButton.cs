/*
 * Passes the caption to ObjectText, using the button's own object when no label object is set.
 */
namespace ZelkUI.Element.Buttons;

/// <summary>A button with a caption.</summary>
public sealed class UIButton : Button
{
    private SceneObject? _label;

    public string? Label
    {
        get => ObjectText.Read(_label ??= Object);
        set => ObjectText.Write(_label ??= Object, value);
    }
}
