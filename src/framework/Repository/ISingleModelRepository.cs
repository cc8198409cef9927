/*
 * Like IModelRepository, but the implementation knows the key, so callers pass none.
 */
namespace ZelkCommons.Repository;

/// <summary>One model.</summary>
public interface ISingleModelRepository<T> where T : class
{
    T? Get();
    T Require();
    bool Exists();
    void Set(T? model);
    void Delete();
}
