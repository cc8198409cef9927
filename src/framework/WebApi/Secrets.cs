using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using ZelkCommons.Extension;

namespace WebApi;

/// <summary>Keeps passwords, tokens and proofs out of the log.</summary>
internal static class Secrets
{
    private const string Mask = "***";

    // A whole saved game would fit no log record.
    private const int LongestText = 1000;

    // The device's id is the login of its account.
    private static readonly string[] Words =
        ["password", "token", "secret", "receipt", "authcode", "signature", "proof", "accountId", "deviceUniqueIdentifier"];

    /// <summary>The same JSON with the values of all telling names masked, at any depth.</summary>
    public static string Hide(IEnumerable<KeyValuePair<string, object?>> parameters)
    {
        var shown = parameters.ToDictionary(field => field.Key, field => field.Value is string text ? text.Truncate(LongestText, "...") : field.Value);
        var json = JToken.FromObject(shown, JsonSerializer.Create(Json.CreateSettings()));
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

    private static bool IsSecret(string name) => Array.Exists(Words, word => name.Contains(word, StringComparison.OrdinalIgnoreCase));
}
