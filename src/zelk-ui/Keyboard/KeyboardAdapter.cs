namespace ZelkCommons.Input.Keyboard;

/// <summary>A way to type one line of text.</summary>
public interface KeyboardAdapter
{
    /// <param name="length">The highest number of characters; below zero there is no limit.</param>
    void StartInput(Action<string> onFinishInput, string initialText = "", int length = -1);

    /// <summary>Ends the typing without calling back.</summary>
    void Destroy();
}
