namespace Noxel.Descriptor.Exceptions;

/// <summary>The game data of the server can't be read by this version of the game.</summary>
public sealed class DescriptorException(string message, Exception? inner = null) : Exception(message, inner);
