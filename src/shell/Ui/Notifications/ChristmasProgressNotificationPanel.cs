/*
 * Fills a progress panel from its ChristmasProgressNotification once, when the panel is created.
 * It keeps no reference to the model, so later changes to the model don't reach the screen.
 */
namespace Noxel.Notification.Panel;

[UIController("UI/Challenge/Panel/pfChallengeProgressNotificationPanel@embeded")]
public sealed class ChristmasProgressNotificationPanel : SceneComponent
{
    private const string AnimationParamActive = "Active";
    private const string AnimationStateActive = "ActiveGift";

    [UITextBinding("ChallengeProgressLabel")] private TextBinding _progressLabel = null!;
    [UITextBinding("Title")] private TextBinding _title = null!;
    [UIComponentBinding("ChallengeProgressBar")] private Slider _progressBar = null!;
    [UIComponentBinding("RewardIcon")] private IconElement _rewardIcon = null!;

    [UICreated]
    private void Init(ChristmasProgressNotification model)
    {
        // Progress 3 of 10 reads "3/10", and the bar runs from 0 to 10 with its value at 3.
        _progressLabel.Text = $"{model.CurrentProgress}/{model.MaxProgress}";
        (_progressBar.Min, _progressBar.Max, _progressBar.Value) = (0, model.MaxProgress, model.CurrentProgress);
        // Unlike the message, the icon is assigned even when it is null.
        _rewardIcon.Icon = model.IconReward;
        if (model.Message != null) _title.Text = model.Message;
        if (model.NeedShowEffect) AnimatorTween.Create(Object).SetBool(AnimationParamActive, true, AnimationStateActive).Done();
    }
}
