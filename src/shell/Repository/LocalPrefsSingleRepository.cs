using Newtonsoft.Json;

namespace DereDud.Repository;

/// <summary>
/// Keeps one model as JSON in the settings and in memory. Every reader gets the same object; changes to it
/// are stored only by the next <see cref="Set"/>.
/// </summary>
public class LocalPrefsSingleRepository<T>(string key, JsonSerializerSettings? serializerSettings = null)
    : ZelkCommons.Repository.LocalPrefsSingleRepository<T>(key, serializerSettings) where T : class
{
    private T? _cache;

    public override T? Get() => _cache ??= base.Get();

    public override T Require() => Get() ?? throw new NullReferenceException("Object not found. Type=" + typeof(T).FullName);

    public override bool Exists() => Get() != null;

    public override void Set(T? model)
    {
        _cache = model;
        base.Set(model);
    }

    public override void Delete()
    {
        _cache = null;
        base.Delete();
    }
}
