namespace Noxel.Console;

/// <summary>Decides the colour of a line.</summary>
public enum LineKind
{
    Said,
    Typed,
    Warning,
    Error,
}

public readonly record struct ConsoleLine(string Text, LineKind Kind);
