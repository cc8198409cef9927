namespace Engine;

/// <summary>Where in the content something is written.</summary>
internal readonly record struct FilePlace(string File, int Line);
