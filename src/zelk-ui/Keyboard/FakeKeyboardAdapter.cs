namespace ZelkCommons.Input.Keyboard.Adapter;

/// <summary>The text comes from code.</summary>
public sealed class FakeKeyboardAdapter : SceneComponent, KeyboardAdapter
{
    private Action<string>? _callback;
    private string _message = "";

    /// <summary>Each text that is set answers the request anew.</summary>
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
