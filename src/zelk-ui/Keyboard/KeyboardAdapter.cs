namespace ZelkCommons.Input.Keyboard;

/// <summary>A way to type one line of text.</summary>
public interface KeyboardAdapter
{
    /// <param name="length">Most characters; below zero for no limit.</param>
    void StartInput(Action<string> onFinishInput, string initialText = "", int length = -1);

    /// <summary>Ends the request without an answer.</summary>
    void Destroy();
}
