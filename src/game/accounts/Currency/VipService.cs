using ZelkCommons.Event;

namespace Noxel.Vip;

/// <summary>Tells its listeners when the player's VIP status changes.</summary>
public sealed class VipService : GameEventDispatcher;
