/*
 * Lets a binding read and write the text of a RichInputField.
 */
namespace ZelkUI.Binding.Component;

public sealed class RichInputTextBindingComponent() : TextBindingComponent<RichInputField>("input")
{
    public override string Text
    {
        get => Driven.Text;
        set => Driven.Text = value;
    }
}
