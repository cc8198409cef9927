namespace Vantor.Qor.Client.Util;

/// <summary>Converts the names in the transfer format, by the same rules as the rest of the game.</summary>
public static class StringExtensions
{
    public static string Capitalize(this string s) => StringExtension.Capitalize(s);

    public static string Uncapitalize(this string s) => StringExtension.Uncapitalize(s);

    /// <summary>"BlueDoor" gives "BLUE_DOOR".</summary>
    public static string CamelCaseToUnderscore(this string s) => StringExtension.CamelCaseToUnderscore(s);

    /// <summary>"BLUE_DOOR" gives "BlueDoor"; an underscore at the end stays.</summary>
    public static string UnderscoreToCamelCase(this string s) => StringExtension.UnderscoreToCamelCase(s);

    public static byte[] HexToByteArray(this string s) => Convert.FromHexString(s.AsSpan(0, s.Length / 2 * 2));
}
