/*
 * Sums the signed turn of the line between two fingers and reports a gesture once the sum reaches
 * the threshold in either direction.
 */
namespace Engine;

/// <summary>Recognises two fingers that turn around each other.</summary>
public sealed class RotateRecogniser : Recogniser
{
    private const float Threshold = 0.09f;

    private float _turned;

    /// <summary>Change of the angle since the previous report, in radians.</summary>
    public float AngleDelta { get; private set; }

    private protected override int LeastTouches => 2;
    private protected override int MostTouches => 2;

    private protected override void Recognise()
    {
        var (a, b) = (Tracked[0], Tracked[1]);
        // A newly landed finger restarts the sum, so an earlier pair's turning doesn't count.
        if (a.Phase == TouchPhase.Began || b.Phase == TouchPhase.Began) _turned = 0;
        // The remainder keeps the step between -π and π: going from 3.1 to -3.1 gives about 0.08,
        // not -6.2.
        AngleDelta = MathF.IEEERemainder(Angle(b.Position - a.Position) - Angle(b.Previous - a.Previous), MathF.Tau);
        _turned += AngleDelta;
        if (State == GestureState.Possible && MathF.Abs(_turned) >= Threshold) Set(GestureState.Began);
        if (State is GestureState.Began or GestureState.Executing && AngleDelta != 0) Set(GestureState.Executing);
        if (a.Phase == TouchPhase.Ended || b.Phase == TouchPhase.Ended) Set(State == GestureState.Executing ? GestureState.Ended : GestureState.Failed);
    }

    private static float Angle(Vector2 way) => MathF.Atan2(way.Y, way.X);
}
