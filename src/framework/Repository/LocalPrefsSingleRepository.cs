/*
 * Binds one key and its serializer settings to the LocalPrefs functions, which do the reading,
 * writing and saving.
 */
using Newtonsoft.Json;

namespace ZelkCommons.Repository;

/// <summary>Keeps one model as JSON in the settings.</summary>
public class LocalPrefsSingleRepository<T>(string key, JsonSerializerSettings? serializerSettings = null) : ISingleModelRepository<T>
    where T : class
{
    private readonly string _key = key;
    private readonly JsonSerializerSettings _serializerSettings = serializerSettings ?? LocalPrefs.CreateSettings();

    public virtual T? Get() => LocalPrefs.Read<T>(_key, _serializerSettings);

    public virtual T Require() => Get() ?? throw new NullReferenceException($"Object  {typeof(T).FullName} not found");

    /// <summary>
    /// Looks only for the key. After Set(null) the stored text is "null", so this returns true
    /// while Get returns null and Require throws.
    /// </summary>
    public virtual bool Exists() => KeyStore.Has(_key);

    public virtual void Set(T? model) => LocalPrefs.Write(_key, model, _serializerSettings);

    public virtual void Delete() => LocalPrefs.Delete(_key);
}
