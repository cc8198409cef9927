namespace Engine;

/// <summary>A key of a curve; the tangents are slopes in value per second.</summary>
public readonly record struct CurveKey(float Time, float Value, float In = 0, float Out = 0);

/// <summary>A value over time through keys with tangents (a cubic Hermite spline), held before the first and after the last.</summary>
public sealed class Curve(params CurveKey[] keys)
{
    private readonly CurveKey[] _keys = keys.OrderBy(key => key.Time).ToArray();

    public IReadOnlyList<CurveKey> Keys => _keys;
    public float EndTime => _keys.Length == 0 ? 0 : _keys[^1].Time;

    public float At(float t)
    {
        if (_keys.Length == 0) return 0;
        if (t <= _keys[0].Time) return _keys[0].Value;
        for (var i = 1; i < _keys.Length; i++)
        {
            if (t < _keys[i].Time) return Between(_keys[i - 1], _keys[i], t);
        }
        return _keys[^1].Value;
    }

    private static float Between(CurveKey a, CurveKey b, float t)
    {
        var length = b.Time - a.Time;
        var s = (t - a.Time) / length;
        var (s2, s3) = (s * s, s * s * s);
        return (2 * s3 - 3 * s2 + 1) * a.Value + (s3 - 2 * s2 + s) * length * a.Out
            + (3 * s2 - 2 * s3) * b.Value + (s3 - s2) * length * b.In;
    }
}
