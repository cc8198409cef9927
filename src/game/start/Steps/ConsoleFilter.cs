namespace Noxel.Filter;

/// <summary>Gives the developer console to those who may use it. For all others there is none.</summary>
public sealed class ConsoleFilter : IAppFilter
{
    private const int HighestRoleWithoutConsole = 9;

    [Inject] private SelfInfo _selfInfo = null!;
    [Inject] private IoCProvider<IConsoleService> _consoleService = null!;

    public void Run(AppFilterChain chain)
    {
        if (!Config.Production || (int?)_selfInfo.User?.Role > HighestRoleWithoutConsole) _consoleService.Require().Create();
        chain.Next();
    }
}
