namespace Engine;

/// <summary>The size of a walker. Each kind has a mesh of its own.</summary>
internal sealed record NavKind(string Name, float Radius, float Clearance)
{
    public const float StepHeight = 0.3f;

    public static readonly NavKind Humanoid = new("Humanoid", 0.25f, 0.8f);
    public static readonly NavKind Monster = new("Monster", 0.35f, 1.9f);
    public static readonly NavKind Suggest = new("Suggest", 0.25f, 0.8f);
    public static readonly IReadOnlyList<NavKind> All = [Humanoid, Monster, Suggest];

    /// <summary>An unknown name means the first kind.</summary>
    public static NavKind Of(string name) => name == Monster.Name ? Monster : name == Suggest.Name ? Suggest : Humanoid;
}
