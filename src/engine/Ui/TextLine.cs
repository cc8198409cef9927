namespace Engine;

/// <summary>One line of a laid out text. Heights are measured upwards from the top of the text, so they are negative.</summary>
public readonly record struct TextLine(int Start, int Count, float Width, float Baseline, float Ascender, float Descender);
