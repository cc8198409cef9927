namespace Noxel.Kochava;

/// <summary>Starts install attribution where the system has such a service. Desktop systems have none.</summary>
public sealed class KochavaService : SceneComponent
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<KochavaService>();

    public void Init(KochavaConfig config)
    {
        _logger.Debug("KochavaService start init with config=" + config.AsString);
        if (!config.Active) _logger.Debug("KochavaService INACTIVE");
        else _logger.Info("Install attribution is switched on, but this system has no service for it");
    }
}
