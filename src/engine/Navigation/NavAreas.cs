namespace Engine;

/// <summary>Kinds of floor. A filter has one bit for each number.</summary>
internal static class NavAreas
{
    public const byte NotWalkable = 1;

    /// <summary>-1 for an unknown name.</summary>
    public static int Number(string name)
    {
        if (name == "Walkable") return 0;
        if (name == "Not Walkable") return NotWalkable;
        var own = LevelRules.Current.Areas;
        for (var i = 0; i < own.Count; i++)
            if (own[i] == name) return i + 2;
        return -1;
    }

    public static byte Of(string name, SceneComponent user)
    {
        var number = Number(name);
        if (number >= 0) return (byte)number;
        Log.Warning($"{user} names an unknown area: \"{name}\".");
        return 0;
    }
}
