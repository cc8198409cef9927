using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace WebApi;

/// <summary>The JSON of the game server: names in camel case, nothing that is null.</summary>
public static class Json
{
    private static readonly JsonSerializerSettings _settings = CreateSettings();

    public static JsonSerializerSettings CreateSettings() => new()
    {
        NullValueHandling = NullValueHandling.Ignore,
        ContractResolver = new DefaultContractResolver
        {
            NamingStrategy = new CamelCaseNamingStrategy(processDictionaryKeys: true, overrideSpecifiedNames: true),
        },
    };

    public static string Stringify(object? value) => JsonConvert.SerializeObject(value, _settings);

    /// <summary>Names are found in any case. An empty text is no JSON.</summary>
    public static T Parse<T>(string json) => string.IsNullOrWhiteSpace(json)
        ? throw new JsonReaderException("The text holds no JSON")
        : JsonConvert.DeserializeObject<T>(json, _settings)!;
}
