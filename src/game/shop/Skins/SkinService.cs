/*
 * Keeps a local copy of the player's monster, loaded by Initialize and loaded again when
 * UserService reports an update. A skin change goes to the server first, and only a true answer
 * alters the copy. Each load and each accepted change dispatches MonsterEvent.UPDATED after the
 * copy is current, so listeners can read Skin at once. Reading Skin before the first load throws.
 */
namespace Noxel.Skin.Service;

/// <summary>What the player's monster wears. The server keeps it.</summary>
public sealed class SkinService : GameEventDispatcher, INetInitializable
{
    [Inject] private MonsterSkinEndpoint _monsterSkinEndpoint = null!;
    [Inject] private UserService _userService = null!;
    private Model.Monster? _monster;

    public string Skin => Require().Skin;

    public IPromise Initialize()
    {
        _userService.AddListener<UserEvent>(UserEvent.UPDATED, OnUserUpdated);
        return InitMonsterModel();
    }

    public bool HasSkin(string skinId) => Skin == skinId;

    /// <summary>False when the server refuses.</summary>
    public IPromise<bool> ChangeSkin(string skinId) => Change(_monsterSkinEndpoint.ChangeSkin(skinId), skinId);

    public IPromise<bool> SetDefaultSkin() => Change(_monsterSkinEndpoint.SetDefaultSkin(), Model.Monster.DEFAULT_MONSTER_SKIN);

    private Model.Monster Require() => _monster ?? throw new InvalidOperationException("The monster has not been loaded yet");

    private void OnUserUpdated(UserEvent evt) => InitMonsterModel().Done();

    private IPromise InitMonsterModel() => _monsterSkinEndpoint.GetMonster().Then(monster =>
    {
        _monster = monster;
        Dispatch(new MonsterEvent(MonsterEvent.UPDATED));
    });

    private IPromise<bool> Change(IPromise<bool> call, string skinId) => call.Then(changed =>
    {
        if (!changed) return false;
        // The copy must have been loaded by now, or Require throws and the promise is rejected.
        Require().Skin = skinId;
        Dispatch(new MonsterEvent(MonsterEvent.UPDATED));
        return true;
    });
}
