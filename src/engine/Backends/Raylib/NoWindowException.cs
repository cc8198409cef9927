namespace Engine;

/// <summary>The machine can't show the game.</summary>
public sealed class NoWindowException(string message) : Exception(message);
