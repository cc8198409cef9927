/*
 * Supplies the parts of a load that PreloaderOverlay polls each frame. Two of them read a flag and
 * jump from 0 to 100; their weight stays 0, so they affect the message and the end of the polling,
 * but not the bar. The other two estimate their progress from the time that has passed.
 */
namespace Noxel.Core.UI.Overlay.Loaders;

public sealed class AuthLoadChecker : BaseLoadChecker
{
    [Inject] private PreloaderProgressService _preloaderProgressService = null!;

    public override int CurrentProgress => _preloaderProgressService.IsAuthenticated() ? 100 : 0;

    protected override string MessageKey => "#pnlPreloader_lblProgressAuth";
}

public sealed class UserLoadChecker : BaseLoadChecker
{
    [Inject] private PreloaderProgressService _preloaderProgressService = null!;

    public override int CurrentProgress => _preloaderProgressService.IsUserDataLoaded() ? 100 : 0;

    protected override string MessageKey => "#pnlPreloader_lblProgressUser";
}

public sealed class DescriptorLoadChecker : ForecastLoadChecker
{
    /// <summary>
    /// The only weight above 0 at the start of the game, so the bar shows this estimate unchanged:
    /// 0.7 * 66 / 0.7 = 66.
    /// </summary>
    public DescriptorLoadChecker() => Weight = 0.7f;

    protected override string MessageKey => "#pnlPreloader_lblProgressDescriptor";
    protected override float Forecast => ForecastLoadService.GetDescriptorsLoadForecast();
}

public sealed class LocationLoadedChecker : ForecastLoadChecker
{
    public LocationLoadedChecker() => Weight = 0.99f;

    protected override string MessageKey => "#pnlPreloader_lblProgressLocation";
    protected override float Forecast => ForecastLoadService.GetLocationLoadForecast();
}
