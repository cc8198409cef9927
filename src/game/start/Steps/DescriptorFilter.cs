namespace Noxel.Filter;

/// <summary>Loads the game's data from the server.</summary>
public sealed class DescriptorFilter : IAppFilter
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<DescriptorFilter>();

    [Inject] private IDescriptorLoader _loader = null!;
    [Inject] private LinkService _linkService = null!;
    [Inject] private WatchdogService _watchdogService = null!;

    public void Run(AppFilterChain chain)
    {
        foreach (var (name, record) in Descriptors.Singles) _loader.AddDescriptor(name, record);
        foreach (var (name, record) in Descriptors.Collections) _loader.AddCollection(name, record);
        _loader.Load().Then(() => _watchdogService.CompleteStage(WatchdogStage.DESCRIPTORS_LOADED)).Done(chain.Next, error =>
        {
            _logger.Error("descriptors load fault", error);
            // Data that can't be read are meant for a newer version of the game.
            chain.Fail(error, error is DescriptorException ? _linkService.NavigateToStore : null);
        });
    }
}
