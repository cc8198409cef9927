namespace Noxel.Session.Service;

/// <summary>Counts play time in whole seconds of the device's clock, without pauses.</summary>
internal sealed class PlayClock
{
    private int _pauseStart;
    private int _paused;
    private int _frozen;

    /// <summary>0 before the first start.</summary>
    public int StartTime { get; set; }

    /// <summary>Goes on until the end. A pause that is still open counts as play time.</summary>
    public int Duration => _frozen > 0 ? _frozen : StartTime == 0 ? 0 : TimeUtils.Now() - StartTime - _paused;

    public void Start()
    {
        StartTime = TimeUtils.Now();
        (_pauseStart, _paused, _frozen) = (0, 0, 0);
    }

    public void Pause() => _pauseStart = TimeUtils.Now();

    public void Resume()
    {
        // A pause that began before the start is none of this clock's.
        if (_pauseStart > 0) _paused += TimeUtils.Now() - _pauseStart;
        _pauseStart = 0;
    }

    public void End() => _frozen = Duration;
}
