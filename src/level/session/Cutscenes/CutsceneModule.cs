/*
 * Registers the cutscene manager as a singleton in the screen's scope.
 */
namespace Noxel.Cutscene;

public sealed class CutsceneModule : IIoCModule
{
    public void Configure(IIoCContainer container) => container.RegisterSingleton<CutsceneManager>(scope: ScopeType.SCREEN);
}
