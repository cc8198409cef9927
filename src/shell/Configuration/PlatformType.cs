namespace Noxel;

/// <summary>As the game server knows it.</summary>
public enum PlatformType
{
    ANDROID = 0,
    IOS = 1,
    WINDOWS = 2,
}
