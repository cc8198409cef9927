namespace ZelkUI.Element.Text;

/// <summary>Hears of each change of a label on its own object or above.</summary>
public interface ITextChangedReceiver
{
    void TextChanged();
}
