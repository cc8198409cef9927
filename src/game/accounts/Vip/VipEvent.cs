/*
 * Names the event that SelfInfoService dispatches through VipService when a loaded profile
 * contains VIP.
 */
namespace Noxel.Vip;

public sealed class VipEvent(string name) : GameEvent(name)
{
    public const string CHANGED = "vipChangedEvent";
}
