namespace Engine;

/// <summary>Game time, real time and the device's wall clock. All are kept in whole microseconds, so that rounding errors don't add up.</summary>
public static class Clock
{
    internal const long StepMicros = 20_000;
    private const long LongestFrameMicros = 100_000;

    private static long _game, _gameDelta, _real, _realDelta, _played;
    private static DateTime? _start;

    public static int Frame { get; private set; }

    /// <summary>Game time in seconds. During a physics step it is the time of that step.</summary>
    public static float Time => _game / 1e6f;
    public static float Delta => _gameDelta / 1e6f;
    public static float TimeScale { get; set; } = 1;

    /// <summary>Unscaled seconds since the host started; never goes back.</summary>
    public static float RealTime => _real / 1e6f;
    public static float RealDelta => _realDelta / 1e6f;

    public static DateTime UtcNow => _start is { } start ? start.ToUniversalTime().AddMicroseconds(_real) : DateTime.UtcNow;
    public static DateTime Now => UtcNow.ToLocalTime();

    /// <summary>The device's offset from UTC without daylight saving.</summary>
    public static int ZoneMinutes => (int)TimeZoneInfo.Local.BaseUtcOffset.TotalMinutes;

    /// <summary>
    /// True while the window has lost the focus: the game and its sounds stand still, whatever the time scale. Real time goes
    /// on, and so do loading, web requests and the interface.
    /// </summary>
    internal static bool Still { get; set; }

    internal static long GameMicros => _game;
    internal static long GameDeltaMicros => _gameDelta;
    internal static long RealMicros => _real;
    internal static long RealDeltaMicros => _realDelta;

    /// <summary>Real time, not counting the time while the game stood still. Sounds and videos follow it.</summary>
    internal static long PlayedMicros => _played;

    internal static void Reset(DateTime? start)
    {
        _game = _gameDelta = _real = _realDelta = _played = 0;
        Still = false;
        _start = start;
        Frame = 0;
        TimeScale = 1;
    }

    internal static void Advance(long micros)
    {
        Frame++;
        _realDelta = Math.Max(0, micros);
        _real += _realDelta;
        if (!Still) _played += _realDelta;
        _gameDelta = Still ? 0 : (long)Math.Round(Math.Min(_realDelta, LongestFrameMicros) * (double)Math.Max(0, TimeScale));
        _game += _gameDelta;
    }

    /// <summary>Makes the clock show the time of a physics step until the result is disposed.</summary>
    internal static StepTime InStep(long stepTime)
    {
        var outside = new StepTime(_game, _gameDelta);
        _game = stepTime;
        _gameDelta = StepMicros;
        return outside;
    }

    internal readonly struct StepTime(long game, long delta) : IDisposable
    {
        public void Dispose()
        {
            _game = game;
            _gameDelta = delta;
        }
    }
}
