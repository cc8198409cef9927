namespace Engine;

public enum TouchKeyboardStatus { Visible, Done, Canceled, LostFocus }

/// <summary>The device's own keyboard on the screen, for one line of text. A desktop has none.</summary>
public sealed class TouchKeyboard
{
    /// <summary>Opens keyboards; replaced by tests.</summary>
    public static Func<string, TouchKeyboard?> Opener { get; set; } = _ => null;

    public string Text { get; set; } = "";
    public TouchKeyboardStatus Status { get; set; }

    /// <summary>Null when there is no such keyboard.</summary>
    public static TouchKeyboard? Open(string text) => Opener(text);
}
