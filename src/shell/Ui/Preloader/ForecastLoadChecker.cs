namespace Noxel.Core.UI.Overlay.Loaders;

/// <summary>For work that can't be measured: follows how long it usually takes, ever more slowly.</summary>
public abstract class ForecastLoadChecker : BaseLoadChecker
{
    /// <summary>What each period of the forecast covers of the way that is left.</summary>
    private const float PredictProgressPart = 0.66f;

    private float? _forecastStartTime;

    /// <summary>The clock starts with the first question.</summary>
    public override int CurrentProgress => GetProgressForForecast(_forecastStartTime ??= Clock.RealTime, Forecast);

    [Inject] protected ForecastLoadService ForecastLoadService { get; private set; } = null!;

    /// <summary>In seconds.</summary>
    protected abstract float Forecast { get; }

    private static int GetProgressForForecast(float forecastStartTime, float forecast)
    {
        var (lower, upper) = (0f, PredictProgressPart);
        var periodStart = forecastStartTime;
        while (periodStart + forecast < Clock.RealTime)
        {
            periodStart += forecast;
            (lower, upper) = (upper, upper + (1 - upper) * PredictProgressPart);
        }
        var part = Math.Clamp((Clock.RealTime - periodStart) / forecast, 0, 1);
        return (int)MathF.Round((lower + (upper - lower) * part) * 100);
    }
}
