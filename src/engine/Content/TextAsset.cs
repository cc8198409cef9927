namespace Engine;

/// <summary>A text that ships with the game, such as a configuration or a translation.</summary>
public sealed class TextAsset(string name, string text)
{
    public string Name { get; } = name;
    public string Text { get; } = text;
}
