using System.Collections;
using System.Globalization;

namespace ZelkCommons.Input.Keyboard.Adapter;

/// <summary>Types with the device's own keyboard on the screen. Where there is none, no answer comes.</summary>
public sealed class TouchKeyboardAdapter : SceneComponent, KeyboardAdapter
{
    private const string Dots = "...";

    private TouchKeyboard? _keyboard;
    private int _length = -1;

    public void StartInput(Action<string> onFinishInput, string initialText = "", int length = -1)
    {
        _length = length;
        _keyboard = TouchKeyboard.Open(initialText);
        Run(OnKeyboardClose(onFinishInput));
    }

    public void Destroy() => _keyboard = null;

    private IEnumerator OnKeyboardClose(Action<string> onFinishInput)
    {
        while (_keyboard is { Status: not (TouchKeyboardStatus.Done or TouchKeyboardStatus.Canceled) }) yield return null;
        if (_keyboard is not { } keyboard) yield break;
        // The player sees what the limit leaves of the text, and confirms it.
        if (_length >= 0 && keyboard.Text.Length > _length) StartInput(onFinishInput, TruncateMessage(keyboard.Text), _length);
        else onFinishInput(keyboard.Text);
    }

    /// <summary>Whole letters only, the dots included in the limit.</summary>
    private string TruncateMessage(string message)
    {
        var trimmed = message.Trim();
        if (trimmed.Length <= _length) return trimmed;
        var dots = _length > Dots.Length ? Dots : "";
        var end = 0;
        while (StringInfo.GetNextTextElementLength(trimmed, end) is var next && end + next <= _length - dots.Length) end += next;
        return trimmed[..end] + dots;
    }
}
