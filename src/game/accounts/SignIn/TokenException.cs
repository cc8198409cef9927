namespace Noxel.Auth;

/// <summary>No token can be had.</summary>
public sealed class TokenException(string message) : Exception(message);
