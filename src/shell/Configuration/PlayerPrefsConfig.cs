namespace Noxel;

/// <summary>Two values that mute the game when they are entered in the stored settings. The game itself never sets them.</summary>
public static class PlayerPrefsConfig
{
    public static bool SoundMute => KeyStore.Number("soundMute") == 1;
    public static bool MusicMute => KeyStore.Number("musicMute") == 1;
}
