/*
 * Strike takes the number of strokes from the session, and OnUpdate works it off one sound at a
 * time; another Strike starts the count afresh.
 */
namespace Noxel.Location;

/// <summary>The clock in the hall. It strikes the number of the day.</summary>
[Needs(typeof(SoundExtensionComponent))]
public sealed class DayClock : SceneComponent
{
    private const string StrikeSound = "Audio/Sound/DayStrike";
    private const float StrokeTime = 2;

    [Inject] private SessionRepository _sessionRepo = null!;
    private int _strokes;
    private float _nextTime;

    public void Strike() => (_strokes, _nextTime) = (_sessionRepo.Require().DayCount, Clock.Time);

    protected override void OnCreated() => AppContext.Inject(this);

    protected override void OnUpdate()
    {
        if (_strokes == 0 || Clock.Time < _nextTime) return;
        _strokes--;
        // Adds to the planned time, not the current one, so late frames don't stretch the rhythm:
        // 10, 12, 14.
        _nextTime += StrokeTime;
        Object.Get<SoundExtensionComponent>()!.PlaySound(StrikeSound);
    }
}
