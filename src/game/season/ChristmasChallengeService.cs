/*
 * Holds the player's state in the season, brings it up to date with the server and decides which
 * notifications and dialogs are due. Initialize loads the state only while a season runs; without
 * it, methods that go through Require throw. Hanging a ball and taking a gift both send a request
 * and copy the answer into the state with UpdateChristmasChallenge. Two flags kept on the device
 * remember whether the invitation was closed and whether a reached level still waits to be looked
 * at.
 */
using System.Globalization;

namespace Noxel.Christmas;

public sealed class ChristmasChallengeEvent(string name, SceneObject? target = null) : GameEvent(name, target)
{
    /// <summary>
    /// Sent by a gift slot once the server has accepted the taking. The slots listen to it, so that
    /// the next gift can become available.
    /// </summary>
    public const string GIFT_TAKEN = "christmasGiftTaken";
}

/// <summary>The season's challenge: the player hangs balls on the tree in the house, which makes it grow and brings him gifts.</summary>
public sealed class ChristmasChallengeService : GameEventDispatcher, INetInitializable
{
    private const string CompleteChristmasChallengeMessage = "#pnlChristmasNotification_win";
    private const string LevelUpMessage = "#pnlChristmasNotification_gift";
    private const string ProgressMessage = "#pnlChristmasNotification_progress";
    private const int NotificationSeconds = 2;

    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<ChristmasChallengeService>();

    [Inject] private ChristmasChallengeEndpoint _endpoint = null!;
    [Inject] private ChristmasTreeBannerRepository _bannerRepository = null!;
    [Inject] private ChristmasTreeLevelUpRepository _levelUpRepository = null!;
    [Inject] private TechSettingsService _techSettingsService = null!;
    [Inject] private NotificationService _notificationService = null!;
    [Inject] private ServerTimeService _serverTimeService = null!;
    [Inject] private IoCProvider<ChristmasChallengeDescriptor> _descriptor = null!;

    /// <summary>Null when there was no season as the game started.</summary>
    public ChristmasChallenge? ChristmasChallenge { get; private set; }

    private ChristmasChallengeDescriptor Descriptor => _descriptor.Require();

    /// <summary>
    /// Both ends are excluded: with a start of 100 and an end of 200, the season runs from 101 to
    /// 199.
    /// </summary>
    private bool IsSeason => Descriptor.Active && _serverTimeService.CurrentServerTime is var now && Descriptor.StartDate < now && now < Descriptor.EndDate;

    public IPromise Initialize()
    {
        // Cleared first, so that a new start outside the season, or a failed request, leaves no
        // old state behind.
        ChristmasChallenge = null;
        return IsSeason ? _endpoint.GetChristmasChallenge().Then(challenge => { ChristmasChallenge = challenge; }) : Promise.Resolved();
    }

    /// <summary>If a season begins while the game runs, the player sees it from the next start on.</summary>
    public bool IsChallengeActive() => ChristmasChallenge != null && IsSeason;

    public bool IsChallengeCompleted() => IsChallengeActive() && Descriptor.IsLastLevel(Require().Level);

    /// <summary>Never negative, also when the season ends while the player looks at the remaining time.</summary>
    public TimeSpan GetRemainingTimeBeforeEndChallenge() => TimeSpan.FromSeconds(Math.Max(0, Descriptor.EndDate - _serverTimeService.CurrentServerTime));

    public bool HasGift(string awardId) => Require().HasGift(awardId);

    /// <summary>
    /// The state is updated before the returned promise resolves, so the caller's handler already
    /// finds the gift with HasGift.
    /// </summary>
    public IPromise TakeGift(int level) => _endpoint.TakeGift(level).Then(UpdateChristmasChallenge);

    /// <summary>
    /// Takes the current level and asks about the next: if level 3 needs 50, level 2 can rise with
    /// 50 but not with 49. The last level is ruled out first, because looking up the level after it
    /// would throw.
    /// </summary>
    public bool CanLevelUp(int progress, int level) => !Descriptor.IsLastLevel(level) && Descriptor.CanLevelUp(level + 1, progress);

    /// <summary>The tree doesn't grow in the player's very first game, which PlayCount already includes.</summary>
    public bool CanLevelUpTreeProgress(int level) =>
        Descriptor.CanLevelUpChristmasTree(level) && _techSettingsService.CurrentTechSettings.PlayCount > 1 && IsChallengeActive();

