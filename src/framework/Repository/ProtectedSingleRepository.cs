using Newtonsoft.Json;

namespace ZelkCommons.Repository;

/// <summary>
/// Keeps one secret model, such as an account with its password, in the protected store.
/// A plain record of an older version is moved there and deleted from the settings.
/// </summary>
public class ProtectedSingleRepository<T>(string key) : ISingleModelRepository<T> where T : class
{
    private readonly JsonSerializerSettings _serializerSettings = LocalPrefs.CreateSettings();

    public T? Get()
    {
        MovePlainRecord();
        if (SecretStore.Text(key) is not { Length: > 0 } json) return null;
        try
        {
            return JsonConvert.DeserializeObject<T>(json, _serializerSettings);
        }
        catch (JsonException)
        {
            // The message could hold parts of the secret.
            Log.Error($"The protected record '{key}' is damaged and starts anew.");
            Delete();
            return null;
        }
    }

    public T Require() => Get() ?? throw new NullReferenceException($"Object  {typeof(T).FullName} not found");

    public bool Exists() => SecretStore.Has(key) || KeyStore.Has(key);

    public void Set(T? model)
    {
        SecretStore.Set(key, JsonConvert.SerializeObject(model, _serializerSettings));
        DeletePlainRecord();
    }

    public void Delete()
    {
        SecretStore.Delete(key);
        DeletePlainRecord();
    }

    private void MovePlainRecord()
    {
        if (!KeyStore.Has(key)) return;
        if (!SecretStore.Has(key)) SecretStore.Set(key, KeyStore.Text(key));
        DeletePlainRecord();
    }

    private void DeletePlainRecord()
    {
        if (KeyStore.Has(key)) LocalPrefs.Delete(key);
    }
}
