namespace Noxel.Settings.Service;

/// <summary>Tells the player once in a run of the program that his device is muted, since he has to hear the monster.</summary>
public sealed class CheckMuteService : SceneComponent
{
    private const int NotificationSeconds = 5;

    private readonly Listening _listening = new();
    [Inject] private IoCProvider<IterationService> _iterationService = null!;
    [Inject] private NotificationService _notificationService = null!;

    public void Init() => _listening.To<IterationEvent>(_iterationService.Require(), IterationEvent.STARTED, OnIterationCreated);

    protected override void OnDestroyed() => _listening.End();

    private void OnIterationCreated(IterationEvent evt)
    {
        if (!Mixer.DeviceMuted) return;
        _notificationService.ShowAlertNotification(AlertNotification.Create("#notification_muteSound").Timeout(NotificationSeconds).Get());
        _listening.End();
    }
}
