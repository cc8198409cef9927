using Engine;
using IoC.Attribute;
using IoC.Util;
using Noxel.Location;
using Noxel.Location.Event;
using Noxel.Monster;
using Noxel.Notification.Model;
using Noxel.Notification.Service;
using Noxel.Session.Service;
using ZelkCommons.Event;

namespace Noxel.Player;

/// <summary>
/// Whoever was found in hiding and killed learns in the morning what gave him away. Whom it saw climb in knows without that.
/// </summary>
public sealed class HidingLessonService : SceneComponent, IWorldServiceInitiable
{
    /// <summary>Seconds from being found to the next morning. Who lives longer got away.</summary>
    private const float Death = 10;

    private static readonly Dictionary<MonsterState, string> _reasons = new()
    {
        [MonsterState.HEARD_FOOTSTEP] = "#hiding_steps",
        [MonsterState.INVESTIGATING_NOIZE] = "#hiding_noise",
        [MonsterState.PATROLLING] = "#hiding_rounds",
    };

    private readonly Listening _listening = new();
    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    [Inject] private IoCProvider<IterationService> _iterationService = null!;
    [Inject] private NotificationService _notificationService = null!;
    private MonsterState _monsterState;
    private string? _reason;
    private float _foundTime;

    public void Init()
    {
        _listening.To<MonsterStateEvent>(_world.Require(), MonsterStateEvent.CHANGED, evt => _monsterState = evt.MonsterState);
        _listening.To<IterationEvent>(_iterationService.Require(), IterationEvent.STARTED, _ => Tell());
    }

    /// <summary>The monster has looked inside.</summary>
    public void Remember() => (_reason, _foundTime) = (_reasons.GetValueOrDefault(_monsterState), Clock.Time);

    protected override void OnDestroyed() => _listening.End();

    private void Tell()
    {
        if (_reason is { } reason && Clock.Time < _foundTime + Death) _notificationService.ShowAlertNotification(AlertNotification.Create(reason).Get());
        _reason = null;
    }
}
