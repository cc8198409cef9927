namespace Noxel.Location;

/// <summary>The keys of the game. Those for walking belong to the engine's input axes.</summary>
public static class PlayerKeys
{
    /// <summary>Opens, takes and uses what the player looks at.</summary>
    public const Key Use = Key.E;
    public const Key Drop = Key.Q;
    public const Key Lamp = Key.L;

    /// <summary>A second key for the lamp, since many players expect it there.</summary>
    public const Key LampToo = Key.F;

    /// <summary>Uses the tool in the player's hand. So does the left mouse button while the game captures the pointer.</summary>
    public const Key Work = Key.R;
    public const Key Crouch = Key.LeftShift;

    public const Key Boosts = Key.Digit4;
    public const Key FreePointer = Key.Tab;
    public const Key Pause = Key.Escape;

    /// <summary>The keys that take a tool into the hand, one for each pocket.</summary>
    public static readonly Key[] Pockets = [Key.Digit1, Key.Digit2, Key.Digit3];

    /// <summary>The name that is printed on the key.</summary>
    public static string NameOf(Key key) => key switch
    {
        >= Key.Digit0 and <= Key.Digit9 => $"{key - Key.Digit0}",
        Key.LeftShift => "Shift",
        Key.Escape => "Esc",
        _ => key.ToString(),
    };
}
