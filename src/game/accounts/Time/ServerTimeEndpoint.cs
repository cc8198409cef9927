/*
 * Asks the server for its time in seconds; it ignores auth, so no sign-in is needed beforehand.
 */
namespace Noxel.ServerTime;

public sealed class ServerTimeEndpoint
{
    [Inject] private ApiClient _apiClient = null!;

    public IPromise<long> GetServerTime() => _apiClient.Request<long>(
        ApiRequest.Create("time/time").AddParam("version", Config.Version).IgnoreAuth().MaxRetryCount(5).Build());
}
