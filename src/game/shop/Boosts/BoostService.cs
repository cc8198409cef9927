namespace Noxel.Boost;

/// <summary>The boosts that the player takes into a level. Free pockets hold a placeholder that opens the shop.</summary>
public sealed class BoostService : GameEventDispatcher, INetInitializable, ISecondPockets
{
    public const int MAX_BOOSTS_COUNT = 3;
    public const string BOOST_SHOP_ID = "boostShop";

    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<BoostService>();

    private readonly List<string> _lockedForBuyBoosts = [];
    [Inject] private BoostEndpoint _boostEndpoint = null!;
    [Inject] private SelfInfo _selfInfo = null!;
    [Inject] private InventoryService _inventoryService = null!;
    private List<BoostModel> _boostCollection = [];

    public Type Panel => typeof(SessionBoostersPanel);
    public bool IsEmpty => _boostCollection.Count == 0;
    public bool HasAny => _boostCollection.Exists(boost => !boost.IsShop);

    /// <summary>Whether a pocket is free.</summary>
    public bool CanAddBonus => _boostCollection.Count(boost => !boost.IsShop) < MAX_BOOSTS_COUNT;

    public IPromise Initialize() => _boostEndpoint.GetBoosts().Then(boosts =>
    {
        _boostCollection = boosts;
        CreateBoostShops();
        Dispatch(new BoostShopEvent(BoostShopEvent.UPDATED, null));
    }).Catch(error =>
    {
        _logger.Error("Can't get information about boosts.", error);
        return Promise.Rejected(error);
    });

    public void Listen(Listening listening, Action changed)
    {
        foreach (var name in (string[])[BoostShopEvent.UPDATED, BoostShopEvent.Add, BoostShopEvent.Remove])
            listening.To<BoostShopEvent>(this, name, _ => changed());
    }

    /// <summary>The list itself, not a copy.</summary>
    public List<BoostModel> GetBoosts() => _boostCollection;

    public bool HasBoost(string boostId) => _boostCollection.Exists(boost => boost.BoostId == boostId);

    /// <summary>False when the server refuses.</summary>
    public IPromise<bool> AddBoost(string boostId) => _boostEndpoint.AddBoost(boostId).Then(added =>
    {
        if (!added)
        {
            _logger.Warn($"Add boost failed, boostId = {boostId} userId = {_selfInfo.User?.Id}");
            return false;
        }
        var boost = new BoostModel { BoostId = boostId };
        _boostCollection.Add(boost);
        TryRemoveBoostShop();
        Dispatch(new BoostShopEvent(BoostShopEvent.Add, boost));
        return true;
    });

    /// <param name="sendUseEvent">Whether a placeholder takes the boost's pocket at once.</param>
    public IPromise<bool> RemoveBoost(string boostId, bool sendUseEvent) => _boostEndpoint.RemoveBoost(boostId).Then(removed =>
    {
        if (!removed)
        {
            _logger.Warn($"Removing boost failed, boostId = {boostId} userId = {_selfInfo.User?.Id}");
            return false;
        }
        var boost = _boostCollection.Find(boost => boost.BoostId == boostId) ?? throw new InvalidOperationException($"No boost {boostId} is applied");
        _boostCollection.Remove(boost);
        if (sendUseEvent) SendUseBoostEvent(boost);
        return true;
    });

    public void UseBoost(string id) => UseBoost(id, true);

    /// <summary>Uses up a boost that stays in its pocket while it works.</summary>
    public void UseBoostWithoutNotify(string id) => UseBoost(id, false);

    /// <summary>Called when a boost has done its work: its pocket then leads to the shop again.</summary>
    public void SendUseBoostEvent(BoostModel boost)
    {
        // While the boost worked, the player may have bought another one for its pocket.
        if (_boostCollection.Count < MAX_BOOSTS_COUNT) AddBoostShop();
        Dispatch(new BoostShopEvent(BoostShopEvent.Remove, boost));
    }

    public void CreateBoostShops()
    {
        while (_boostCollection.Count < MAX_BOOSTS_COUNT) _boostCollection.Insert(0, BoostModel.CreateShop());
    }

    /// <summary>The shop doesn't sell a boost while the same one works in the level.</summary>
    public void LockBoostForBuy(string id, bool state)
    {
        if (state) _lockedForBuyBoosts.Add(id);
        else _lockedForBuyBoosts.Remove(id);
    }

    public bool IsBoostLocked(string boostId) => _lockedForBuyBoosts.Contains(boostId);

    public void ClearLockedBoosts() => _lockedForBuyBoosts.Clear();

    /// <summary>Uses up a boost with two calls. If the first one is lost, the server itself later takes the boost out of its pocket.</summary>
    private void UseBoost(string id, bool notify)
    {
        RemoveBoost(id, notify).Done();
        _inventoryService.UseItem(id).Done();
    }

    private void AddBoostShop()
    {
        var shop = BoostModel.CreateShop();
        _boostCollection.Insert(0, shop);
        Dispatch(new BoostShopEvent(BoostShopEvent.Add, shop));
    }

    private void TryRemoveBoostShop()
    {
        if (_boostCollection.Find(boost => boost.IsShop) is not { } shop) return;
        _boostCollection.Remove(shop);
        Dispatch(new BoostShopEvent(BoostShopEvent.Remove, shop));
    }
}
