/*
 * Skips the service when its configuration is missing or inactive; in both cases the chain goes on
 * in the next frame.
 */
namespace Noxel.Filter;

/// <summary>Starts install attribution.</summary>
public sealed class KochavaInitFilter : IAppFilter
{
    [Inject] private KochavaService _kochavaService = null!;

    public void Run(AppFilterChain chain)
    {
        if (Config.KochavaConfig is { Active: true } config) _kochavaService.Init(config);
        MainThreadDispatcher.EnqueueNextFrame(chain.Next);
    }
}
