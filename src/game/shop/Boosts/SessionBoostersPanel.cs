namespace Noxel.Boost.UI;

/// <summary>The pockets with boosts, side by side.</summary>
[UIController("UI/Panel/Location/pfBoostPanel@embeded")]
public sealed class SessionBoostersPanel : SceneComponent
{
    private readonly Listening _listening = new();
    private readonly List<SessionBoostSlot> _slots = [];
    [Inject] private BoostService _boostService = null!;
    [Inject] private DescriptorCollection<BoostDescriptor> _boosts = null!;
    [Inject] private UIService _uiService = null!;

    protected override void OnDestroyed()
    {
        _boostService.ClearLockedBoosts();
        _listening.End();
    }

    [UICreated]
    private void Init()
    {
        _listening.To<BoostShopEvent>(_boostService, BoostShopEvent.Remove, evt => RemoveSlot(evt.BoostModel!));
        _listening.To<BoostShopEvent>(_boostService, BoostShopEvent.Add, evt => AddSlot(evt.BoostModel!));
        _boostService.CreateBoostShops();
        foreach (var boost in _boostService.GetBoosts()) AddSlot(boost);
    }

    private void AddSlot(BoostModel boost)
    {
        var slot = _boosts.Require(boost.BoostId).SlotType.GetHandler();
        _uiService.Create<SessionBoostSlot>(UiModel.Create(slot, boost).Container(Object)).Done(created =>
        {
            _slots.Add(created);
            Number();
        });
    }

    private void RemoveSlot(BoostModel boost)
    {
        if (_slots.Find(slot => slot.Boost == boost || slot.Boost == null) is not { } slot) return;
        _slots.Remove(slot);
        Destroy(slot.Object);
        Number();
    }

    private void Number()
    {
        for (var i = 0; i < _slots.Count; i++) _slots[i].Number = i + 1;
    }
}
