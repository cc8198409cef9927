namespace Noxel.Stats;

/// <summary>Reports what players do, for the game's statistics. Failures are only logged.</summary>
public sealed class StatsService
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<StatsService>();

    [Inject] private PirrowEndpoint _pirrowEndpoint = null!;

    /// <summary>What happens while the game starts is not reported.</summary>
    public void LogEvent(string eventName, IReadOnlyDictionary<string, object> parameters)
    {
        if (GameApplication.Instance.OrNull() is not { FiltersInited: true }) return;
        _pirrowEndpoint.LogEvent(eventName, parameters)
            .Catch(error => _logger.Error("Can't send logEvent, eventName: " + eventName, error)).Done();
    }
}
