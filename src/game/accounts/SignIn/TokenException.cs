namespace Noxel.Auth;

/// <summary>The server gave no token.</summary>
public sealed class TokenException(string message) : Exception(message);
