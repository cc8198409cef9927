namespace Engine;

/// <summary>A choice of a dropdown: text, sprite or both.</summary>
public sealed record Option(string? Text = null, Sprite? Sprite = null);
