namespace Noxel.Loot;

public enum DropType
{
    UNKNOWN = 0,

    /// <summary>Buttons that fly to the balance in the menu or the shop.</summary>
    BUTTONS = 1,

    /// <summary>Buttons that fly to the counter in a level.</summary>
    LOCATION_BUTTONS = 2,
}

public static class DropIcons
{
    public const string BUTTONS_LOOT_ICON = "UI/Loot/Icon/txSingleButtonIcon@embeded";
}

/// <summary>Something that the player was given.</summary>
public sealed record Drop(DropType Type, int Count)
{
    public string Icon => Type switch
    {
        DropType.BUTTONS or DropType.LOCATION_BUTTONS => DropIcons.BUTTONS_LOOT_ICON,
        _ => throw new ArgumentException($"modelType={Type} not supported"),
    };
}
