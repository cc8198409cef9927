using Engine;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace ZelkCommons.Repository;

/// <summary>Models as JSON texts in the settings; each change reaches the disk at once.</summary>
internal static class LocalPrefs
{
    public static JsonSerializerSettings CreateSettings() => new() { ContractResolver = new DefaultContractResolver() };

    public static T? Read<T>(string key, JsonSerializerSettings settings) where T : class =>
        KeyStore.Text(key) is { Length: > 0 } json ? JsonConvert.DeserializeObject<T>(json, settings) : null;

    public static void Write<T>(string key, T? model, JsonSerializerSettings settings) where T : class
    {
        KeyStore.Set(key, JsonConvert.SerializeObject(model, settings));
        KeyStore.Save();
    }

    public static void Delete(string key)
    {
        KeyStore.Delete(key);
        KeyStore.Save();
    }
}
