namespace Engine;

public enum TouchKeyboardStatus { Visible, Done, Canceled, LostFocus }

/// <summary>The on-screen keyboard of the device, for one line of text. Desktops have none.</summary>
public sealed class TouchKeyboard
{
    /// <summary>Opens keyboards. Tests replace it.</summary>
    public static Func<string, TouchKeyboard?> Opener { get; set; } = _ => null;

    public string Text { get; set; } = "";
    public TouchKeyboardStatus Status { get; set; }

    /// <summary>Null when the device has no such keyboard.</summary>
    public static TouchKeyboard? Open(string text) => Opener(text);
}
