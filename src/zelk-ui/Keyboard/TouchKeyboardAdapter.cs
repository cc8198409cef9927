using System.Collections;
using System.Globalization;

namespace ZelkCommons.Input.Keyboard.Adapter;

/// <summary>Opens the on-screen keyboard of the device. If the device has none, the callback is never called.</summary>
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
        // The text is too long: show the player the shortened one, so that he can confirm it.
        if (_length >= 0 && keyboard.Text.Length > _length) StartInput(onFinishInput, TruncateMessage(keyboard.Text), _length);
        else onFinishInput(keyboard.Text);
    }

    /// <summary>Shortens the text to the limit, which includes the dots. Letters are never cut in two.</summary>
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
