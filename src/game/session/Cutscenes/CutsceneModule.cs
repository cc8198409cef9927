/*
 * Registers CutsceneManager as a singleton of the screen scope.
 */
using IoC.Api;
using IoC.Scope;
using Noxel.Cutscene.Service;

namespace Noxel.Cutscene;

public sealed class CutsceneModule : IIoCModule
{
    public void Configure(IIoCContainer container) => container.RegisterSingleton<CutsceneManager>(scope: ScopeType.SCREEN);
}
