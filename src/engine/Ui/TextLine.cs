namespace Engine;

/// <summary>One line of a laid out text. Heights are seen from the text's top, so they go down below zero.</summary>
public readonly record struct TextLine(int Start, int Count, float Width, float Baseline, float Ascender, float Descender);
