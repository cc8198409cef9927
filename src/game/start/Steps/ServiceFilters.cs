/*
 * Two steps that find their services by interface in the container, so a new service joins by
 * being registered. The first configures them one after the other; the second waits until all
 * promises are fulfilled, and one failure fails the chain.
 */
namespace Noxel.Filter;

public sealed class ConfigureServiceFilter : IAppFilter
{
    public void Run(AppFilterChain chain)
    {
        foreach (var service in AppContext.ResolveCollection<IConfigurable>()) service.Configure();
        chain.Next();
    }
}

/// <summary>Lets all services load their state from the server at once.</summary>
public sealed class NetInitializeFilter : IAppFilter
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<NetInitializeFilter>();

    public void Run(AppFilterChain chain) =>
        Promise.All(AppContext.ResolveCollection<INetInitializable>().Select(service => service.Initialize())).Done(chain.Next, error =>
        {
            _logger.Error("Can't execute NetInitializeFilter", error);
            chain.Fail(error);
        });
}
