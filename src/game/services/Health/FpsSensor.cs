/*
 * Samples the frame rate about once a second and answers questions about the latest samples.
 * OnUpdate closes a sample when its time is up, stores it and calls Begin for the next one.
 */
namespace Noxel.Monitoring;

/// <summary>Counts the frames of each second of the last minute. A minimised window counts nothing.</summary>
public sealed class FpsSensor : SceneComponent
{
    private const int LongestHistory = 60;

    private readonly List<float> _history = [];
    private float _nextSampleTime, _lastFps;
    private int _lastFrame;
    private bool _paused;

    /// <summary>
    /// Holds the last finished sample, and 0 until there is one.
    /// </summary>
    public float GetCurrentFps() => _lastFps;

    /// <summary>-1 before the first second is over.</summary>
    public float GetAvgFps(int secondsInterval) => Last(secondsInterval).DefaultIfEmpty(-1).Average();

    public float GetMinFps(int secondsInterval) => Last(secondsInterval).DefaultIfEmpty(-1).Min();

    public float GetMaxFps(int secondsInterval) => Last(secondsInterval).DefaultIfEmpty(-1).Max();

    protected override void OnCreated() => Begin();

    protected override void OnAppPause(bool paused)
    {
        // Both pausing and resuming restart the sample, so time spent paused never enters a frame
        // rate.
        _paused = paused;
        Begin();
    }

    protected override void OnUpdate()
    {
        var late = Clock.RealTime - _nextSampleTime;
        if (_paused || late < 0) return;
        // A frame rarely lands exactly on the second, so the count is divided by the time really
        // passed: 45 frames with the sample closed 0.5 s late give 45 / 1.5 = 30.
        _lastFps = (Clock.Frame - _lastFrame) / (1 + late);
        if (_history.Count == LongestHistory) _history.RemoveAt(0);
        _history.Add(_lastFps);
        Begin();
    }

    private void Begin() => (_nextSampleTime, _lastFrame) = (Clock.RealTime + 1, Clock.Frame);

    /// <summary>
    /// Takes one entry per finished sample, so asking for more than 60 yields at most 60.
    /// </summary>
    private IEnumerable<float> Last(int seconds) => _history.TakeLast(seconds);
}
