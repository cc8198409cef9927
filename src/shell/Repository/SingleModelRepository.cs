/*
 * Keeps a single reference and stores nothing, so readers get the very object that was set and see
 * later changes to it.
 */
namespace DereDud.Repository;

/// <summary>Holds one model in memory.</summary>
public class SingleModelRepository<T> : ISingleModelRepository<T> where T : class
{
    private T? _model;

    public T? Get() => _model;

    /// <summary>
    /// Throws when nothing is set; Get and Exists serve callers that can go on without a model.
    /// </summary>
    public T Require() => _model ?? throw new NullReferenceException($"Object  {typeof(T).FullName} not found");

    public bool Exists() => _model != null;

    public void Set(T? model) => _model = model;

    public void Delete() => _model = null;
}
