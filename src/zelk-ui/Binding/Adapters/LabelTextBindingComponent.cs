/*
 * Lets a binding read and write the text of a PlainText.
 */
namespace ZelkUI.Binding.Component;

public sealed class LabelTextBindingComponent() : TextBindingComponent<PlainText>("text")
{
    public override string Text
    {
        get => Driven.Text;
        set => Driven.Text = value;
    }
}
