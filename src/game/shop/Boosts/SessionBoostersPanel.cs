/*
 * Mirrors BoostService's list as a row of slots. Init builds a slot for each entry, and from then
 * on Add and Remove events change the row. An index in _pockets stands for a place on screen and a
 * number key, and null marks a pocket that is free.
 */
namespace Noxel.Boost.UI;

/// <summary>The pockets with boosts, side by side.</summary>
[UIController("UI/Panel/Location/pfBoostPanel@embeded")]
public sealed class SessionBoostersPanel : SceneComponent
{
    private readonly Listening _listening = new();
    private readonly List<SessionBoostSlot?> _pockets = [];
    [Inject] private BoostService _boostService = null!;
    [Inject] private DescriptorCollection<BoostDescriptor> _boosts = null!;
    [Inject] private UIService _uiService = null!;

    protected override void OnDestroyed()
    {
        // A slot destroyed while its modifier runs stops listening and can't unlock its boost any
        // more, so the locks are lifted here.
        _boostService.ClearLockedBoosts();
        _listening.End();
    }

    [UICreated]
    private void Init()
    {
        _listening.To<BoostShopEvent>(_boostService, BoostShopEvent.Remove, evt => RemoveSlot(evt.BoostModel!));
        _listening.To<BoostShopEvent>(_boostService, BoostShopEvent.Add, evt => AddSlot(evt.BoostModel!));
        // Raises no events, so the placeholders get their slots from the loop below and not twice.
        _boostService.CreateBoostShops();
        foreach (var boost in _boostService.GetBoosts()) AddSlot(boost);
    }

    private void AddSlot(BoostModel boost)
    {
        var slot = _boosts.Require(boost.BoostId).SlotType.GetHandler();
        _uiService.Create<SessionBoostSlot>(UiModel.Create(slot, boost).Container(Object)).Done(created =>
        {
            var free = _pockets.IndexOf(null);
            if (free < 0) _pockets.Add(created);
            else _pockets[free] = created;
            Number();
        });
    }

    /// <summary>
    /// Frees one pocket. The others stay where they are, because the player knows their number keys by heart. A boost that was added
    /// while all pockets were taken moves into the free one.
    /// </summary>
    private void RemoveSlot(BoostModel boost)
    {
        // A slot may have emptied itself before the event comes, as ToolBoostSlot does when its
        // tool is destroyed, so an empty slot matches too.
        var pocket = _pockets.FindIndex(slot => slot != null && (slot.Boost == boost || slot.Boost == null));
        if (pocket < 0) return;
        Destroy(_pockets[pocket]!.Object);
        _pockets[pocket] = null;
        if (_pockets.Count > BoostService.MAX_BOOSTS_COUNT)
        {
            // With [A, B, C, D], removing B moves D to index 1 and leaves [A, D, C].
            _pockets[pocket] = _pockets[^1];
            _pockets.RemoveAt(_pockets.Count - 1);
        }
        Number();
    }

    private void Number()
    {
        // A free pocket keeps its number: in [A, null, C], C stays on key 3.
        for (var i = 0; i < _pockets.Count; i++)
            if (_pockets[i] is { } slot)
                (slot.Number, slot.Transform.SiblingIndex) = (i + 1, i);
    }
}
