namespace Engine;

/// <summary>A kind of walker, with its size in metres. Each kind has a mesh of its own.</summary>
/// <param name="Clearance">The height that the walker needs.</param>
/// <param name="Unhindered">Obstacles don't block the walker.</param>
public sealed record NavKind(string Name, float Radius, float Clearance, bool Unhindered = false)
{
    internal const float StepHeight = 0.3f;

    internal static IReadOnlyList<NavKind> All => LevelRules.Current.Walkers;

    /// <summary>The kind with the largest radius. Where it fits, all others do.</summary>
    internal static NavKind Widest
    {
        get
        {
            var widest = All[0];
            for (var i = 1; i < All.Count; i++)
                if (All[i].Radius > widest.Radius) widest = All[i];
            return widest;
        }
    }

    /// <summary>An unknown name means the first kind.</summary>
    internal static NavKind Of(string name)
    {
        for (var i = 0; i < All.Count; i++)
            if (All[i].Name == name) return All[i];
        return All[0];
    }
}
