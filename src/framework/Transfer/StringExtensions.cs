using System.Text;

namespace Vantor.Qor.Client.Util;

public static class StringExtensions
{
    public static string Capitalize(this string s) => s.Length == 0 ? s : char.ToUpperInvariant(s[0]) + s[1..];

    public static string Uncapitalize(this string s) => s.Length == 0 ? s : char.ToLowerInvariant(s[0]) + s[1..];

    /// <summary>"BlueDoor" gives "BLUE_DOOR".</summary>
    public static string CamelCaseToUnderscore(this string s)
    {
        var result = new StringBuilder();
        for (var i = 0; i < s.Length; i++)
        {
            if (i > 0 && char.IsUpper(s[i])) result.Append('_');
            result.Append(char.ToUpperInvariant(s[i]));
        }
        return result.ToString();
    }

    /// <summary>"BLUE_DOOR" gives "BlueDoor"; an underscore at the end stays.</summary>
    public static string UnderscoreToCamelCase(this string s)
    {
        var result = new StringBuilder();
        var capital = true;
        for (var i = 0; i < s.Length; i++)
        {
            if (s[i] == '_' && i + 1 < s.Length)
            {
                capital = true;
                continue;
            }
            result.Append(capital ? char.ToUpperInvariant(s[i]) : char.ToLowerInvariant(s[i]));
            capital = false;
        }
        return result.ToString();
    }

    public static byte[] HexToByteArray(this string s) => Convert.FromHexString(s.AsSpan(0, s.Length / 2 * 2));
}
