/*
 * Calls Configure on each IConfigurable that the container resolves, before the next step begins.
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
