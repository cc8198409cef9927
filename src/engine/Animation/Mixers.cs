namespace Engine;

/// <summary>Interpolates between two values of a type. Types that are not listed change in steps.</summary>
internal static class Mixers
{
    private static readonly Dictionary<Type, Delegate> _known = new Delegate[]
    {
        (float a, float b, float t) => a + (b - a) * t,
        (int a, int b, float t) => (int)MathF.Round(a + (b - a) * t),
        // Not clamped: an easing may go beyond the end.
        (Vector2 a, Vector2 b, float t) => a + (b - a) * t,
        (Vector3 a, Vector3 b, float t) => a + (b - a) * t,
        (Vector4 a, Vector4 b, float t) => a + (b - a) * t,
        (Quaternion a, Quaternion b, float t) => Quaternion.Slerp(a, b, t),
        (Rgba a, Rgba b, float t) => Rgba.Lerp(a, b, t),
    }.ToDictionary(mixer => mixer.Method.ReturnType);

    /// <summary>How different two values are: the distance of two places in metres, from 0 to 1 for two rotations.</summary>
    private static readonly Dictionary<Type, Delegate> _gaps = new Delegate[]
    {
        (float a, float b) => MathF.Abs(a - b),
        (Vector3 a, Vector3 b) => Vector3.Distance(a, b),
        (Quaternion a, Quaternion b) => 1 - MathF.Abs(Quaternion.Dot(a, b)),
    }.ToDictionary(gap => gap.Method.GetParameters()[^1].ParameterType);

    public static Func<T, T, float>? GapOf<T>() => _gaps.GetValueOrDefault(typeof(T)) as Func<T, T, float>;

    public static Func<T, T, float, T>? Of<T>() => _known.GetValueOrDefault(typeof(T)) as Func<T, T, float, T>;
}
