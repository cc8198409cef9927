using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace ZelkCommons.Repository;

/// <summary>Models as JSON texts in the settings; each change reaches the disk at once.</summary>
internal static class LocalPrefs
{
    public static JsonSerializerSettings CreateSettings() => new() { ContractResolver = new DefaultContractResolver() };

    /// <summary>A damaged text is moved to another key and counts as missing, because otherwise it would stop the game at every start.</summary>
    public static T? Read<T>(string key, JsonSerializerSettings settings) where T : class
    {
        if (KeyStore.Text(key) is not { Length: > 0 } json) return null;
        try
        {
            return JsonConvert.DeserializeObject<T>(json, settings);
        }
        catch (JsonException error)
        {
            Log.Error($"The record '{key}' is damaged and starts anew: {error.Message}");
            KeyStore.Set(key + ".bad", json);
            Delete(key);
            return null;
        }
    }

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
