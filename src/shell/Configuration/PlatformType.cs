namespace Noxel;

/// <summary>The platforms, with their numbers on the game server.</summary>
public enum PlatformType
{
    ANDROID = 0,
    IOS = 1,
    WINDOWS = 2,
}
