/*
 * Moves the RendererAlpha of graphics to a target over time: Start puts a fade into the shared
 * list, and each Advance steps them all and drops finished ones.
 */
namespace Engine;

/// <summary>Running fades of the second opacity.</summary>
internal static class CrossFades
{
    private static readonly List<(Graphic Graphic, float From, float To, float Seconds, bool Real, float Passed)> Running = [];

    public static void Start(Graphic graphic, float alpha, float seconds, bool real)
    {
        // The new fade replaces a running one and continues from the alpha reached so far.
        Running.RemoveAll(fade => ReferenceEquals(fade.Graphic, graphic));
        // Zero seconds must not reach Advance, which divides by them.
        if (seconds <= 0) graphic.RendererAlpha = alpha;
        else Running.Add((graphic, graphic.RendererAlpha, alpha, seconds, real, 0));
    }

    public static void Advance()
    {
        for (var i = Running.Count - 1; i >= 0; i--)
        {
            var fade = Running[i];
            fade.Passed += fade.Real ? Clock.RealDelta : Clock.Delta;
            var share = Math.Min(1, fade.Passed / fade.Seconds);
            if (fade.Graphic.Alive) fade.Graphic.RendererAlpha = fade.From + (fade.To - fade.From) * share;
            if (share >= 1 || !fade.Graphic.Alive) Running.RemoveAt(i);
            else Running[i] = fade;
        }
    }

    public static void Clear() => Running.Clear();
}
