namespace Engine;

/// <summary>Where a state stands in its clip, and which of its events come next.</summary>
/// <param name="from">Share of the clip at which the state begins. The events before that are still sent.</param>
internal struct Playhead(ClipState? clip, double from = 0)
{
    /// <summary>The sum of frame times may miss a round number by a little. Without this tolerance an event would then come a frame late.</summary>
    public const double Rounding = 1e-6;

    private double _time = from;
    private int _pass = 0, _event = 0;

    public ClipState? Clip { get; } = clip;

    /// <summary>How many times the clip has been played, with fractions. It keeps growing in a loop.</summary>
    public readonly double Time => _time;

    public readonly AnimatorState State => Clip == null ? default : new AnimatorState(Clip.Hash, (float)_time, Clip.Length);

    /// <summary>Whether the clip has come to its end, so that the pose stays as it is.</summary>
    public readonly bool Ended => Clip is { Loop: false } && _time >= 1 - Rounding;

    /// <summary>Seconds into the clip.</summary>
    public readonly float Seconds => (float)(Clip!.Loop ? _time - Math.Floor(_time) : Math.Min(_time, 1)) * Clip.Length;

    /// <summary>Lets time pass and collects the events that it passes over, each once per pass and in order.</summary>
    public void Advance(double seconds, List<ClipEvent>? events)
    {
        _time += seconds * Clip!.Speed / Clip.Length;
        if (events == null || Clip.Events.Length == 0) return;
        while ((_pass == 0 || Clip.Loop) && _pass + Clip.Events[_event].At <= _time + Rounding)
        {
            events.Add(Clip.Events[_event]);
            if (++_event < Clip.Events.Length) continue;
            _event = 0;
            _pass++;
        }
    }
}
