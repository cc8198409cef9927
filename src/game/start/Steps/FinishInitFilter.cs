/*
 * Marks the application's filters as finished, then hands control down the chain.
 */
namespace Noxel.Filter;

public sealed class FinishInitFilter : IAppFilter
{
    public void Run(AppFilterChain chain)
    {
        GameApplication.Instance.FiltersInited = true;
        chain.Next();
    }
}
