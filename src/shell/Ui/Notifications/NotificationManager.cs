using System.Collections;

namespace Noxel.Notification.Service;

/// <summary>Shows the notifications of a screen one after the other. A notification that waits too long is dropped.</summary>
public sealed class NotificationManager : SceneComponent
{
    public const int DEFAULT_TTL = 20;

    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<NotificationManager>();

    private readonly List<UINotification> _notificationList = [];
    private readonly Dictionary<string, int> _excludedTags = [];
    private UINotification? _currentNotification;
    private Routine? _currentNotificationTimeoutRoutine;

    public int MuteCount { get; private set; }

    /// <param name="timeout">Seconds on the screen; with 0 the notification stays.</param>
    /// <param name="livingTime">Seconds that the notification may wait for its turn; with 0 it waits for ever.</param>
    public void AddNotification(SceneObject notificationObject, int timeout, bool canClose, int livingTime)
    {
        if (!Alive)
        {
            _logger.Info($"Notification={notificationObject.Name} created on destroyed screen");
            Destroy(notificationObject);
            return;
        }
        var notification = notificationObject.Add<UINotification>();
        if (canClose) notification.HideDelegate = () => Hide(notification);
        notification.Timeout = timeout;
        notification.ExpirationTime = livingTime == 0 ? float.PositiveInfinity : Clock.RealTime + livingTime;
        var place = (RectTransform)notificationObject.Transform;
        place.SetParent(Transform, false);
        (place.LocalScale, place.AnchoredPosition) = (Vector3.One, Vector2.Zero);
        notification.Muted = IsMuted(notification);
        _notificationList.Add(notification);
    }

    /// <summary>Ends the notification that is shown.</summary>
    public void Hide()
    {
        if (_currentNotification.OrNull() is { } current) Hide(current);
    }

    /// <summary>Ends all notifications of one kind, also those that still wait.</summary>
    public void Hide<T>() where T : class
    {
        foreach (var notification in _notificationList.FindAll(IsOf<T>))
        {
            if (notification == _currentNotification) Hide(notification);
            else Drop(notification);
        }
    }

    /// <summary>Whether one of this kind waits or is shown.</summary>
    public bool HasNotification<T>() where T : class => _notificationList.Exists(IsOf<T>);

    public void MuteNotifications(string excludedTag) => MuteNotifications([excludedTag]);

    /// <summary>Only notifications with one of the tags are still shown.</summary>
    public void MuteNotifications(List<string> excludedTags)
    {
        MuteCount++;
        foreach (var tag in excludedTags) _excludedTags[tag] = MuteCount;
        CheckMuted();
        if (_currentNotification.OrNull() is not { Muted: true } current) return;
        current.Hide(deleteOnComplete: false);
        Forget();
    }

    public void UnMuteNotifications(string includedTag) => UnMuteNotifications([includedTag]);

    public void UnMuteNotifications(List<string> includedTags)
    {
        if (MuteCount <= 0)
        {
            _logger.Warn($"Try to unmute when mute count = {MuteCount}, includedTags=[{string.Join(", ", includedTags)}]");
            return;
        }
        foreach (var tag in includedTags) _excludedTags.Remove(tag);
        MuteCount--;
        CheckMuted();
    }

    protected override void OnUpdate()
    {
        for (var i = _notificationList.Count - 1; i >= 0; i--)
        {
            var notification = _notificationList[i];
            if (notification != _currentNotification && notification.Expired) Drop(notification);
        }
        if (_currentNotification.OrNull() != null) return;
        foreach (var notification in _notificationList)
        {
            if (notification.Muted) continue;
            Show(notification);
            return;
        }
    }

    private static bool IsOf<T>(UINotification notification) where T : class => notification.Object.Get<T>() != null;

    private void Drop(UINotification notification)
    {
        _notificationList.Remove(notification);
        Destroy(notification.Object);
    }

    private void Show(UINotification notification)
    {
        _currentNotification = notification;
        notification.Show();
        if (notification.Timeout > 0) _currentNotificationTimeoutRoutine = Run(HideLater(notification));
    }

    private IEnumerator HideLater(UINotification notification)
    {
        yield return Wait.Real(notification.Timeout);
        Hide(notification);
    }

    /// <summary>Hides the notification only if it is the one shown: a swipe on one that is already sliding out must not end the next.</summary>
    private void Hide(UINotification notification)
    {
        if (notification != _currentNotification) return;
        notification.Hide(deleteOnComplete: true);
        _notificationList.Remove(notification);
        Forget();
    }

    private void Forget()
    {
        _currentNotificationTimeoutRoutine?.Stop();
        _currentNotificationTimeoutRoutine = null;
        _currentNotification = null;
    }

    private void CheckMuted()
    {
        foreach (var notification in _notificationList) notification.Muted = IsMuted(notification);
    }

    private bool IsMuted(UINotification notification) =>
        MuteCount > 0 && !notification.Tags.Exists(tag => _excludedTags.GetValueOrDefault(tag) == MuteCount);
}
