namespace Noxel.Location;

/// <summary>Which key does what in the house. Walking belongs to the engine's axes.</summary>
public static class PlayerKeys
{
    /// <summary>Opens, takes and uses what one looks at.</summary>
    public const Key Use = Key.E;
    public const Key Drop = Key.Q;
    public const Key Lamp = Key.L;

    /// <summary>Where many look for it.</summary>
    public const Key LampToo = Key.F;

    /// <summary>What is in the hand does its work. So does the left button of a held pointer.</summary>
    public const Key Work = Key.R;
    public const Key Crouch = Key.LeftShift;

    public const Key Boosts = Key.Digit4;
    public const Key FreePointer = Key.Tab;
    public const Key Pause = Key.Escape;

    /// <summary>One for each pocket.</summary>
    public static readonly Key[] Pockets = [Key.Digit1, Key.Digit2, Key.Digit3];

    /// <summary>As it stands on the key.</summary>
    public static string NameOf(Key key) => key switch
    {
        >= Key.Digit0 and <= Key.Digit9 => $"{key - Key.Digit0}",
        Key.LeftShift => "Shift",
        Key.Escape => "Esc",
        _ => key.ToString(),
    };
}
