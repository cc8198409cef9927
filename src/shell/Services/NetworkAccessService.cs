namespace Noxel.Core.Service;

public sealed class NetworkAccessService
{
    /// <summary>Looks only at the state of the device and asks no server. A game server on this machine needs no network.</summary>
    public bool IsInternetReachability() => App.Reach(Config.ServerUrl) != NetworkKind.None;
}

/// <summary>A call was not sent, since the device has no network.</summary>
public sealed class NetworkAccessException(string message) : Exception(message);
