namespace Engine;

/// <summary>Recognises one or more short touches in one place.</summary>
public sealed class TapRecogniser : Recogniser
{
    private const float MostUnits = 0.15f;
    private const float MostSeconds = 0.4f;

    private int _taps;
    private float _changeTime;
    private Vector2 _firstTap;

    public int Taps { get; set; } = 1;

    /// <summary>Also reports when the finger goes down.</summary>
    public bool ReportBegan { get; set; }

    // A second finger is tracked only to notice that this is no tap.
    private protected override int MostTouches => 2;

    public override void Reset()
    {
        base.Reset();
        _taps = 0;
    }

    private protected override void Recognise()
    {
        if (Tracked.Count > 1)
        {
            Fail();
            return;
        }
        if (Tracked[0].Phase == TouchPhase.Began) Begin();
        if (Units(Focus - StartFocus) > MostUnits || Clock.RealTime - _changeTime > MostSeconds)
        {
            Fail();
        }
        else if (AllEnded)
        {
            _taps++;
            _changeTime = Clock.RealTime;
            if (_taps < Taps)
            {
                Set(GestureState.EndPending);
                return;
            }
            _taps = 0;
            Set(GestureState.Ended);
        }
    }

    private protected override void Wait()
    {
        if (State != GestureState.EndPending || Clock.RealTime - _changeTime <= MostSeconds) return;
        Fail();
        Reset();
    }

    private void Begin()
    {
        // A tap far away from the first one starts counting again.
        if (_taps > 0 && Units(Focus - _firstTap) > 2 * MostUnits) _taps = 0;
        if (_taps == 0) _firstTap = Focus;
        _changeTime = Clock.RealTime;
        if (ReportBegan) Set(GestureState.Began);
    }

    private void Fail()
    {
        _taps = 0;
        Set(GestureState.Failed);
    }
}
