namespace ZelkCommons.Input.Keyboard;

/// <summary>Asks the player for one line of text by the keyboard of a phone's screen. The game doesn't use it today.</summary>
public sealed class KeyboardService : SceneComponent
{
    [Inject] private KeyboardAdapter _adapter = null!;

    public void StartInput(Action<string> onFinishInput, string initialText = "", int length = -1) =>
        _adapter.StartInput(onFinishInput, initialText, length);

    public void Destroy() => _adapter.Destroy();
}
