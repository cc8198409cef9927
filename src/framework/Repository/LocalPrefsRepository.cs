namespace ZelkCommons.Repository;

/// <summary>Keeps each model as JSON in the settings, under its id. The game doesn't use this class.</summary>
public class LocalPrefsRepository<T> : IModelRepository<T> where T : class
{
    public T? Get(string id) => LocalPrefs.Read<T>(id, LocalPrefs.CreateSettings());

    public T Require(string id) => Get(id) ?? throw new NullReferenceException($"Object with id={id} not found");

    public bool Exists(string id) => KeyStore.Has(id);

    public void Set(string id, T? model) => LocalPrefs.Write(id, model, LocalPrefs.CreateSettings());

    public void Delete(string id) => LocalPrefs.Delete(id);
}
