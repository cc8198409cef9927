namespace Engine;

/// <summary>Recognises fingers that move together.</summary>
public sealed class PanRecogniser : Recogniser
{
    /// <summary>How far the fingers must move before the gesture begins, in inches.</summary>
    public float Threshold { get; set; } = 0.2f;

    public int MaxTouches { get; set; } = 1;

    /// <summary>When the gesture ends, fingers that are still down can start the next one.</summary>
    public bool KeepTouches { get; set; }

    private protected override bool TakesLooking => true;
    private protected override int MostTouches => MaxTouches;
    private protected override bool KeepsTouches => KeepTouches;

    private protected override void Recognise()
    {
        if (State == GestureState.Possible)
        {
            // Looking around has no threshold, or small movements of the mouse would be lost.
            if (Delta != default && (Looking || Units(Focus - StartFocus) >= Threshold)) Set(GestureState.Began);
            else if (AllEnded) Set(GestureState.Failed);
        }
        if (State is not (GestureState.Began or GestureState.Executing)) return;
        if (Delta != default) Set(GestureState.Executing);
        if (State == GestureState.Executing && AllEnded) Set(GestureState.Ended);
    }
}
