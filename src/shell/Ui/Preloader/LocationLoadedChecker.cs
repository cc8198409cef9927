/*
 * Estimates progress from a forecast of 15 seconds: about 66 percent after 15 seconds, 88 after
 * 30.
 */
namespace Noxel.Core.UI.Overlay.Loaders;

public sealed class LocationLoadedChecker : ForecastLoadChecker
{
    public LocationLoadedChecker() => Weight = 0.99f;

    protected override string MessageKey => "#pnlPreloader_lblProgressLocation";
    protected override float Forecast => ForecastLoadService.GetLocationLoadForecast();
}
