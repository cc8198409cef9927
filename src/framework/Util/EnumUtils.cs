namespace ZelkCommons.Util;

public static class EnumUtils
{
    /// <summary>In ascending order.</summary>
    public static T[] Values<T>() where T : struct, Enum => [.. Enum.GetValues<T>().Order()];
}
