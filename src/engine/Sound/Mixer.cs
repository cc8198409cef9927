namespace Engine;

/// <summary>What holds for all sounds.</summary>
public static class Mixer
{
    /// <summary>From 0, silent, to 1. It survives a restart of the game inside the program.</summary>
    public static float MasterVolume { get; set; } = 1;

    /// <summary>Seconds that the way from silence to full strength takes, so that nothing is cut off.</summary>
    public static float Glide { get; set; }

    /// <summary>A desktop does not tell whether the player has switched the loudspeakers off.</summary>
    public static bool DeviceMuted => false;
}
