namespace Engine;

/// <summary>Kinds of floor. A filter has one bit for each number.</summary>
internal static class NavAreas
{
    public const byte NotWalkable = 1;

    private static readonly string[] Names = ["Walkable", "Not Walkable", "Jump", "Door", "Suggest"];

    /// <summary>-1 for an unknown name.</summary>
    public static int Number(string name) => Array.IndexOf(Names, name);

    public static byte Of(string name, SceneComponent user)
    {
        var number = Number(name);
        if (number >= 0) return (byte)number;
        Log.Warning($"{user} names an unknown area: \"{name}\".");
        return 0;
    }
}
