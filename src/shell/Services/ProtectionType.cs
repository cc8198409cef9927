namespace Noxel.Core.Api;

/// <summary>How calls of the game server are protected.</summary>
public enum ProtectionType
{
    SIMPLE = 1,
}

public static class ProtectionTypeExtension
{
    /// <summary>A number without a name stays that number.</summary>
    public static ProtectionType ValueOf(int code) => (ProtectionType)code;

    public static int GetCode(this ProtectionType type) => (int)type;
}
