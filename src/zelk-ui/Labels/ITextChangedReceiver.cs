namespace ZelkUI.Element.Text;

/// <summary>Is called whenever a label on the same object or above it changes.</summary>
public interface ITextChangedReceiver
{
    void TextChanged();
}