    /// <summary>
    /// Works only for a level with a tree award. The tree asks CanLevelUpTreeProgress for the level
    /// before it first.
    /// </summary>
    public int GetChristmasTreeByLevel(int level) => int.Parse(Descriptor.Require(level).TreeAward!.Value, CultureInfo.InvariantCulture);

    /// <param name="currentProgress">The progress after a ball was hung on the tree.</param>
    /// <param name="incProgress">What this ball has added to the progress.</param>
    /// <param name="level">The level before this ball was hung up.</param>
    public void IncreaseProgress(int currentProgress, int incProgress, int level)
    {
        // Judged by the tree's own count. The server's answer only supplies the level and progress
        // that the notification shows.
        var canLevelUp = CanLevelUp(currentProgress, level);
        _endpoint.IncreaseProgress(incProgress).Done(challenge =>
        {
            // Must come before the notification, which reads the new level and progress from the
            // state.
            UpdateChristmasChallenge(challenge);
            ShowNotification(canLevelUp, level);
        }, error => _logger.Error("Can't save progress in server", error));
    }

    public void UpdateChristmasChallenge(ChristmasChallenge answer)
    {
        // Copies into the existing object instead of replacing it, so whoever holds the state sees
        // the new values.
        var challenge = Require();
        (challenge.Level, challenge.Progress, challenge.ChristmasTreeLevel) = (answer.Level, answer.Progress, answer.ChristmasTreeLevel);
        // An answer without the list keeps the known gifts, while an empty list replaces them.
        challenge.ChristmasChallengeLog = answer.ChristmasChallengeLog ?? challenge.ChristmasChallengeLog;
    }

    public bool CanShowBannerDialog() =>
        !_bannerRepository.GetOrCreate().ShowedDialog && !_techSettingsService.CurrentTechSettings.IsFirstGame && IsChallengeActive();

    public void MakeBannerDialogShowed()
    {
        var banner = _bannerRepository.GetOrCreate();
        banner.ShowedDialog = true;
        _bannerRepository.Set(banner);
    }

    /// <summary>
    /// ShowNotification raises this flag, and ChristmasProgressDialog lowers it when it opens.
    /// </summary>
    public bool CanShowLevelUpDialog() => _levelUpRepository.GetOrCreate().NeedShowDialog && IsChallengeActive();

    public void LevelUpDialogShowed() => SetNeedShowDialog(false);

    private ChristmasChallenge Require() => ChristmasChallenge ?? throw new InvalidOperationException("There is no season now");

    private void SetNeedShowDialog(bool need)
    {
        var levelUp = _levelUpRepository.GetOrCreate();
        levelUp.NeedShowDialog = need;
        _levelUpRepository.Set(levelUp);
    }

    private void ShowNotification(bool canLevelUp, int level)
    {
        var challenge = Require();
        var atLastLevel = Descriptor.IsLastLevel(challenge.Level);
        // Progress beyond the last level is cut to what that level needs: 104 is shown as 100 if
        // it needs 100.
        var progress = atLastLevel ? Descriptor.GetMinProgressForLevel(challenge.Level) : challenge.Progress;
        // No new level, and there is still one ahead: show the way to it, such as 30 of 50. The
        // second check keeps level + 1 from being looked up after the last level.
        if (!canLevelUp && !Descriptor.IsLastLevel(level))
        {
            _notificationService.ShowChristmasProgressNotification(ChristmasProgressNotification
                .Create(progress, Descriptor.GetMinProgressForLevel(level + 1))
                .Timeout(NotificationSeconds)
                .SetMessage(ProgressMessage)
                .Get());
            return;
        }
        // Reached with a new level, and also with each ball hung after the last one. The equal
        // numbers below show a full bar; only a new level gets the gift or win message.
        SetNeedShowDialog(true);
        _notificationService.ShowChristmasProgressNotification(ChristmasProgressNotification
            .Create(progress, progress)
            .Timeout(NotificationSeconds)
            .SetMessage(!canLevelUp ? ProgressMessage : atLastLevel ? CompleteChristmasChallengeMessage : LevelUpMessage)
            .NeedEffect(true)
            .SetRewardIcon(Descriptor.GetIconByLevel(challenge.Level))
            .Get());
    }
}
