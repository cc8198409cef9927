/*
 * Carries the data for one quest progress notification, with a builder that writes into a single
 * model and hands it out through Get. NotificationService reads the panel type and the timeout
 * from it and passes the model on to the panel.
 */
namespace Noxel.Notification.Model;

/// <summary>How far a quest has come.</summary>
public sealed class QuestProgressNotification
{
    public int CurrentProgress { get; internal set; }
    public int MaxProgress { get; internal set; }
    public string? Message { get; internal set; }
    /// <summary>
    /// Seconds on the screen; with 0 no timer is started and the notification stays until it is
    /// hidden.
    /// </summary>
    public int Timeout { get; internal set; } = AlertNotification.DEFAULT_TIMEOUT;
    public Type PanelController { get; internal set; } = typeof(QuestNotificationPanel);

    public static QuestProgressNotificationBuilder Create(int currentProgress, int maxProgress, string title) => new(currentProgress, maxProgress, title);
}

public sealed class QuestProgressNotificationBuilder(int currentProgress, int maxProgress, string title)
{
    private readonly QuestProgressNotification _model = new() { CurrentProgress = currentProgress, MaxProgress = maxProgress, Message = title };

    public QuestProgressNotificationBuilder Timeout(int seconds)
    {
        _model.Timeout = seconds;
        return this;
    }

    public QuestProgressNotificationBuilder Controller(Type panelController)
    {
        _model.PanelController = panelController;
        return this;
    }

    /// <summary>
    /// Hands out the builder's own model, so later builder calls still change it.
    /// </summary>
    public QuestProgressNotification Get() => _model;
}
