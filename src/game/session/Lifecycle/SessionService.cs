/*
 * Turns the player's leaving into the end of the session. CloseSession asks IterationService to
 * close the day, that service dispatches its finished event, and the listener here answers with a
 * SessionFinishedEvent. Configure has to run before that, since it adds the listener.
 */
using IoC.Attribute;
using IoC.Util;
using Noxel.Location;
using Noxel.Quest;
using Noxel.Session.Model;
using Noxel.Session.Repository;
using Vantor.Logger;
using ZelkCommons.Event;

namespace Noxel.Session.Service;

/// <summary>Runs a game from its start to its end, and tells of both.</summary>
public sealed class SessionService : GameEventDispatcher, IConfigurable
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<SessionService>();

    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    [Inject] private IterationService _iterationService = null!;
    [Inject] private SessionRepository _sessionRepo = null!;

    public GameSession GameSession => _sessionRepo.Require();

    public void Configure() =>
        _iterationService.AddListener<IterationFinishedEvent>(IterationFinishedEvent.FINISHED, OnIterationFinished);

    /// <summary>The player leaves the house. The caller opens the menu.</summary>
    public void CloseSession()
    {
        _logger.Debug("Close Session");
        // Switched off before the end is announced, so listeners of the finished events meet a
        // disabled world.
        _world.Require().WorldEnabled = false;
        _iterationService.CloseIteration();
    }

    private void OnIterationFinished(IterationFinishedEvent evt)
    {
        // A day that finishes for another reason does not end the session here.
        if (evt.FinishReason == FinishReason.EXIT)
            Dispatch(new SessionFinishedEvent(SessionFinishedEvent.FINISHED, FinishReason.EXIT, QuestType.MAIN_DOOR));
    }
}
