namespace Engine;

/// <summary>Recognises a finger that stays in one place for some time. The gesture ends when the finger is lifted.</summary>
public sealed class LongPressRecogniser : Recogniser
{
    private const float MostUnits = 0.15f;

    private float _downTime;

    public float MinSeconds { get; set; } = 0.6f;

    private protected override void Recognise()
    {
        if (Tracked[0].Phase == TouchPhase.Began) _downTime = Clock.RealTime;
        if (State == GestureState.Possible)
        {
            if (Units(Focus - StartFocus) > MostUnits)
            {
                Set(GestureState.Failed);
                return;
            }
            if (Clock.RealTime - _downTime >= MinSeconds) Set(GestureState.Began);
            else if (AllEnded) Set(GestureState.Failed);
        }
        if (State is not (GestureState.Began or GestureState.Executing)) return;
        if (AllEnded) Set(GestureState.Ended);
        else if (State == GestureState.Began || Delta != default) Set(GestureState.Executing);
    }
}
