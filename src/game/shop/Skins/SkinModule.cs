/*
 * Registers the skin service, its endpoint and a checker for the condition type MONSTER_SKIN.
 */
namespace Noxel.Skin;

public sealed class SkinModule : IIoCModule
{
    public void Configure(IIoCContainer container)
    {
        container.RegisterSingleton<SkinService>();
        container.RegisterSingleton<MonsterSkinEndpoint>();
        container.RegisterChecker<MonsterSkinChecker>(ConditionType.MONSTER_SKIN);
    }
}
