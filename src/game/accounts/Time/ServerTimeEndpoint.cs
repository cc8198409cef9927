namespace Noxel.ServerTime;

public sealed class ServerTimeEndpoint
{
    [Inject] private ApiClient _apiClient = null!;

    public IPromise<int> GetServerTime() => _apiClient.Request<int>(
        ApiRequest.Create("time/time").AddParam("version", Config.Version).IgnoreAuth().MaxRetryCount(5).Build());
}
