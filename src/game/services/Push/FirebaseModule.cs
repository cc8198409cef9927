namespace DereDud.FirebaseEx;

/// <summary>Push messages. Desktop systems have no service that could send them.</summary>
public sealed class FirebaseModule : IIoCModule
{
    public void Configure(IIoCContainer container)
    {
        container.RegisterSingleton<PushNotificationEndpoint>();
        container.RegisterSingleton<PushTokenRepository>();
    }
}
