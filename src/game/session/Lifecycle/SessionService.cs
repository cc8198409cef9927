using IoC.Attribute;
using Noxel.Session.Model;
using Noxel.Session.Repository;
using ZelkCommons.Event;

namespace Noxel.Session.Service;

/// <summary>Runs a game from its start to its end, and tells of both.</summary>
public sealed class SessionService : GameEventDispatcher
{
    [Inject] private SessionRepository _sessionRepo = null!;

    public GameSession GameSession => _sessionRepo.Require();
}
