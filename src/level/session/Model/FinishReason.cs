namespace Noxel.Session.Model;

/// <summary>How a day or a game ended.</summary>
public enum FinishReason
{
    WIN = 0,
    DIE = 1,
    EXIT = 2,
}

public static class FinishedReasonExtensions
{
    /// <summary>The reason's name, as in "win"; empty for a number without a name.</summary>
    public static string GetName(this FinishReason reason) => Enum.GetName(reason)?.UnderscoreToCamelCase().Uncapitalize() ?? "";

    public static FinishReason ValueOf(string name) => Enum.Parse<FinishReason>(name, ignoreCase: true);
}
