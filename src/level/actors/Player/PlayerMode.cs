namespace Noxel.Player;

/// <summary>How the player stands: upright or crouching.</summary>
public enum PlayerMode
{
    STAND = 0,
    SIT = 1,
}

public static class PlayerModeExtensions
{
    public static string GetName(this PlayerMode mode) => Enum.GetName(mode)?.UnderscoreToCamelCase().Uncapitalize() ?? "";

    /// <summary>Reads what <see cref="GetName"/> gives; the first letter may be a capital.</summary>
    public static PlayerMode ValueOf(string name)
    {
        foreach (var mode in Enum.GetValues<PlayerMode>())
            if (mode.GetName() == name.Uncapitalize())
                return mode;
        throw new ArgumentException($"There is no mode '{name}'", nameof(name));
    }
}
