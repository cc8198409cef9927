namespace Noxel.Filter;

/// <summary>Gives the developer console to those who may use it. For all others there is none.</summary>
public sealed class ConsoleFilter : IAppFilter
{
    private const int HIGHEST_ROLE_WITHOUT_CONSOLE = 9;

    [Inject] private SelfInfo _selfInfo = null!;
    [Inject] private IoCProvider<IConsoleService> _consoleService = null!;

    public void Run(AppFilterChain chain)
    {
        if (!Config.Production || (int?)_selfInfo.User?.Role > HIGHEST_ROLE_WITHOUT_CONSOLE) _consoleService.Require().Create();
        chain.Next();
    }
}
