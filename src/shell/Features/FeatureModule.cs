/*
 * Registers the feature services as singletons, so checks read the same manager that
 * FeatureService fills.
 */
namespace Noxel.Feature;

public sealed class FeatureModule : IIoCModule
{
    public void Configure(IIoCContainer container)
    {
        container.RegisterSingleton<FeatureEndpoint>();
        container.RegisterSingleton<FeatureService>();
        container.RegisterSingleton<FeatureManager>();
    }
}
