namespace ZelkUI.Binding.Field;

/// <summary>The text of a part of a view, whatever shows it.</summary>
public interface TextBinding
{
    string Text { get; set; }
}
