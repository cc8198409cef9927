namespace Engine;

/// <summary>Something wrong in a content file. The file is a path inside the content folder; line 0 means the whole file.</summary>
public readonly record struct Mistake(string File, int Line, string Text)
{
    public override string ToString() => Line > 0 ? $"{File}({Line}): {Text}" : $"{File}: {Text}";
}
