namespace Noxel.Core.Audio.Model;

/// <summary>The player's breath and heartbeat, each on a track of its own. Track 0 belongs to the sounds of the interface.</summary>
public static class Sounds
{
    public static readonly Sound BREATH = new("BREATH", "Audio/Sound/FrequentBreathing@embeded", 1, true);
    public static readonly Sound HEART_ATTACK = new("HEART", "Audio/Sound/Heartbeat@embeded", 2, true);

    public static readonly IReadOnlyList<Sound> All = [BREATH, HEART_ATTACK];
}

/// <summary>A sound that is loaded in advance, and the track it plays on.</summary>
public sealed record Sound(string SoundName, string SoundPath, int Track, bool Looped);

/// <summary>The game doesn't use this class.</summary>
public static class SoundEffects
{
    public const string PLAYER_STAND_FOOT_STEP = "Audio/Sound/Footstep1";

    /// <summary>A crouching player makes no sound.</summary>
    public const string PLAYER_CROUCH_FOOT_STEP = "";
}

public static class MusicPrefabs
{
    public const string MAIN_THEME = "Audio/Music/sndMainTheme@embeded";
    public const string GAME_THEME = "Audio/Music/sndAmbientTheme@embeded";
}
