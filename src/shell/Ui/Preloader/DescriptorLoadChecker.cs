/*
 * Estimates progress from a forecast of 7 seconds: about 66 percent after 7 seconds, 88 after 14.
 */
namespace Noxel.Core.UI.Overlay.Loaders;

public sealed class DescriptorLoadChecker : ForecastLoadChecker
{
    public DescriptorLoadChecker() => Weight = 0.7f;

    protected override string MessageKey => "#pnlPreloader_lblProgressDescriptor";
    protected override float Forecast => ForecastLoadService.GetDescriptorsLoadForecast();
}
