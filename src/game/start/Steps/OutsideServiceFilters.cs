namespace Noxel.Filter;

/// <summary>Starts install attribution.</summary>
public sealed class KochavaInitFilter : IAppFilter
{
    [Inject] private KochavaService _kochavaService = null!;

    public void Run(AppFilterChain chain)
    {
        if (Config.KochavaConfig is { Active: true } config) _kochavaService.Init(config);
        MainThreadDispatcher.EnqueueNextFrame(chain.Next);
    }
}

/// <summary>The place to start push messages. Desktop systems have no service for them.</summary>
public sealed class FirebaseInitFilter : IAppFilter
{
    public void Run(AppFilterChain chain) => chain.Next();
}

/// <summary>The place to start a platform's cloud services. Desktop systems have none.</summary>
public sealed class InitCloudServicesFilter : IAppFilter
{
    public void Run(AppFilterChain chain) => chain.Next();
}

/// <summary>Tells the game server where push messages reach this device, as soon as that is known.</summary>
public sealed class SendPushTokenFilter : IAppFilter
{
    [Inject] private PushTokenRepository _tokenRepository = null!;
    [Inject] private PushNotificationEndpoint _endpoint = null!;

    public void Run(AppFilterChain chain)
    {
        _tokenRepository.GetToken().Done(_endpoint.SaveFirebaseToken);
        chain.Next();
    }
}
