namespace Noxel.Inventory;

public sealed class InventoryEndpoint
{
    private const int MaxRetryCount = 5;

    [Inject] private ApiClient _apiClient = null!;

    public IPromise<InventoryModel> Get() =>
        _apiClient.Request<InventoryModel>(ApiRequest.Create("inventory/get").MaxRetryCount(MaxRetryCount).Build());

    public IPromise<bool> Use(string itemId) =>
        _apiClient.Request<bool>(ApiRequest.Create("inventory/use").AddParam("itemId", itemId).MaxRetryCount(MaxRetryCount).Build());
}

public sealed class InventoryEvent(string name, InventoryItem? item) : GameEvent(name)
{
    public const string UPDATED = "InventoryUpdated";

    /// <summary>The item that has changed. Null when all may have.</summary>
    public InventoryItem? Item { get; } = item;
    public InventoryType? InventoryType => Item?.Type;
}

/// <summary>Knows what the player owns, as the server last told it.</summary>
public sealed class InventoryService : GameEventDispatcher, INetInitializable
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<InventoryService>();

    [Inject] private InventoryEndpoint _inventoryEndpoint = null!;
    [Inject] private UserService _userService = null!;
    [Inject] private IoCProvider<ShopDescriptor> _shopDescriptor = null!;
    private InventoryModel? _inventory, _loaded;

    public InventoryModel Inventory => _inventory ?? throw new NullReferenceException("Inventory model not initialized");

    public IPromise Initialize()
    {
        _userService.AddListener<UserEvent>(UserEvent.UPDATED, OnUserUpdated);
        return InitInventoryModel();
    }

    /// <summary>Loads the inventory. Until the answer comes it is empty; if the call fails, the player owns again what he did before.</summary>
    public IPromise InitInventoryModel()
    {
        _inventory = new InventoryModel();
        return _inventoryEndpoint.Get().Then(answer =>
        {
            _inventory = _loaded = answer;
            Dispatch(new InventoryEvent(InventoryEvent.UPDATED, null));
        }).Catch(error =>
        {
            _logger.Error("Error getting inventory", error);
            _inventory = _loaded ?? _inventory;
            return Promise.Rejected(error);
        });
    }

    /// <summary>Adds an item here that the server has already given to the player.</summary>
    public void AddInventory(string itemId)
    {
        if (Inventory.HasItem(itemId)) return;
        var item = new InventoryItem { ItemId = itemId, Type = _shopDescriptor.Require().RequireShopItem(itemId).Type, Count = 1 };
        Inventory.Items.Add(item);
        Dispatch(new InventoryEvent(InventoryEvent.UPDATED, item));
    }

    /// <summary>Uses up one item. Resolves with false when the player has none, or the server refuses.</summary>
    public IPromise<bool> UseItem(string itemId)
    {
        if (!Inventory.HasItem(itemId)) return Promise<bool>.Resolved(false);
        return _inventoryEndpoint.Use(itemId).Then(used =>
        {
            if (used) Spend(itemId);
            else _logger.Error("Error can't use item with id " + itemId);
            return used;
        });
    }

    /// <summary>The inventory may have been loaded again before the server's answer came, and then lacks the used item already.</summary>
    private void Spend(string itemId)
    {
        if (Inventory.GetItem(itemId) is not { } item) return;
        if (--item.Count <= 0) Inventory.Items.Remove(item);
        Dispatch(new InventoryEvent(InventoryEvent.UPDATED, item));
    }

    private void OnUserUpdated(UserEvent evt) => InitInventoryModel().Catch(_ => { }).Done();
}

public sealed class InventoryModule : IIoCModule
{
    public void Configure(IIoCContainer container)
    {
        container.RegisterSingleton<InventoryService>();
        container.RegisterSingleton<InventoryEndpoint>();
        container.RegisterChecker<InventoryChecker>(ConditionType.INVENTORY);
    }
}
