namespace Noxel.Core.UI.Overlay.Loaders;

/// <summary>For work whose progress can't be measured: estimates it from the usual duration, and slows down when the work takes longer.</summary>
public abstract class ForecastLoadChecker : BaseLoadChecker
{
    /// <summary>The share of the remaining progress that is made in each period. A period is as long as the forecast.</summary>
    private const float PredictProgressPart = 0.66f;

    private float? _forecastStartTime;

    /// <summary>The time counts from the first call.</summary>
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
