/*
 * Logs low memory signals from Configure until destruction; unsubscribing matters because the
 * static event would otherwise keep this component referenced.
 */
namespace Noxel.Monitoring;

public sealed class LowMemoryMonitor : SceneComponent, IConfigurable
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<LowMemoryMonitor>();

    public void Configure() => DeviceFacts.LowMemory += OnLowMemory;

    protected override void OnDestroyed() => DeviceFacts.LowMemory -= OnLowMemory;

    private void OnLowMemory() => _logger.Debug("Low memory call");
}
