/*
 * Registers the advert services in the container and picks the provider of adverts from the
 * configuration.
 */
namespace Noxel.Advert;

public sealed class AdModule : IIoCModule
{
    public void Configure(IIoCContainer container)
    {
        container.RegisterSingleton<IAdEndpoint, AdEndpointImpl>();
        container.RegisterSingleton<IAdService>(CreateIAdService);
        container.RegisterSingleton<IAdMediation, DevMediation>();
        container.RegisterSingleton<AdPageService>();
        container.RegisterSingleton<PaidViewsRepository>();
        container.RegisterSingleton<AdRewardMoneyService>();
        container.RegisterSingleton<SuggestAdService>();
        // Resolves the service registered above, so callers that know only the price of a hint
        // reach the same registration as those that ask for SuggestAdService.
        container.Register<IHintPrice>(() => AppContext.Resolve<SuggestAdService>());
        container.RegisterSingleton<NextIterationAdService>();
        container.RegisterSingleton<SessionAdService>(scope: ScopeType.SCREEN);
    }

    /// <summary>
    /// An unlisted provider type throws instead of falling back to no adverts, so a new enum value
    /// needs its own arm.
    /// </summary>
    private static IAdService CreateIAdService() => Config.AdConfig.AdProviderType switch
    {
        AdProviderType.FAKE => new FakeAdService(),
        AdProviderType.NONE => new NoneAdService(),
        AdProviderType.CLEVER => new CleverAdService(),
        var type => throw new NotSupportedException($"unrecognized ad providertype {type}"),
    };
}
