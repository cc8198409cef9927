namespace Noxel.Core.UI.Overlay.Service;

/// <summary>How many seconds a load usually takes.</summary>
public sealed class ForecastLoadService : SceneComponent
{
    public float GetDescriptorsLoadForecast() => 7;

    public float GetLocationLoadForecast() => 15;
}
