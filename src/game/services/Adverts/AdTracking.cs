namespace Noxel.Advert;

/// <summary>Whether adverts may be chosen by what the player does.</summary>
public enum AdTrackingStatus
{
    NOT_DETERMINED,
    RESTRICTED,
    DENIED,
    AUTHORIZED,
}

/// <summary>Asks for the permission to track where a platform wants that. A desktop has no such question.</summary>
public sealed class AdTrackingService : SceneComponent
{
    public AdTrackingStatus Status => AdTrackingStatus.AUTHORIZED;

    public IPromise<AdTrackingStatus> AskPermission() => Promise<AdTrackingStatus>.Resolved(Status);
}

public sealed class AdTrackingModule : IIoCModule
{
    public void Configure(IIoCContainer container) => container.RegisterSingleton<AdTrackingService>();
}
