namespace Engine;

/// <summary>
/// A value that goes from one number to another. It ends silently when its target is destroyed, and runs on while the target is
/// inactive. It slows towards its end and follows game time unless told otherwise.
/// </summary>
public sealed class Tween
{
    private static readonly List<Tween> _all = [];

    private readonly EngineObject _target;
    private readonly Action<float>? _set;
    private readonly float _from, _to;
    private readonly long _length;
    private readonly int _born = Clock.Frame;
    private long _passed;
    private Ease _ease = Engine.Ease.OutQuad;
    private bool _real;
    private Action? _then;

    private Tween(EngineObject target, float from, float to, float seconds, Action<float>? set)
    {
        (_target, _from, _to, _set) = (target, from, to, set);
        _length = (long)Math.Round(Math.Max(0, seconds) * 1e6);
        _all.Add(this);
    }

    public bool Running { get; private set; } = true;

    public static Tween Value(EngineObject target, float from, float to, float seconds, Action<float> set) => new(target, from, to, seconds, set);

    /// <summary>Changes nothing, but waits and then calls what <see cref="Then"/> has added.</summary>
    public static Tween Delay(EngineObject target, float seconds) => new(target, 0, 0, seconds, null);

    public static Tween LocalY(Transform target, float to, float seconds) =>
        Value(target, target.LocalPosition.Y, to, seconds, y => target.LocalPosition = target.LocalPosition with { Y = y });

    public static Tween MoveX(RectTransform target, float to, float seconds) =>
        Value(target, target.AnchoredPosition.X, to, seconds, x => target.AnchoredPosition = target.AnchoredPosition with { X = x });

    public static Tween MoveY(RectTransform target, float to, float seconds) =>
        Value(target, target.AnchoredPosition.Y, to, seconds, y => target.AnchoredPosition = target.AnchoredPosition with { Y = y });

    public static Tween Fade(Graphic target, float alpha, float seconds) =>
        Value(target, target.Color.A, alpha, seconds, a => target.Color = target.Color.WithAlpha(a));

    /// <summary>Changes the size that a layout gives the element.</summary>
    public static Tween Preferred(LayoutElement target, Vector2 size, float seconds)
    {
        var from = new Vector2(target.PreferredWidth, target.PreferredHeight);
        return Value(target, 0, 1, seconds, t =>
        {
            var now = from + (size - from) * t;
            (target.PreferredWidth, target.PreferredHeight) = (now.X, now.Y);
        });
    }

    public static void KillAll(EngineObject target)
    {
        foreach (var tween in _all)
        {
            if (ReferenceEquals(tween._target, target)) tween.Kill();
        }
    }

    public Tween Ease(Ease ease)
    {
        _ease = ease;
        return this;
    }

    /// <summary>Makes the tween go on while the game is paused.</summary>
    public Tween Real()
    {
        _real = true;
        return this;
    }

    /// <summary>Called once at the end, not after <see cref="Kill"/>.</summary>
    public Tween Then(Action done)
    {
        _then += done;
        return this;
    }

    /// <summary>Stops the tween and leaves the value where it is.</summary>
    public void Kill() => Running = false;

    /// <summary>A tween that starts during the pass takes its first step in the next frame.</summary>
    internal static void Pass()
    {
        var kept = 0;
        var count = _all.Count;
        for (var i = 0; i < count; i++)
        {
            var tween = _all[i];
            if (tween._born < Clock.Frame) tween.TryStep();
            if (tween.Running) _all[kept++] = tween;
        }
        _all.RemoveRange(kept, count - kept);
    }

    internal static void Clear() => _all.Clear();

    private void TryStep()
    {
        try
        {
            Step();
        }
        catch (Exception error)
        {
            Running = false;
            Log.Exception(error, _target);
        }
    }

    private void Step()
    {
        if (!_target.Alive) Running = false;
        if (!Running) return;
        _passed += _real ? Clock.RealDeltaMicros : Clock.GameDeltaMicros;
        var ended = _passed >= _length;
        // Before the callbacks: they may start the next tween on the same target, or fail.
        if (ended) Running = false;
        _set?.Invoke(ended ? _to : _from + (_to - _from) * _ease.At((float)((double)_passed / _length)));
        if (ended) _then?.Invoke();
    }
}
