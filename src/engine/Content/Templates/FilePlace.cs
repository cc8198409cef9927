namespace Engine;

/// <summary>A line of a content file.</summary>
internal readonly record struct FilePlace(string File, int Line);
