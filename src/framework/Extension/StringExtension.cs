/*
 * Shortens, trims and recases strings. Case changes use the invariant culture, so results don't
 * depend on the machine's language. The two underscore conversions are not exact inverses: userId
 * becomes USER_ID, which comes back as UserId.
 */
using System.Text;

namespace ZelkCommons.Extension;

public static class StringExtension
{
    /// <summary>Cuts the text to the length, which includes the replacement at its end.</summary>
    public static string Truncate(this string value, int maxLength, string? replace = null) =>
        maxLength >= value.Length ? value : value[..(maxLength - (replace?.Length ?? 0))] + replace;

    /// <summary>Without white space around and without a byte-order mark.</summary>
    public static string StripBOM(this string value)
    {
        // Trim doesn't count the byte-order mark as white space, so the mark needs its own step.
        var trimmed = value.Trim();
        return trimmed.StartsWith('\uFEFF') ? trimmed[1..] : trimmed;
    }

    /// <summary>
    /// Empty text is returned early because value[0] would throw on it.
    /// </summary>
    public static string Capitalize(this string value) =>
        value.Length == 0 ? value : char.ToUpperInvariant(value[0]) + value[1..];

    public static string Uncapitalize(this string value) =>
        value.Length == 0 ? value : char.ToLowerInvariant(value[0]) + value[1..];

    /// <summary>userId gives USER_ID.</summary>
    public static string CamelCaseToUnderscore(this string value)
    {
        var result = new StringBuilder();
        for (var i = 0; i < value.Length; i++)
        {
            // The first letter gets no underscore, and every later capital gets its own: userID
            // gives USER_I_D.
            if (i > 0 && char.IsUpper(value[i])) result.Append('_');
            result.Append(char.ToUpperInvariant(value[i]));
        }
        return result.ToString();
    }

    /// <summary>ACTIVE_USER gives ActiveUser.</summary>
    public static string UnderscoreToCamelCase(this string value)
    {
        // Lowering everything first leaves capitals only at the start and after underscores.
        var text = value.ToLowerInvariant().Capitalize();
        var result = new StringBuilder();
        // The inner ++i consumes the character after an underscore along with it. An underscore at
        // the very end has no successor and is kept.
        for (var i = 0; i < text.Length; i++)
            result.Append(text[i] == '_' && i + 1 < text.Length ? char.ToUpperInvariant(text[++i]) : text[i]);
        return result.ToString();
    }
}
