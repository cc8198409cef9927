namespace Noxel.Filter;

/// <summary>The place to start a platform's cloud services. Desktop systems have none.</summary>
public sealed class InitCloudServicesFilter : IAppFilter
{
    public void Run(AppFilterChain chain) => chain.Next();
}
