namespace Noxel.Shop;

public sealed class ShopEndpoint
{
    private const int MaxRetryCount = 5;

    [Inject] private ApiClient _apiClient = null!;
    [Inject] private SnapshotNetService _snapshotNetService = null!;

    public IPromise<bool> BuySkin(string itemId) => Buy("shop/buySkin", "itemId", itemId);

    public IPromise<bool> BuyDecor(string itemId) => Buy("shop/buyDecor", "itemId", itemId);

    public IPromise<bool> BuyBoost(string itemId) => Buy("shop/buyBoost", "itemId", itemId);

    public IPromise<bool> BuyLife(string lifeId, GameSnapshot? game) => _snapshotNetService.SendWith<bool>(game, Call("shop/buyLife", "lifeId", lifeId));

    private IPromise<bool> Buy(string path, string field, string id) => _apiClient.Request<bool>(Call(path, field, id).Build());

    private static ApiRequest.Builder Call(string path, string field, string id) =>
        ApiRequest.Create(path).AddParam(field, id).MaxRetryCount(MaxRetryCount);
}

/// <summary>Buys items for buttons. The caller and the server check whether the player has enough of them.</summary>
public sealed class ShopService
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<ShopService>();

    [Inject] private ShopDescriptor _shopDescriptor = null!;
    [Inject] private BonusLifeDescriptor _bonusLifeDescriptor = null!;
    [Inject] private ShopEndpoint _shopEndpoint = null!;
    [Inject] private MoneyService _moneyService = null!;
    [Inject] private SelfInfoService _selfInfoService = null!;
    [Inject] private InventoryService _inventoryService = null!;
    [Inject] private RoomService _roomService = null!;
    [Inject] private SkinService _skinService = null!;
    [Inject] private BoostService _boostService = null!;

    /// <summary>Resolves with the item's id once the item is also in use. If it can't be put to use, it is bought all the same.</summary>
    public IPromise<string> BuySkin(string itemId) => Buy(itemId, _shopEndpoint.BuySkin, () => _skinService.ChangeSkin(itemId));

    public IPromise<string> BuyDecor(string itemId) => Buy(itemId, _shopEndpoint.BuyDecor, () => _roomService.AddDecor(itemId));

    public IPromise<string> BuyBoost(string itemId) => Buy(itemId, _shopEndpoint.BuyBoost, () =>
        _boostService.CanAddBonus ? _boostService.AddBoost(itemId) : Promise<bool>.Resolved(false));

    /// <summary>Only pays: the caller gives the life.</summary>
    /// <param name="game">The game with that life, to be saved in the same step.</param>
    public IPromise BuyLife(GameSnapshot? game) => _shopEndpoint.BuyLife(_bonusLifeDescriptor.Id, game).Then(sold =>
    {
        if (!sold) throw new InvalidOperationException("can't buy bonusLife");
        _moneyService.Sub(_bonusLifeDescriptor.Price);
    }).Catch(error =>
    {
        AskForTheTruth();
        return Promise.Rejected(error);
    });

    private IPromise<string> Buy(string itemId, Func<string, IPromise<bool>> order, Func<IPromise<bool>> putToUse)
    {
        if (_shopDescriptor.GetShopItem(itemId) is not { } item)
            return Promise<string>.Rejected(new NullReferenceException("shop item not found, itemId= " + itemId));
        return order(itemId).Then(sold =>
        {
            if (!sold) throw new InvalidOperationException("can't buy itemId=" + itemId);
            _moneyService.Sub(item.Price);
            _inventoryService.AddInventory(itemId);
            return putToUse().Catch(error =>
            {
                _logger.Warn($"{itemId} was bought, but can't be put to use", error);
                return false;
            }).Then(_ => itemId);
        }).Catch(error =>
        {
            AskForTheTruth();
            return Promise<string>.Rejected(error);
        });
    }

    /// <summary>Loads the player's balance and belongings again: the server may have sold the item although its answer was lost.</summary>
    private void AskForTheTruth() => _selfInfoService.Update().Catch(_ => { }).Done();
}
