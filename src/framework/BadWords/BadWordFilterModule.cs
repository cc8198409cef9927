/*
 * Registers the service as a singleton, so that the loader fills the same word lists that the name
 * checks use.
 */
namespace Noxel.Core.BadWord.Service;

public sealed class BadWordFilterModule : IIoCModule
{
    public void Configure(IIoCContainer container)
    {
        container.RegisterSingleton<BadWordService>();
        container.RegisterSingleton<BadWordLoader>();
    }
}
