/*
 * Sends the requests about the monster's skin through ApiClient: one reads the monster, two change
 * what it wears. Both changes answer with a bool, and SkinService alters its own copy only when
 * that is true.
 */
namespace Noxel.Skin.Api;

public sealed class MonsterSkinEndpoint
{
    private const int MaxRetryCount = 5;

    [Inject] private ApiClient _apiClient = null!;

    public IPromise<Model.Monster> GetMonster() =>
        _apiClient.Request<Model.Monster>(ApiRequest.Create("monster/get").MaxRetryCount(MaxRetryCount).Build());

    public IPromise<bool> ChangeSkin(string skinId) =>
        _apiClient.Request<bool>(ApiRequest.Create("monster/changeSkin").AddParam("skinId", skinId).MaxRetryCount(MaxRetryCount).Build());

    public IPromise<bool> SetDefaultSkin() =>
        _apiClient.Request<bool>(ApiRequest.Create("monster/setDefaultSkin").MaxRetryCount(MaxRetryCount).Build());
}
