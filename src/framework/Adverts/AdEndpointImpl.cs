namespace Ad.Service;

public sealed class AdEndpointImpl : IAdEndpoint
{
    private const int RepeatCount = 7;

    [Inject] private ApiClient _apiClient = null!;

    public IPromise<bool> Check(string viewId) =>
        _apiClient.RequestRepeatable<bool>(Call("ad/check").AddParam("viewId", viewId).Build(), RepeatCount);

    public void Create(string userId, string adId, string viewId) => _apiClient.Request(
        Call("ad/create").AddParam("userId", userId).AddParam("adId", adId).AddParam("viewId", viewId).Build()).Done();

    public void Fail(string viewId) => _apiClient.Request(Call("ad/fail").AddParam("viewId", viewId).Build()).Done();

    private static ApiRequest.Builder Call(string path) => ApiRequest.Create(path).Timeout(60).MaxRetryCount(10);
}
