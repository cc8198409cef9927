namespace Engine;

/// <summary>How a value goes from its start to its end.</summary>
public enum Ease { OutQuad, Linear, InQuad, InOutQuad, OutBack }

public static class EaseExtensions
{
    /// <summary>The share of the way after a share of the time, both from 0 to 1; "back" goes beyond the end before it rests.</summary>
    public static float At(this Ease ease, float t) => ease switch
    {
        Ease.OutQuad => 1 - (1 - t) * (1 - t),
        Ease.InQuad => t * t,
        Ease.InOutQuad => t < 0.5f ? 2 * t * t : 1 - 2 * (1 - t) * (1 - t),
        Ease.OutBack => 1 + 2.70158f * Cube(t - 1) + 1.70158f * (t - 1) * (t - 1),
        _ => t,
    };

    private static float Cube(float x) => x * x * x;
}
