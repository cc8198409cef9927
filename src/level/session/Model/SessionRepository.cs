namespace Noxel.Session.Repository;

/// <summary>The game that runs, or the last one.</summary>
public sealed class SessionRepository : DereDud.Repository.SingleModelRepository<GameSession>;
