namespace Noxel.Core.Audio.Model;

public static class SoundEffects
{
    public const string PLAYER_STAND_FOOT_STEP = "Audio/Sound/Footstep1";

    /// <summary>Whoever crouches is not heard.</summary>
    public const string PLAYER_CROUCH_FOOT_STEP = "";
}
