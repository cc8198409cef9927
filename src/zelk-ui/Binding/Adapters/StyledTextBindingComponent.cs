/*
 * Lets a binding read and write the StyledText of a UILabel.
 */
namespace ZelkUI.Binding.Component;

public sealed class StyledTextBindingComponent() : TextBindingComponent<UILabel>("text")
{
    public override string Text
    {
        get => Driven.StyledText;
        set => Driven.StyledText = value;
    }
}
