namespace Noxel;

/// <summary>A start that can't go on. The message is for the player; it may be the key of a text.</summary>
public sealed class StartException(string message) : Exception(message);
