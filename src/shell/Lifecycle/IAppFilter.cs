namespace Noxel;

/// <summary>One step of the start. It calls <see cref="AppFilterChain.Next"/> when the next one may begin.</summary>
public interface IAppFilter
{
    void Run(AppFilterChain chain);
}

/// <summary>Knows all that the start has to do. It stands in the scene beside the <see cref="GameApplication"/>.</summary>
public interface IStartSteps
{
    IAppFilter[] Create();
}
