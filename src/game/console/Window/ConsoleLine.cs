namespace Noxel.Console;

/// <summary>By which a line gets its colour.</summary>
public enum LineKind
{
    Said,
    Typed,
    Warning,
    Error,
}

public readonly record struct ConsoleLine(string Text, LineKind Kind);
