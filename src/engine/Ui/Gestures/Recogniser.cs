namespace Engine;

/// <summary>Recognises one kind of gesture in the touches of the screen. It must be added to the <see cref="GestureHost"/>.</summary>
public abstract class Recogniser
{
    private readonly List<Touch> _touches = [];

    // The gesture is over, but its fingers are still down.
    private bool _spent;

    /// <summary>Raised on each change of the state and each movement while executing.</summary>
    public event Action<Recogniser>? Changed;

    public GestureState State { get; private set; }

    /// <summary>The middle of the touches, in window pixels.</summary>
    public Vector2 Focus { get; private set; }

    /// <summary>Where the gesture started.</summary>
    public Vector2 StartFocus { get; private set; }

    /// <summary>Movement of the focus since the previous report.</summary>
    public Vector2 Delta { get; private set; }

    public IReadOnlyList<Touch> Touches => _touches;

    /// <summary>The gesture can run at the same time as any other. Of the gestures without this setting, only one runs at a time.</summary>
    public bool WithAll { get; set; }

    /// <summary>Whether the recogniser also gets the mouse movements that look around.</summary>
    private protected virtual bool TakesLooking => false;
    private protected virtual int LeastTouches => 1;
    private protected virtual int MostTouches => 1;
    private protected virtual bool KeepsTouches => false;

    private protected List<Touch> Tracked => _touches;
    private protected bool Looking { get; private set; }
    private protected bool AllEnded => _touches.TrueForAll(static touch => touch.Phase == TouchPhase.Ended);

    /// <summary>Forgets the touches. Fingers that are still down are ignored until they touch the screen again.</summary>
    public virtual void Reset()
    {
        _touches.Clear();
        (State, _spent) = (GestureState.Possible, false);
    }

    internal void Step(List<Touch> touches, bool looking, bool othersExecute)
    {
        if (looking && !TakesLooking) touches = _none;
        Looking = looking;
        var fresh = _touches.Count == 0;
        foreach (var touch in touches) Take(touch);
        if (_touches.Count == 0)
        {
            Wait();
            return;
        }
        Measure(fresh);
        if (!_spent && _touches.Count >= LeastTouches)
        {
            if (othersExecute && !WithAll && State != GestureState.Executing) Set(GestureState.Failed);
            else Recognise();
        }
        Settle();
    }

    /// <summary>Updates the state after the touches of this frame.</summary>
    private protected abstract void Recognise();

    /// <summary>Called in frames without touches.</summary>
    private protected virtual void Wait()
    {
    }

    private protected void Set(GestureState state)
    {
        State = state;
        Guard.Raise(Changed, this);
    }

    private protected static float Units(Vector2 pixels) => pixels.Length() * GestureHost.UnitsPerPixel;

    private static readonly List<Touch> _none = [];

    private void Take(Touch touch)
    {
        for (var i = 0; i < _touches.Count; i++)
        {
            if (_touches[i].Id != touch.Id) continue;
            _touches[i] = touch;
            return;
        }
        if (touch.Phase == TouchPhase.Began && _touches.Count < MostTouches) _touches.Add(touch);
    }

    private void Measure(bool fresh)
    {
        Vector2 focus = default, delta = default;
        foreach (var touch in _touches)
        {
            focus += touch.Position;
            delta += touch.Position - touch.Previous;
        }
        (Focus, Delta) = (focus / _touches.Count, delta / _touches.Count);
        if (fresh) StartFocus = Focus - Delta;
    }

    private void Settle()
    {
        _touches.RemoveAll(static touch => touch.Phase == TouchPhase.Ended);
        var over = State is GestureState.Ended or GestureState.Failed;
        if (over && (_touches.Count == 0 || KeepsTouches))
        {
            (State, _spent, StartFocus) = (GestureState.Possible, false, Focus);
        }
        else
        {
            _spent = over;
        }
    }
}
