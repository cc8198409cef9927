/*
 * Builds the server calls about players; UserService and SelfInfoService go through it. A failure
 * reaches the caller as a rejected promise. GetMe keeps the request builder's own retry count,
 * while the other calls set theirs to Resends.
 */
namespace Noxel.User;

public sealed class UserEndpoint
{
    private const int Resends = 5;

    [Inject] private ApiClient _apiClient = null!;

    public IPromise<SelfInfoDto> GetMe() => _apiClient.Request<SelfInfoDto>(ApiRequest.Create("user/me").Build());

    public IPromise<SmallUserDto> GetUser(string userId) =>
        _apiClient.Request<SmallUserDto>(ApiRequest.Create("user/get").AddParam("userId", userId).MaxRetryCount(Resends).Build());

    public IPromise<bool> ChangeName(string name) =>
        _apiClient.Request<bool>(ApiRequest.Create("user/changeName").AddParam("name", name).MaxRetryCount(Resends).Build());
}
