namespace Noxel.Filter;

/// <summary>From here on, errors that nobody catches reach the log.</summary>
public sealed class ConfigureExceptionHandlerFilter : IAppFilter
{
    public void Run(AppFilterChain chain)
    {
        chain.Object.Add<ExceptionHandler>();
        chain.Next();
    }
}
