namespace Noxel.Filter;

/// <summary>Tells the game server where push messages reach this device, as soon as that is known.</summary>
public sealed class SendPushTokenFilter : IAppFilter
{
    [Inject] private PushTokenRepository _tokenRepository = null!;
    [Inject] private PushNotificationEndpoint _endpoint = null!;

    public void Run(AppFilterChain chain)
    {
        _tokenRepository.GetToken().Then(_endpoint.SaveFirebaseToken);
        chain.Next();
    }
}
