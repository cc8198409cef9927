/*
 * Resource paths of two music themes, which MusicService.PlayMusic takes as names.
 */
namespace Noxel.Core.Audio.Model;

public static class MusicPrefabs
{
    public const string MAIN_THEME = "Audio/Music/sndMainTheme@embeded";
    public const string GAME_THEME = "Audio/Music/sndAmbientTheme@embeded";
}
