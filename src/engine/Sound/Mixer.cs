namespace Engine;

/// <summary>Settings for all sounds together.</summary>
public static class Mixer
{
    /// <summary>From 0, silent, to 1. It survives a restart of the game inside the program.</summary>
    public static float MasterVolume { get; set; } = 1;

    /// <summary>Seconds in which sounds fade from silence to full volume or back when <see cref="MasterVolume"/> changes.</summary>
    public static float Glide { get; set; }

    /// <summary>A desktop does not tell whether the player has switched the loudspeakers off.</summary>
    public static bool DeviceMuted => false;
}
