/*
 * Shows the levels' gifts along the progress bar and lets the player open them.
 * ChristmasSlotGiftPanel creates one item for its level, above or below the bar; ChristmasSlotItem
 * holds the whole behaviour, and its two subclasses only choose the template. A click asks the
 * server for the gift, and its success sends GIFT_TAKEN through ChristmasChallengeService. Each
 * item then works out its state anew, which is how the next gift becomes available.
 */
namespace Noxel.Christmas.UI;

/// <summary>One level on the progress bar. The gifts hang above and below the bar by turns.</summary>
[UIController("UI/Challenge/Panel/pfSlotContainer@embeded")]
public sealed class ChristmasSlotGiftPanel : SceneComponent
{
    [Inject] private UIService _uiService = null!;
    [UITextBinding("pfChallengeLabelTop")] private TextBinding _topLabel = null!;
    [UITextBinding("pfChallengeLabelBottom")] private TextBinding _bottomLabel = null!;
    [UIObjectBinding("SlotTop")] private SceneObject _top = null!;
    [UIObjectBinding("SlotBottom")] private SceneObject _bottom = null!;

    [UICreated]
    private void Init(ChristmasLevelDescriptor level)
    {
        // The label goes on the side opposite the gift: level 3 hangs above with its number below,
        // level 4 the other way round.
        var even = level.LevelId % 2 == 0;
        (even ? _topLabel : _bottomLabel).Text = level.Progress.ToString();
        _uiService.Create(UiModel.Create(even ? typeof(ChristmasSlotBottomItem) : typeof(ChristmasSlotTopItem), level).Container(even ? _bottom : _top)).Done();
    }
}

/// <summary>A gift: still far away, the next to come, ready to be opened, or taken.</summary>
public abstract class ChristmasSlotItem : SceneComponent
{
    /// <summary>Marks a text as the key of a translation.</summary>
    public const string PREFIX = "#";
    private const string ParamTaken = "taken";
    private const string ParamUnlocked = "unlocked";
    private const string ParamProgress = "progress";
    private const string StateTaken = "Taken";
    private const string StateUnlocked = "Unlocked";
    private const string StateProgress = "Progress";

    /// <summary>How many buttons fly to the counter, however many the gift holds.</summary>
    private const int FlyingButtons = 10;

    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<ChristmasSlotItem>();

    private readonly Listening _listening = new();
    [Inject] private ChristmasChallengeService _challengeService = null!;
    [Inject] private ChristmasChallengeDescriptor _descriptor = null!;
    [Inject] private ErrorService _errorService = null!;
    [Inject] private AwardService _awardService = null!;
    [Inject] private IoCProvider<DialogManager> _dialogManager = null!;
    [Inject] private DropService _dropService = null!;
    [UIComponentBinding("GiftIcon")] private IconElement _icon = null!;
    [UITextBinding("Description")] private TextBinding _description = null!;
    [UIComponentBinding("Button")] private Button _button = null!;
    private ChristmasLevelDescriptor _level = null!;
    private AwardDescriptor _award = null!;

    /// <summary>
    /// The service outlives the slot and would otherwise go on calling UpdateState on a destroyed
    /// one.
    /// </summary>
    protected override void OnDestroyed() => _listening.End();

    [UICreated]
    private void Init(ChristmasLevelDescriptor level)
    {
        _level = level;
        // Fails at once, because both the state and the taking of the gift depend on the award.
        _award = level.GetAward() ?? throw new InvalidOperationException($"Level {level.LevelId} gives nothing");
        _icon.Icon = level.IconPath;
        _description.Text = PREFIX + level.Title;
        UpdateState();
        _listening.To<ChristmasChallengeEvent>(_challengeService, ChristmasChallengeEvent.GIFT_TAKEN, _ => UpdateState());
    }

    /// <summary>The player must open the gifts in their order.</summary>
    private void UpdateState()
    {
        // Locked first, so that each early return below leaves the button locked.
        _button.Interactable = false;
        // The first level has nothing to open and counts as taken from the start.
        if (_descriptor.IsFirstLevel(_level.LevelId) || _challengeService.HasGift(_award.AwardId))
        {
            Show(ParamTaken, StateTaken);
            return;
        }
        // Looks up the id one lower, so the levels' ids must follow each other without gaps.
        var previous = _descriptor.GetPreviousLevel(_level.LevelId);
        // The gift before this one is still closed, so the slot keeps the look it has. If only
        // gift 2 is taken, slot 3 goes on to the check below and slot 4 stops here. Level 2
        // needn't wait, as the first level has no gift to open.
        if (!_descriptor.IsFirstLevel(previous.LevelId) && !_challengeService.HasGift(previous.GetAward()!.AwardId)) return;
        _button.Interactable = _challengeService.ChristmasChallenge!.Progress >= _level.Progress;
        if (_button.Interactable) Show(ParamUnlocked, StateUnlocked);
        else Show(ParamProgress, StateProgress);
    }

    private void Show(string look, string state) => AnimatorTween.Create(Object).SetBool(look, true, state).Done();

    [UIOnClick("Button")]
    private void OnClickTakeGift()
    {
        // Locked until the answer comes, so that a second click can't send another request. After
        // a success UpdateState keeps it locked; after an error it is released.
        _button.Interactable = false;
        _challengeService.TakeGift(_level.LevelId).Done(OnTaken, error =>
        {
            _errorService.HandleError(error);
            _logger.Error("Can't take the christmas gift", error);
            // The slot may be destroyed before the error arrives.
            if (Alive) _button.Interactable = true;
        });
    }

    private void OnTaken()
    {
        // The state already contains the gift here, so the listening slots see it as taken. This
        // and the award come before the Alive check, because the server has given the gift even if
        // the dialog was closed.
        _challengeService.Dispatch(new ChristmasChallengeEvent(ChristmasChallengeEvent.GIFT_TAKEN));
        _awardService.ApplyAward(_award);
        // The player may have left the dialog meanwhile.
        if (!Alive) return;
        // Money is shown by flying buttons alone; other gifts get a dialog that tells what was
        // inside.
        if (_award.AwardType == AwardType.MONEY) _dropService.ShowDrop(new Drop(DropType.BUTTONS, FlyingButtons), Object);
        else _dialogManager.Require().ShowModal<ChristmasRewardDialog>(_level);
    }
}

/// <summary>
/// Used for odd levels.
/// </summary>
[UIController("UI/Challenge/Panel/pfChallengeGiftTopPanel@embeded")]
public sealed class ChristmasSlotTopItem : ChristmasSlotItem;

/// <summary>
/// Used for even levels.
/// </summary>
[UIController("UI/Challenge/Panel/pfChallengeGiftBottomPanel@embeded")]
public sealed class ChristmasSlotBottomItem : ChristmasSlotItem;
