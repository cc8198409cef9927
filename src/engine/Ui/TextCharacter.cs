namespace Engine;

/// <summary>One character of a laid out text. X counts from the left end of its line.</summary>
public readonly record struct TextCharacter(char Value, float X, float Width, float Descender);
