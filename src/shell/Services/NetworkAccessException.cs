namespace Noxel.Core.Service;

/// <summary>A call was not sent, since the device has no network.</summary>
public sealed class NetworkAccessException(string message) : Exception(message);
