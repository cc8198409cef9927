namespace Engine;

/// <summary>Passes the touches of the screen to the recognisers, in the order in which they were added.</summary>
public static class GestureHost
{
    private static readonly List<Recogniser> _recognisers = [];
    private static readonly List<Touch> _touches = [];
    private static readonly HashSet<int> _withheld = [];
    private static readonly List<UiHit> _hits = [];

    /// <summary>Touches on interface objects that have a component of these types, or stand below one, don't reach the recognisers.</summary>
    public static HashSet<Type> Blocking { get; } = [];

    /// <summary>Asked for each interface object under a new touch: true withholds the touch, false lets it through, null leaves it to <see cref="Blocking"/>.</summary>
    public static Func<SceneObject, bool?>? Capture { get; set; }

    /// <summary>Recognisers measure in inches.</summary>
    public static float UnitsPerPixel => 1f / Display.Dpi;

    // These let the game add touches that come from no device.
    public static Func<int>? ExtraCount { get; set; }
    public static Func<int, Touch>? ExtraTouch { get; set; }
    public static Action? ExtraUpdate { get; set; }
    public static Action? ExtraReset { get; set; }

    public static void Add(Recogniser recogniser)
    {
        if (!_recognisers.Contains(recogniser)) _recognisers.Add(recogniser);
    }

    public static void Remove(Recogniser recogniser)
    {
        recogniser.Reset();
        _recognisers.Remove(recogniser);
    }

    /// <summary>Cancels all gestures.</summary>
    public static void Reset()
    {
        foreach (var recogniser in _recognisers) recogniser.Reset();
        ExtraReset?.Invoke();
    }

    internal static void Process()
    {
        if (_recognisers.Count == 0) return;
        ExtraUpdate?.Invoke();
        _touches.Clear();
        var looking = MouseTouch.Read(out var mouse);
        if (mouse.Phase != TouchPhase.Unknown) Take(mouse);
        for (var i = 0; i < (ExtraCount?.Invoke() ?? 0); i++)
        {
            if (ExtraTouch?.Invoke(i) is { Phase: not TouchPhase.Unknown } extra) Take(extra);
        }
        // By index, because a listener may add or remove recognisers.
        for (var i = 0; i < _recognisers.Count; i++)
        {
            var recogniser = _recognisers[i];
            recogniser.Step(_touches, looking, OthersExecute(recogniser));
        }
    }

    internal static void Clear()
    {
        _recognisers.Clear();
        _withheld.Clear();
        Blocking.Clear();
        MouseTouch.Reset();
        (Capture, ExtraCount, ExtraTouch, ExtraUpdate, ExtraReset) = (null, null, null, null, null);
    }

    private static bool OthersExecute(Recogniser recogniser)
    {
        foreach (var other in _recognisers)
        {
            if (other.State == GestureState.Executing && !other.WithAll && other != recogniser) return true;
        }
        return false;
    }

    private static void Take(Touch touch)
    {
        if (touch.Phase == TouchPhase.Began)
        {
            _withheld.Remove(touch.Id);
            if (IsWithheld(touch.Position)) _withheld.Add(touch.Id);
            _hits.Clear();
        }
        if (!_withheld.Contains(touch.Id)) _touches.Add(touch);
    }

    private static bool IsWithheld(Vector2 pixel)
    {
        UiInput.HitsAt(pixel, _hits);
        foreach (var hit in _hits)
        {
            if (Capture?.Invoke(hit.Object) is { } answer) return answer;
            if (Blocking.Count > 0 && IsBlocked(hit.Object)) return true;
        }
        return false;
    }

    private static bool IsBlocked(SceneObject o)
    {
        foreach (var type in Blocking)
        {
            if (o.InParents(type) != null) return true;
        }
        return false;
    }
}
