/*
 * For a missing model, Get gives null, while the implementations of Require throw.
 */
namespace ZelkCommons.Repository;

/// <summary>Models by id.</summary>
public interface IModelRepository<T> where T : class
{
    T? Get(string id);
    T Require(string id);
    bool Exists(string id);
    void Set(string id, T? model);
    void Delete(string id);
}
