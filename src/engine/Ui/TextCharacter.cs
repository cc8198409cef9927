namespace Engine;

/// <summary>One character of a laid out text; x is seen from its line's left end.</summary>
public readonly record struct TextCharacter(char Value, float X, float Width, float Descender);
