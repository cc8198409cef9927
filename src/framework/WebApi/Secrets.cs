using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace WebApi;

/// <summary>Keeps passwords, tokens, proofs and the player's private data out of the log.</summary>
internal static class Secrets
{
    private const string Mask = "***";

    // Longer texts, such as a whole saved game, are cut.
    private const int LongestText = 1000;

    // The device's id is the login of its account.
    private static readonly string[] _words =
        ["password", "token", "secret", "receipt", "authcode", "signature", "proof", "purchaseId", "accountId", "deviceUniqueIdentifier", "email", "phone", "birthday"];

    /// <summary>The parameters as JSON, with the values of all secret names masked at any depth.</summary>
    public static string Hide(IEnumerable<KeyValuePair<string, object?>> parameters)
    {
        using var writer = new ShorteningWriter();
        JsonSerializer.Create(Json.CreateSettings()).Serialize(writer, new Dictionary<string, object?>(parameters));
        var json = writer.Token!;
        Hide(json);
        return json.ToString(Formatting.None);
    }

    private static void Hide(JToken json)
    {
        foreach (var child in json.Children().ToArray())
        {
            if (child is JProperty property && IsSecret(property.Name)) property.Value = Mask;
            else Hide(child);
        }
    }

    private sealed class ShorteningWriter : JTokenWriter
    {
        public override void WriteValue(string? value) => base.WriteValue(value?.Truncate(LongestText, "..."));

        public override void WriteValue(byte[]? value)
        {
            if (value?.Length > LongestText) base.WriteValue($"({value.Length} bytes)");
            else base.WriteValue(value);
        }
    }

    private static bool IsSecret(string name) => Array.Exists(_words, word => name.Contains(word, StringComparison.OrdinalIgnoreCase));
}
