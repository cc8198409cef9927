namespace Noxel.Quest;

/// <summary>Shows all quests of this game, and how far the player has come with them.</summary>
[UIController("UI/Quest/Dialog/pfQuestInfoDialog@embeded")]
[UIDialogFog("UI/Dialog/Fog/pfShadowFog@embeded")]
public sealed class QuestInfoDialog : StandardDialog
{
    private readonly Listening _listening = new();
    [Inject] private QuestManager _questManager = null!;
    [Inject] private UIService _uiService = null!;
    [Inject] private L10nService _l10nService = null!;
    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    [UIObjectBinding("Ways")] private SceneObject _ways = null!;
    [UIObjectBinding("Extras")] private SceneObject _extras = null!;
    [UIObjectBinding("ExtrasTitle")] private SceneObject _extrasTitle = null!;

    protected override void OnDestroyed() => _listening.End();

    [UICreated]
    private void Init()
    {
        // The game isn't paused behind the list, so the monster may strike.
        _listening.To<HitEvent>(_world.Require(), HitEvent.BEFORE_HIT, _ => Hide());
        _extras.Active = _extrasTitle.Active = _questManager.Quests.Any(quest => !quest.Main);
        foreach (var quest in _questManager.Quests)
            _uiService.Create<QuestTaskPanel>(UiModel.Create<QuestTaskPanel>(quest.Title, quest.GetCompletedStepsCount(), quest.Steps.Count)
                .Container(quest.Main ? _ways : _extras)).Done(panel => panel.Left = NameLeft(quest));
    }

    [UIOnClick("ExitButton")]
    private void OnExitClick() => Hide();

    /// <summary>Names the steps that are left. Things that the player hasn't found yet aren't given away.</summary>
    private string NameLeft(Quest quest) => quest.Steps.Exists(step => step.Seen || step.Completed)
        ? string.Join(" · ", quest.Steps.Where(step => !step.Completed).OrderByDescending(step => step.Seen).Select(step => step.Seen ? NameOf(step) : "…").Distinct())
        : _l10nService.Message("#quests_unseen");

    private string NameOf(QuestStep step) => _l10nService.Message($"#quest_step_{step.TargetId}_{step.TargetState.GetName()}");
}

[UIController("UI/Quest/Dialog/pfQuestInfo@embeded")]
public class QuestInfoPanel : SceneComponent
{
    [UITextBinding("Title")] private TextBinding _title = null!;
    [UITextBinding("ProgressLabel")] private TextBinding _progressLabel = null!;
    [UIComponentBinding("ProgressBar")] private Slider _progressBar = null!;
    [UIObjectBinding("Toggle")] private SceneObject _toggle = null!;

    [UICreated]
    private void Init(string title, int completed, int all)
    {
        _title.Text = title;
        _progressLabel.Text = $"{completed}/{all}";
        _progressBar.Value = all > 0 ? 100f * completed / all : 0;
        _toggle.Active = completed == all;
    }
}

/// <summary>A quest in the list, with the names of the steps that are left.</summary>
[UIController("UI/Quest/Dialog/pfQuestTask@embeded")]
public sealed class QuestTaskPanel : QuestInfoPanel
{
    [UITextBinding("Left")] private TextBinding _left = null!;

    public string Left { set => _left.Text = value; }
}
