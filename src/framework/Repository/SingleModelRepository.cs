/*
 * Holds one model in a field for as long as the repository object lives, with null standing for no
 * model.
 */
namespace ZelkCommons.Repository;

/// <summary>The game doesn't use this class.</summary>
public class SingleModelRepository<T> : ISingleModelRepository<T> where T : class
{
    private T? _model;

    public T? Get() => _model;

    public T Require() => _model ?? throw new NullReferenceException();

    public bool Exists() => _model != null;

    public void Set(T? model) => _model = model;

    public void Delete() => _model = null;
}
