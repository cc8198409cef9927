using System.Globalization;

namespace Ovrin.Sender.InfluxUdp;

/// <summary>Writes a point as a line of the line protocol. The collector adds the time.</summary>
public static class InfluxSyntax
{
    public static string Format(Point point)
    {
        // An empty tag value would spoil the whole line.
        var tags = point.Tags.Select(tag => (tag.Key, Value: Escape(tag.Value).Replace("\"", "\\\"")))
            .Where(tag => tag.Value.Length > 0).Select(tag => $",{tag.Key}={tag.Value}");
        var fields = point.Fields.Select(field => $"{field.Key}={FormatValue(field.Value)}");
        return $"{Escape(point.Measurement).Replace('.', '_')}{string.Concat(tags)} {string.Join(',', fields)}";
    }

    /// <summary>A backslash at the end would swallow the separator that follows.</summary>
    private static string Escape(string text) => OneLine(text).TrimEnd('\\').Replace("=", "\\=").Replace(" ", "\\ ").Replace(",", "\\,");

    private static string FormatValue(object? value) => value switch
    {
        sbyte or byte or short or ushort or int or uint or long or ulong => string.Create(CultureInfo.InvariantCulture, $"{value}i"),
        float or double or decimal => Convert.ToString(value, CultureInfo.InvariantCulture)!,
        bool truth => truth ? "t" : "f",
        TimeSpan span => span.TotalMilliseconds.ToString(CultureInfo.InvariantCulture),
        _ => Quote(Convert.ToString(value, CultureInfo.InvariantCulture) ?? ""),
    };

    private static string Quote(string text) => $"\"{OneLine(text).Replace("\\", "\\\\").Replace("\"", "\\\"")}\"";

    private static string OneLine(string text) => text.ReplaceLineEndings(" ");
}
