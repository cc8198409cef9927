namespace ZelkUI.Binding.Field;

/// <summary>The text of a part of a view, whichever component shows it.</summary>
public interface TextBinding
{
    string Text { get; set; }
}
