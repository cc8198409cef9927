namespace ZelkCommons.Util;

/// <summary>Arithmetic with tolerances. Angles are in degrees unless a name says otherwise.</summary>
public static class MathUtils
{
    public const float EPSILON = 0.001f;

    // Both are one step below the float nearest to the true value, so that an angle just under the full circle stays inside it.
    public const float PI = 3.1415925f;
    public const float PI2 = 6.283185f;
    // Makes an arc reach its full height: in its middle, t * (1 - t) is only 1/4.
    public const float FACTOR = 4;

    private const float DegreesPerRadian = 57.29578f;

    public static bool IsFloatEquals(float a, float b, float epsilon = EPSILON) => MathF.Abs(a - b) < epsilon;

    public static bool IsVector2Equals(Vector2 a, Vector2 b, float epsilon = EPSILON) => Vector2.Distance(a, b) < epsilon;

    public static bool IsVector3Equals(Vector3 a, Vector3 b, float epsilon = EPSILON) => Vector3.Distance(a, b) < epsilon;

    /// <summary>Whether the angle between the rotations is small.</summary>
    public static bool IsQuaternionEquals(Quaternion a, Quaternion b, float epsilon = 0.1f)
    {
        var dot = MathF.Min(MathF.Abs(Quaternion.Dot(a, b)), 1);
        var angle = dot > 0.999999f ? 0 : AngleToInterval0To360(2 * MathF.Acos(dot) * DegreesPerRadian);
        return angle < epsilon || angle > 360 - epsilon;
    }

    /// <summary>A full turn stays 360.</summary>
    public static float AngleToInterval0To360(float angle) => Wrap(angle, 0, 360, 360);

    public static float AngleToInterval180To180(float angle) => Wrap(angle, -180, 180, 360);

    public static float AngleToInterval0To2Pi(float radians) => Wrap(radians, 0, PI2, PI2);

    public static float AngleToRadians(float angle, bool isInterval0To2Pi = false)
    {
        var radians = angle / 180 * PI;
        return isInterval0To2Pi ? AngleToInterval0To2Pi(radians) : radians;
    }

    public static float RadiansToDegree(float radians, bool isInterval0To360 = false)
    {
        var degrees = radians * 180 / PI;
        return isInterval0To360 ? AngleToInterval0To360(degrees) : degrees;
    }

    public static float Min(params ReadOnlySpan<float> values)
    {
        var least = float.MaxValue;
        foreach (var value in values) least = value < least ? value : least;
        return least;
    }

    public static float Max(params ReadOnlySpan<float> values)
    {
        var most = float.MinValue;
        foreach (var value in values) most = value > most ? value : most;
        return most;
    }

    public static float Clamp(float value, float min, float max) => value < min ? min : value > max ? max : value;

    /// <summary>Moves the value towards the range in whole steps; it may end outside by less than one step.</summary>
    public static float ClampWithStep(float value, float min, float max, float step)
    {
        if (!(step > 0)) throw new ArgumentOutOfRangeException(nameof(step), step, "The step must be positive");
        if (value < min) value += Steps(min - value, step) * step;
        if (value > max) value -= Steps(value - max, step) * step;
        return value;
    }

    public static Vector3 ClampWithStep(Vector3 point, Vector3 minPoint, Vector3 maxPoint, float step) => new(
        ClampWithStep(point.X, minPoint.X, maxPoint.X, step),
        ClampWithStep(point.Y, minPoint.Y, maxPoint.Y, step),
        ClampWithStep(point.Z, minPoint.Z, maxPoint.Z, step));

    public static float RoundByBasis(float value, float basis) => MathF.Round(value / basis) * basis;

    public static Vector3 RoundByBasis(Vector3 point, float basis) =>
        new(RoundByBasis(point.X, basis), RoundByBasis(point.Y, basis), RoundByBasis(point.Z, basis));

    /// <summary>A point on the arc of a throw from start to end, which is higher by <paramref name="height"/> in the middle.</summary>
    public static Vector3 CalcParabola(Vector3 start, Vector3 end, float height, float t) =>
        Vector3.Lerp(start, end, Clamp(t, 0, 1)) + new Vector3(0, Arc(height, t), 0);

    public static Vector2 CalcParabola(Vector2 start, Vector2 end, float height, float t) =>
        Vector2.Lerp(start, end, Clamp(t, 0, 1)) + new Vector2(0, Arc(height, t));

    private static float Arc(float height, float t) => FACTOR * height * t * (1 - t);

    /// <summary>The steps needed to come within the tolerance of a distance, or past it.</summary>
    private static float Steps(float distance, float step) => MathF.Max(0, MathF.Ceiling((distance - EPSILON) / step));

    /// <summary>Takes away whole turns above the range first, then adds them below it; the range's ends stay as they are.</summary>
    private static float Wrap(float angle, float least, float most, float turn)
    {
        if (angle > most) angle -= MathF.Ceiling((angle - most) / turn) * turn;
        if (angle < least) angle += MathF.Ceiling((least - angle) / turn) * turn;
        return angle;
    }
}
