namespace ZelkCommons.Input.Keyboard.Adapter;

/// <summary>Stands in for a keyboard: code sets the text. The game doesn't use this class.</summary>
public sealed class FakeKeyboardAdapter : SceneComponent, KeyboardAdapter
{
    private Action<string>? _callback;
    private string _message = "";

    /// <summary>Each text that is set is passed on as if the player had typed it.</summary>
    public string Message
    {
        get => _message;
        set
        {
            _message = value;
            _callback?.Invoke(value);
        }
    }

    public void StartInput(Action<string> onFinishInput, string initialText = "", int length = -1) => _callback = onFinishInput;

    public void Destroy() => _callback = null;
}
