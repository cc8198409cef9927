using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Noxel.Util;

/// <summary>Records as JSON with camel-case names and without absent values. The game doesn't use this class.</summary>
public static class JsonUtils
{
    private static readonly JsonSerializerSettings _settings = new()
    {
        ContractResolver = new CamelCasePropertyNamesContractResolver(),
        NullValueHandling = NullValueHandling.Ignore,
    };

    public static string ToJson(object? value) => JsonConvert.SerializeObject(value, _settings);

    public static T? FromJson<T>(string text) => JsonConvert.DeserializeObject<T>(text, _settings);
}
