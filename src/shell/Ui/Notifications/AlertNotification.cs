namespace Noxel.Notification.Model;

/// <summary>A message that slides in from the top.</summary>
public sealed class AlertNotification
{
    public const int DEFAULT_TIMEOUT = 5;

    public string Message { get; internal set; } = "";

    /// <summary>Seconds on the screen; 0 stays until the player swipes it away.</summary>
    public int Timeout { get; internal set; } = DEFAULT_TIMEOUT;
    public Type PanelController { get; internal set; } = typeof(AlertNotificationPanel);

    public static AlertNotificationBuilder Create(string message) => new(message);
}

public sealed class AlertNotificationBuilder(string message)
{
    private readonly AlertNotification _model = new() { Message = message };

    public AlertNotificationBuilder Controller(Type panelController)
    {
        _model.PanelController = panelController;
        return this;
    }

    public AlertNotificationBuilder Timeout(int seconds)
    {
        _model.Timeout = seconds;
        return this;
    }

    public AlertNotification Get() => _model;
}
