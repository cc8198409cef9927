/*
 * Registers the skin service and the endpoint for monster skins as singletons in the container.
 */
using IoC.Api;
using Noxel.Skin.Api;
using Noxel.Skin.Service;

namespace Noxel.Skin;

public sealed class SkinModule : IIoCModule
{
    public void Configure(IIoCContainer container)
    {
        container.RegisterSingleton<SkinService>();
        container.RegisterSingleton<MonsterSkinEndpoint>();
    }
}
