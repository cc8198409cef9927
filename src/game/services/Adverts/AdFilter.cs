namespace Noxel.Advert;

/// <summary>Starts the provider of adverts; the game does not wait until it is ready.</summary>
public sealed class AdFilter : IAppFilter
{
    [Inject] private IAdService _adService = null!;
    [Inject] private SelfInfo _selfInfo = null!;
    [Inject] private AdTrackingService _adTrackingService = null!;

    public void Run(AppFilterChain chain)
    {
        _adService.Init(Config.AdConfig, _selfInfo.User!.Id.ToString(), appKeyEnabled: _adTrackingService.Status != AdTrackingStatus.DENIED);
        chain.Next();
    }
}
