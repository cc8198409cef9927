/*
 * Compares the distance between two fingers with the previous one to get the factor, and with the
 * one at the start to decide when the gesture begins.
 */
namespace Engine;

/// <summary>Recognises two fingers that move apart or together.</summary>
public sealed class ScaleRecogniser : Recogniser
{
    private const float Threshold = 0.05f;

    private float _startDistance;

    public float ZoomSpeed { get; set; } = 3;

    /// <summary>Change of the distance since the previous report, as a factor; 1 = no change.</summary>
    public float Scale { get; private set; } = 1;

    private protected override int LeastTouches => 2;
    private protected override int MostTouches => 2;

    private protected override void Recognise()
    {
        var (a, b) = (Tracked[0], Tracked[1]);
        var (distance, before) = (Vector2.Distance(a.Position, b.Position), Vector2.Distance(a.Previous, b.Previous));
        if (a.Phase == TouchPhase.Began || b.Phase == TouchPhase.Began) _startDistance = distance;
        // Growing from 100 to 110 at speed 3 gives 1 + 0.1 * 3 = 1.3; a previous distance of zero
        // gives 1 to avoid dividing by it.
        Scale = before > 0 ? 1 + (distance / before - 1) * ZoomSpeed : 1;
        // Measuring from the start lets slow movements add up to the threshold.
        if (State == GestureState.Possible && MathF.Abs(distance - _startDistance) * GestureHost.UnitsPerPixel >= Threshold) Set(GestureState.Began);
        if (State is GestureState.Began or GestureState.Executing && distance != before) Set(GestureState.Executing);
        if (a.Phase == TouchPhase.Ended || b.Phase == TouchPhase.Ended) Set(State == GestureState.Executing ? GestureState.Ended : GestureState.Failed);
    }
}
