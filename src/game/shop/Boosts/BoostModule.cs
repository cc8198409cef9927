/*
 * Sends the server calls that load, add and remove boosts, and registers the boost classes with
 * the container. BoostService calls the endpoint, and adds or removes a boost in its own list
 * after the server has answered with true.
 */
namespace Noxel.Boost;

public sealed class BoostEndpoint
{
    private const int MaxRetryCount = 5;

    [Inject] private ApiClient _apiClient = null!;

    public IPromise<List<BoostModel>> GetBoosts() =>
        _apiClient.Request<List<BoostModel>>(ApiRequest.Create("boosts/get").MaxRetryCount(MaxRetryCount).Build());

    public IPromise<bool> AddBoost(string boostId) => Change("boosts/addBoost", boostId);

    public IPromise<bool> RemoveBoost(string boostId) => Change("boosts/removeBoost", boostId);

    private IPromise<bool> Change(string path, string boostId) =>
        _apiClient.Request<bool>(ApiRequest.Create(path).AddParam("boostId", boostId).MaxRetryCount(MaxRetryCount).Build());
}

public sealed class BoostModule : IIoCModule
{
    public void Configure(IIoCContainer container)
    {
        container.RegisterSingleton<BoostService>();
        // Leads to the singleton above, so that users of ISecondPockets share its list of boosts.
        container.Register<ISecondPockets>(() => AppContext.Resolve<BoostService>());
        container.RegisterSingleton<ModificationService>(scope: ScopeType.SCREEN);
        container.RegisterSingleton<BoostEndpoint>();
    }
}
