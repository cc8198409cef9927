namespace Noxel.Session.Repository;

/// <summary>The running game, or the last one.</summary>
public sealed class SessionRepository : DereDud.Repository.SingleModelRepository<GameSession>;
