namespace Noxel;

/// <summary>One step of the start. It calls <see cref="AppFilterChain.Next"/> when the next one may begin.</summary>
public interface IAppFilter
{
    void Run(AppFilterChain chain);
}

/// <summary>Lists the steps of the start. The component is on the same scene object as the <see cref="GameApplication"/>.</summary>
public interface IStartSteps
{
    IAppFilter[] Create();
}
