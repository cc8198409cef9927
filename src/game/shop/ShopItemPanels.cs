/*
 * Fits the common item panel to skins, decor and boosts. The base class handles price, lock and
 * purchase, and calls these classes to buy the item, to ask whether it is in use and to react to
 * the switch. Each adds a listener to its own service, so the switch also follows changes made
 * elsewhere.
 */
namespace Noxel.Shop.UI;

/// <summary>A look for the monster, which wears one at a time or none.</summary>
[UIController("UI/Shop/Panel/pfShopItemPanel@embeded")]
public sealed class SkinShopItemPanel : ShopItemPanel
{
    [Inject] private SkinService _skinService = null!;

    protected override void OnStarted()
    {
        // The base class listens to money and inventory here, so leaving this call out would stop
        // the price and lock from updating.
        base.OnStarted();
        Listening.To<MonsterEvent>(_skinService, MonsterEvent.UPDATED, _ => ShowApplied());
    }

    /// <summary>
    /// One skin replaces another, so switching off means going back to the default skin.
    /// </summary>
    protected override void OnChangeClick(bool applied) => Change(() => applied ? _skinService.ChangeSkin(ItemId) : _skinService.SetDefaultSkin());

    protected override IPromise<string> Buy() => ShopService.BuySkin(ItemId);

    /// <summary>
    /// Tells whether the skin is worn; whether it was bought is read from the inventory by the base
    /// class.
    /// </summary>
    protected override bool IsApplied() => _skinService.HasSkin(ItemId);
}

[UIController("UI/Shop/Panel/pfShopItemPanel@embeded")]
public sealed class DecorShopItemPanel : ShopItemPanel
{
    [Inject] private RoomService _roomService = null!;

    protected override void OnStarted()
    {
        base.OnStarted();
        Listening.To<RoomEvent>(_roomService, RoomEvent.UPDATED, _ => ShowApplied());
    }

    /// <summary>
    /// Decors are added and removed one by one, so switching one on leaves the others to the
    /// service.
    /// </summary>
    protected override void OnChangeClick(bool applied) => Change(() => applied ? _roomService.AddDecor(ItemId) : _roomService.RemoveDecor(ItemId));

    protected override IPromise<string> Buy() => ShopService.BuyDecor(ItemId);

    protected override bool IsApplied() => _roomService.HasDecor(ItemId);
}

/// <summary>A boost is used up, so it can be bought again and again.</summary>
[UIController("UI/Shop/Panel/pfShopItemPanel@embeded")]
public sealed class BoostShopItemPanel : ShopItemPanel
{
    private const int NotificationTime = 3;

    [Inject] private BoostService _boostService = null!;
    /// <summary>
    /// The real time until which the notice about full pockets is not repeated.
    /// </summary>
    private float _noticeEnd;

    protected override void OnStarted()
    {
        base.OnStarted();
        // Adding and removing boosts have events of their own besides the general update, and each
        // can alter the switch.
        foreach (var change in new[] { BoostShopEvent.UPDATED, BoostShopEvent.Add, BoostShopEvent.Remove })
            Listening.To<BoostShopEvent>(_boostService, change, _ => ShowApplied());
        // Hide a boost while the same one is working in the level, since it can't be bought then.
        if (_boostService.IsBoostLocked(ItemId)) Object.Active = false;
    }

    protected override void OnChangeClick(bool applied)
    {
        // The limit matters only for adding; a boost can be taken out even when no more fit.
        if (applied && !_boostService.CanAddBonus)
        {
            SayThatPocketsAreFull();
            // The click has already moved the switch, so it is set back to the real state.
            ShowApplied();
            return;
        }
        // The lambda reads applied, the position after the click: true adds the boost, false
        // removes it.
        Change(() => applied ? _boostService.AddBoost(ItemId) : _boostService.RemoveBoost(ItemId, true));
    }

    protected override IPromise<string> Buy() => ShopService.BuyBoost(ItemId);

    protected override bool IsApplied() => _boostService.HasBoost(ItemId);

    private void SayThatPocketsAreFull()
    {
        // After a notice at 10 seconds, clicks before 13 show no new one, so fast clicking does
        // not restart it.
        if (Clock.RealTime < _noticeEnd) return;
        _noticeEnd = Clock.RealTime + NotificationTime;
        Notify("#notification_maxBoostCountReached", NotificationTime);
    }
}
