/*
 * Lets a binding read and write the text of an InputField.
 */
namespace ZelkUI.Binding.Component;

public sealed class InputTextBindingComponent() : TextBindingComponent<InputField>("input")
{
    public override string Text
    {
        get => Driven.Text;
        set => Driven.Text = value;
    }
}
