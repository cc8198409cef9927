/*
 * Carries the data for one notification about progress, together with the builder that fills it.
 * Create starts a builder with the two numbers, the chained calls write into its single model, and
 * Get hands that model out. NotificationService then uses PanelController to choose the panel and
 * Timeout for its time on the screen, and passes the whole model to the panel.
 */
namespace Noxel.Notification.Model;

/// <summary>How far the season's tree has grown.</summary>
public sealed class ChristmasProgressNotification
{
    public int CurrentProgress { get; internal set; }
    public int MaxProgress { get; internal set; }
    /// <summary>
    /// With null the panel leaves its title as it is.
    /// </summary>
    public string? Message { get; internal set; }
    public string? IconReward { get; internal set; }

    /// <summary>Whether an animation draws attention to a new gift.</summary>
    public bool NeedShowEffect { get; internal set; }
    public int Timeout { get; internal set; } = AlertNotification.DEFAULT_TIMEOUT;
    /// <summary>
    /// A replacement has to accept this model when it is created, because NotificationService
    /// passes the model itself as the parameter.
    /// </summary>
    public Type PanelController { get; internal set; } = typeof(ChristmasProgressNotificationPanel);

    public static ChristmasProgressNotificationBuilder Create(int currentProgress, int maxProgress) => new(currentProgress, maxProgress);
}

public sealed class ChristmasProgressNotificationBuilder(int currentProgress, int maxProgress)
{
    private readonly ChristmasProgressNotification _model = new() { CurrentProgress = currentProgress, MaxProgress = maxProgress };

    public ChristmasProgressNotificationBuilder Timeout(int seconds) => With(() => _model.Timeout = seconds);

    public ChristmasProgressNotificationBuilder Controller(Type panelController) => With(() => _model.PanelController = panelController);

    public ChristmasProgressNotificationBuilder SetRewardIcon(string? icon) => With(() => _model.IconReward = icon);

    public ChristmasProgressNotificationBuilder SetMessage(string message) => With(() => _model.Message = message);

    public ChristmasProgressNotificationBuilder NeedEffect(bool needed) => With(() => _model.NeedShowEffect = needed);

    /// <summary>
    /// Returns the same instance on each call, not a copy, so builder calls made afterwards still
    /// change a model that was already handed out.
    /// </summary>
    public ChristmasProgressNotification Get() => _model;

    /// <summary>
    /// Runs the assignment at once and returns the builder, which lets each setter be a single
    /// expression.
    /// </summary>
    private ChristmasProgressNotificationBuilder With(Action set)
    {
        set();
        return this;
    }
}
