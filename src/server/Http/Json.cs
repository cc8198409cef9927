using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace GameServer;

internal static class Json
{
    private static readonly JsonSerializerOptions _options = new()
    {
        PropertyNamingPolicy = JsonNamingPolicy.CamelCase,
        PropertyNameCaseInsensitive = true,
        DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull,
        // Safe, because the answers are never put into a web page.
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        MaxDepth = 16,
    };

    public static byte[] Bytes(object? value) => JsonSerializer.SerializeToUtf8Bytes(value, _options);

    public static string Text(object? value) => JsonSerializer.Serialize(value, _options);

    /// <summary>Refuses zero characters and half surrogates: JSON can express them as escapes, but they are no valid text.</summary>
    /// <exception cref="JsonException">The text holds such characters, or is no JSON.</exception>
    public static void CheckTexts(string json)
    {
        if (!json.Contains("\\u", StringComparison.Ordinal))
            return;
        var reader = new Utf8JsonReader(Encoding.UTF8.GetBytes(json), new JsonReaderOptions { MaxDepth = _options.MaxDepth });
        while (reader.Read())
        {
            if (reader.ValueIsEscaped && !IsText(ref reader))
                throw new JsonException();
        }
    }

    /// <exception cref="JsonException">The text is no JSON, or not of this form.</exception>
    public static T? Read<T>(string text) => JsonSerializer.Deserialize<T>(text, _options);

    private static bool IsText(ref Utf8JsonReader reader)
    {
        try
        {
            return !reader.GetString()!.Contains('\0');
        }
        catch (InvalidOperationException)
        {
            return false;
        }
    }
}
