namespace Noxel.Core.Audio.Model;

/// <summary>What the player hears of himself. Track 0 belongs to the interface.</summary>
public static class Sounds
{
    public static readonly Sound BREATH = new("BREATH", "Audio/Sound/FrequentBreathing@embeded", 1, true);
    public static readonly Sound HEART_ATTACK = new("HEART", "Audio/Sound/Heartbeat@embeded", 2, true);

    public static readonly IReadOnlyList<Sound> All = [BREATH, HEART_ATTACK];
}
