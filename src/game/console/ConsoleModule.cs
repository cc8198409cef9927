/*
 * Registers the console's service and its server endpoint, each as one shared instance.
 */
namespace Noxel.Console.IoC;

public sealed class ConsoleModule : IIoCModule
{
    public void Configure(IIoCContainer container)
    {
        container.RegisterSingleton<IConsoleService, IngameConsoleService>();
        container.RegisterSingleton<ConsoleCommandEndpoint>();
    }
}
