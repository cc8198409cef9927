/*
 * Holds the small parts from which StartGameDialog builds its level choice: a tab for each level,
 * a line of text, and the panel with the reason for a lock. They keep little state and decide
 * nothing about each other. The dialog reads the level and the lock from the tab, creates the
 * texts anew for each selected level, and drives the lock panel.
 */
namespace Noxel.Menu.UI;

/// <summary>One level to choose.</summary>
[UIController("UI/StartGameOption/Panel/pfGameSettingTab@embeded")]
public sealed class GameSettingPanel : SceneComponent
{
    [Inject] private ConditionService _conditionService = null!;
    [UIObjectBinding("pfLock")] private SceneObject _lock = null!;
    [UITextBinding("Description")] private TextBinding _description = null!;

    public LevelDifficulty LevelDifficulty { get; private set; }
    /// <summary>
    /// Worked out once in Init and not refreshed, so a condition met later shows only on a newly
    /// created panel.
    /// </summary>
    public bool Locked { get; private set; }

    [UICreated]
    private void Init(LevelDescriptor levelDescriptor)
    {
        LevelDifficulty = levelDescriptor.LevelDifficulty;
        // The dialog tells its tabs apart by name.
        Object.Name = LevelDifficulty.ToString();
        _description.Text = L10nHelper.GetLevelTitle(LevelDifficulty);
        // One result sets both the lock's picture and the property, so the tab and the dialog's
        // start button can't disagree.
        _lock.Active = Locked = !_conditionService.CheckConditions(levelDescriptor.Conditions, null).IsAllowed;
    }
}

/// <summary>A sentence about a level. Destroying this component destroys its object, too.</summary>
[UIController("UI/Panel/pfTextLevelSettingsPanel@embeded")]
public sealed class ItemTextPanel : SceneComponent
{
    [UITextBinding("pfTextLevelSettings")] private TextBinding _text = null!;

    public string Text { get => _text.Text; set => _text.Text = value; }

    /// <summary>
    /// The dialog destroys only the component when it changes texts; without this the old objects
    /// would remain in the container.
    /// </summary>
    protected override void OnDestroyed() => Destroy(Object);

    /// <summary>
    /// A level without a text gives an empty line instead of a null.
    /// </summary>
    [UICreated]
    private void Init(string? text) => Text = text ?? "";
}

/// <summary>Tells why a level can't be played yet.</summary>
[UIController(LOCK_PANEL_NAME)]
public sealed class LevelDifficultyLockPanel : SceneComponent
{
    public const string LOCK_PANEL_NAME = "LevelDifficultyLockPanel";

    [UITextBinding("LockDescription")] private TextBinding _lockDescription = null!;

    public string LockDescriptionText { get => _lockDescription.Text; set => _lockDescription.Text = value; }

    /// <summary>
    /// Sets the text before the animation starts, so the reason is already there when the panel
    /// moves. The promise belongs to the animation.
    /// </summary>
    public IPromise Lock(string lockReason)
    {
        LockDescriptionText = lockReason;
        return AnimatorTween.Create(Object).SetBool("lock", true, "LockProgress");
    }

    public IPromise Unlock() => AnimatorTween.Create(Object).SetBool("lock", false, "UnlockProgress");
}
