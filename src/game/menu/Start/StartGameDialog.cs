/*
 * Offers the levels as tabs, describes the selected one and starts a session with the chosen
 * options. Init creates a panel for each level and adds it as a tab; selecting a tab leads through
 * OnTabSelected to UpdateContent, which replaces the texts and sets the lock. The selected level
 * is kept in _currentLevelDifficulty, from which the deny reason and the new session are made. A
 * start may pass through the skin dialog first.
 */
namespace Noxel.Menu.UI;

/// <summary>The player chooses a level. Locked ones say why.</summary>
[UIController("UI/StartGameOption/pfStartGameDialogOption@embeded")]
public sealed class StartGameDialog : StandardDialog
{
    private const string LevelDifficultyTabGroup = "TabContainer";

    /// <summary>
    /// Filled as the panels load, and searched by object to get from a selected tab back to its
    /// level.
    /// </summary>
    private readonly List<GameSettingPanel> _panels = [];
    /// <summary>
    /// The texts of the level now shown, kept so that the next selection can destroy them.
    /// </summary>
    private readonly List<ItemTextPanel> _descriptions = [];
    [Inject] private IoCProvider<DialogManager> _dialogManager = null!;
    [Inject] private SessionService _sessionService = null!;
    [Inject] private ConditionService _conditionService = null!;
    [Inject] private UIService _uiService = null!;
    [Inject] private SessionBuilder _sessionBuilder = null!;
    [Inject] private GameDescriptor _gameDescriptor = null!;
    [Inject] private TechSettingsService _techSettingsService = null!;
    [Inject] private L10nService _l10nService = null!;
    [UIComponentBinding("pfItemSettingToggle")] private ToggleButton _tutorial = null!;
    [UIComponentBinding("pfItemSettingToggleLightHouse")] private ToggleButton _lightHouse = null!;
    [UIComponentBinding(LevelDifficultyTabGroup)] private TabGroup _tabs = null!;
    [UIComponentBinding(LevelDifficultyLockPanel.LOCK_PANEL_NAME, true)] private LevelDifficultyLockPanel LockPanel { get; set; } = null!;
    [UIComponentBinding("StartButtonOptions")] private Button _startButton = null!;
    [UIObjectBinding("TextSettingContainer")] private SceneObject _textContainer = null!;
    [UIObjectBinding("TextFeatureContainer")] private SceneObject _featureContainer = null!;
    [UIObjectBinding("LockBack")] private SceneObject _lockBack = null!;
    /// <summary>
    /// Name of the selected tab, which is its level's name; empty until the first selection.
    /// </summary>
    private string _currentTab = "";
    private LevelDifficulty _currentLevelDifficulty;

    [UICreated]
    private void Init()
    {
        var settings = _techSettingsService.CurrentTechSettings;
        (_tutorial.IsOn, _lightHouse.IsOn) = (settings.IsFirstGame, true);
        // Only preselects a tab; the player can still choose another.
        var chosen = settings.IsFirstGame ? _gameDescriptor.FirstRunLevel : _gameDescriptor.DefaultDifficulty;
        _uiService.Create(UiCollectionModel.Create<GameSettingPanel>(_gameDescriptor.Levels).Container(_tabs).LoadItemCallback<GameSettingPanel>(panel =>
        {
            // Must come before AddTab: if adding a preselected tab raises the selection at once,
            // OnTabSelected has to find the panel in this list.
            _panels.Add(panel);
            _tabs.AddTab(panel.Object, panel.LevelDifficulty == chosen);
        })).Done();
    }

    [UIOnTab(LevelDifficultyTabGroup)]
    private void OnTabSelected(TabElement tab)
    {
        // A click on the tab already selected would otherwise rebuild the texts and replay the
        // lock animation.
        if (_currentTab == tab.Object.Name) return;
        _currentTab = tab.Object.Name;
        UpdateContent(_panels.Find(panel => panel.Object == tab.Object)!);
    }

    private void UpdateContent(GameSettingPanel panel)
    {
        foreach (var description in _descriptions) Destroy(description);
        _descriptions.Clear();
        // Must be set before SetLocked, because GetDenyReason reads this field; otherwise the
        // reason would be that of the level selected before.
        _currentLevelDifficulty = panel.LevelDifficulty;
        SetLocked(panel.Locked);
        Describe(L10nHelper.GetLevelDescription(_currentLevelDifficulty), _textContainer);
        Describe(_gameDescriptor.RequireLevelDescriptor(_currentLevelDifficulty).LevelFeatures, _featureContainer);
    }

    /// <summary>
    /// Each text joins the list only once its creation is done, and that list is what UpdateContent
    /// clears. A null text is accepted and shown as empty.
    /// </summary>
    private void Describe(string? text, SceneObject container) =>
        _uiService.Create<ItemTextPanel>(UiModel.Create<ItemTextPanel>(text).Container(container)).Done(_descriptions.Add);

    /// <summary>
    /// Keeps the start button, the backdrop and the lock panel in step.
    /// </summary>
    private void SetLocked(bool locked)
    {
        _startButton.Interactable = !locked;
        _lockBack.Active = locked;
        // The reason has one sentence for each denied condition, joined by blanks: two denied
        // conditions give two sentences. Each key ends in "_" and the level's name, so the same
        // condition can be worded differently per level.
        if (locked) LockPanel.Lock(GetDenyReason()).Done();
        else LockPanel.Unlock().Done();
    }

    /// <summary>Translated here, since a label translates only the first key in its text.</summary>
    private string GetDenyReason() => string.Join(' ', _conditionService
        .GetDenyConditionTypes(_gameDescriptor.RequireLevelDescriptor(_currentLevelDifficulty).Conditions, null)
        .Select(type => _l10nService.Message($"{L10nHelper.GetLevelLockDescription(type)}_{_currentLevelDifficulty.GetName()}")));

    [UIOnClick("StartButtonOptions")]
    private void OnStartGameClick()
    {
        Hide();
        // With PlayCount 0 and the option on, the skin dialog comes first and is given
        // CreateSession to call; otherwise the session starts right away.
        if (Config.SelectSckin && _techSettingsService.CurrentTechSettings.PlayCount == 0) _dialogManager.Require().ShowModal<SelectSkinDialog>((Action)CreateSession);
        else CreateSession();
    }

    /// <summary>
    /// Reads the level and both toggles when it is called, not when the start button is clicked. A
    /// level without options gets an empty list.
    /// </summary>
    private void CreateSession() => _sessionService.CreateSession(_sessionBuilder.Build(new GameSettings
    {
        LevelDifficulty = _currentLevelDifficulty,
        NeedTutorial = _tutorial.IsOn,
        LightLevel = _lightHouse.IsOn,
        Options = _gameDescriptor.GetLevelOptions(_currentLevelDifficulty) ?? [],
    }));

    [UIOnClick("CloseButton")]
    private void OnCloseButtonClick() => Hide();
}
