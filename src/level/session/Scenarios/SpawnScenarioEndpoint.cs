/*
 * Loads, saves and deletes kept scenarios through the API. Saving and deleting share Send, which
 * passes the whole model as one parameter. SpawnScenarioService changes its own list only if the
 * promised bool is true.
 */
namespace Noxel.SpawnScenario;

public sealed class SpawnScenarioEndpoint
{
    private const int MaxRetryCount = 1;

    [Inject] private ApiClient _apiClient = null!;

    public IPromise<SpawnScenarioDto> LoadSpawnScenarios() =>
        _apiClient.Request<SpawnScenarioDto>(ApiRequest.Create("spawnScenario/load").MaxRetryCount(MaxRetryCount).Build());

    public IPromise<bool> SaveSpawnScenario(SpawnScenarioModel scenario) => Send("spawnScenario/save", scenario);

    public IPromise<bool> DeleteSpawnScenario(SpawnScenarioModel scenario) => Send("spawnScenario/delete", scenario);

    private IPromise<bool> Send(string path, SpawnScenarioModel scenario) =>
        _apiClient.Request<bool>(ApiRequest.Create(path).AddParam("spawnScenario", scenario).MaxRetryCount(MaxRetryCount).Build());
}
