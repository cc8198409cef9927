namespace Noxel;

/// <summary>One step of the start. It calls <see cref="AppFilterChain.Next"/> when the next one may begin.</summary>
public interface IAppFilter
{
    void Run(AppFilterChain chain);
}
