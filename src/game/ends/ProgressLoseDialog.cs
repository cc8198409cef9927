/*
 * Lists started quests and carried tools in two panels, then hands the player's decision to one of
 * two callbacks given by the caller. Init turns quests and inventory slots into argument arrays,
 * and Show creates an element from each array inside the panel's content. The dialog itself starts
 * or discards no game.
 */
namespace Noxel.Progress.UI;

/// <summary>Shows the progress that the player would lose by starting a new game.</summary>
[UIController("UI/Dialog/pfProgressInfoDialog@embeded")]
public sealed class ProgressLoseDialog : StandardDialog
{
    [Inject] private SessionInventoryManager _inventoryManager = null!;
    [Inject] private QuestManager _questManager = null!;
    [Inject] private UIService _uiService = null!;
    [UIObjectBinding("QuestsPanel")] private SceneObject _questsPanel = null!;
    [UIObjectBinding("QuestsContent")] private SceneObject _questsContent = null!;
    [UIObjectBinding("ItemsPanel")] private SceneObject _itemsPanel = null!;
    [UIObjectBinding("ItemsContent")] private SceneObject _itemsContent = null!;
    private Action? _onLoseProgress;
    private Action? _onContinue;

    /// <summary>
    /// Either callback may be null; its button then only hides the dialog. Quests are ordered by
    /// their share of completed steps: 3 of 4 (0.75) comes before 5 of 10 (0.5), and quests without
    /// a completed step are left out.
    /// </summary>
    [UICreated]
    private void Init(Action? onLoseProgress, Action? onContinue)
    {
        (_onLoseProgress, _onContinue) = (onLoseProgress, onContinue);
        // The quest that is nearest to its end comes first: the player would miss it most.
        Show<QuestInfoPanel>(_questsPanel, _questsContent, _questManager.Quests
            .Where(quest => quest.GetCompletedStepsCount() > 0)
            .OrderByDescending(quest => (float)quest.GetCompletedStepsCount() / quest.Steps.Count)
            .Select(quest => new object?[] { quest.Title, quest.GetCompletedStepsCount(), quest.Steps.Count }));
        // The array's one element is the slot that ProgressInventoryItem takes in its Init.
        Show<ProgressInventoryItem>(_itemsPanel, _itemsContent, _inventoryManager.Slots
            .Where(slot => slot is { IsEmpty: false, IsVirtual: false })
            .Select(slot => new object?[] { slot }));
    }

    private void Show<T>(SceneObject panel, SceneObject content, IEnumerable<object?[]> items) where T : SceneComponent
    {
        // An empty list hides the whole panel. The query is lazy, so it runs here and once more in
        // the loop.
        panel.Active = items.Any();
        foreach (var item in items) _uiService.Create<T>(UiModel.Create<T>(item).Container(content)).Done();
    }

    [UIOnClick("LoseButton")]
    private void OnLoseClick()
    {
        Hide();
        _onLoseProgress?.Invoke();
    }

    [UIOnClick("ContinueButton")]
    private void OnContinueClick()
    {
        Hide();
        _onContinue?.Invoke();
    }
}

/// <summary>Shows a tool that the player carries. It can't be clicked.</summary>
[UIController("UI/Panel/Location/pfInventorySlot@embeded")]
public sealed class ProgressInventoryItem : SceneComponent
{
    [UIObjectBinding("BorderSlotActive")] private SceneObject _borderSlotActive = null!;
    [UIObjectBinding("BorderSlotDefault")] private SceneObject _borderSlotDefault = null!;
    [UIComponentBinding("ItemSlot")] private IconElement _icon = null!;

    /// <summary>
    /// Exactly one of the two borders is active after each set.
    /// </summary>
    public bool Selected { set => (_borderSlotActive.Active, _borderSlotDefault.Active) = (value, !value); }

    public string? ToolIcon { set => _icon.Icon = value; }

    [UICreated]
    private void Init(SessionInventorySlot slot)
    {
        Selected = false;
        // A slot without a tool passes null as its icon.
        ToolIcon = slot.Tool?.IconId;
    }
}
