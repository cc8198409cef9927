namespace Noxel.Skin.Api;

public sealed class MonsterSkinEndpoint
{
    private const int MAX_RETRY_COUNT = 5;

    [Inject] private ApiClient _apiClient = null!;

    public IPromise<Model.Monster> GetMonster() =>
        _apiClient.Request<Model.Monster>(ApiRequest.Create("monster/get").MaxRetryCount(MAX_RETRY_COUNT).Build());

    public IPromise<bool> ChangeSkin(string skinId) =>
        _apiClient.Request<bool>(ApiRequest.Create("monster/changeSkin").AddParam("skinId", skinId).MaxRetryCount(MAX_RETRY_COUNT).Build());

    public IPromise<bool> SetDefaultSkin() =>
        _apiClient.Request<bool>(ApiRequest.Create("monster/setDefaultSkin").MaxRetryCount(MAX_RETRY_COUNT).Build());
}
