namespace Vantor.Qor.Client.Util;

/// <summary>Calls back at an interval, whenever its owner updates it. The game doesn't use this class.</summary>
public sealed class SimpleTimer : IDisposable
{
    private double _interval;
    private double _lastRun;

    public event Action? Elapsed;

    public bool Enabled { get; set; }

    public double Interval
    {
        get => _interval;
        set
        {
            _interval = value;
            Update();
        }
    }

    public void Update()
    {
        var now = (DateTime.Now - DateTime.UnixEpoch).TotalMilliseconds;
        if (!Enabled || now < _lastRun + _interval) return;
        Elapsed?.Invoke();
        _lastRun = now;
    }

    public void Dispose()
    {
        Enabled = false;
        Elapsed = null;
    }
}
