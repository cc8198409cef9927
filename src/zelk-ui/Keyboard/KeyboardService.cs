namespace ZelkCommons.Input.Keyboard;

/// <summary>Asks the player for one line of text, typed with the on-screen keyboard of a phone. The game doesn't use it.</summary>
public sealed class KeyboardService : SceneComponent
{
    [Inject] private KeyboardAdapter _adapter = null!;

    public void StartInput(Action<string> onFinishInput, string initialText = "", int length = -1) =>
        _adapter.StartInput(onFinishInput, initialText, length);

    public void Destroy() => _adapter.Destroy();
}
