namespace Noxel.Advert;

/// <summary>Whether adverts may be chosen by what the player does.</summary>
public enum AdTrackingStatus
{
    NOT_DETERMINED,
    RESTRICTED,
    DENIED,
    AUTHORIZED,
}

/// <summary>Asks the player for permission to track him, on platforms that require it. Desktop systems don't.</summary>
public sealed class AdTrackingService : SceneComponent
{
    public AdTrackingStatus Status => AdTrackingStatus.AUTHORIZED;

    public IPromise<AdTrackingStatus> AskPermission() => Promise<AdTrackingStatus>.Resolved(Status);
}

public sealed class AdTrackingModule : IIoCModule
{
    public void Configure(IIoCContainer container) => container.RegisterSingleton<AdTrackingService>();
}
