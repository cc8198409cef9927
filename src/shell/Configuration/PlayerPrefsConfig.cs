namespace Noxel;

/// <summary>Two switches in the settings that silence the game from outside.</summary>
public static class PlayerPrefsConfig
{
    public static bool SoundMute => KeyStore.Number("soundMute") == 1;
    public static bool MusicMute => KeyStore.Number("musicMute") == 1;
}
