namespace Noxel.Tutorial;

/// <summary>
/// One running step: it waits until its actions can act, lets them, and ends when all of its conditions hold.
/// </summary>
public sealed class TutorialStep
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<TutorialStep>();

    private readonly TutorialStepDescriptor _descriptor;
    private readonly List<ITutorialAction> _actions;
    private readonly List<ITutorialCondition> _conditions;
    private readonly List<ITutorialCustomHandler> _handlers;
    private readonly TutorialStepExecuteMonitor _executeMonitor;

    public TutorialStep(TutorialStepDescriptor descriptor)
    {
        _descriptor = descriptor;
        _actions = descriptor.TutorialActions.ConvertAll(TutorialActionFactory.CreateAction);
        _conditions = descriptor.TutorialConditions.ConvertAll(TutorialConditionFactory.CreateCondition);
        _handlers = descriptor.TutorialCustomHandlerDescriptors.ConvertAll(TutorialCustomHandlerFactory.CreateHandler);
        _executeMonitor = new TutorialStepExecuteMonitor(this);
    }

    public string Id => _descriptor.TutorialStepId;
    public bool Started { get; private set; }
    public bool Complete { get; private set; }

    /// <summary>Game time for which the step has waited to start.</summary>
    public float SecondsWaited { get; private set; }

    public void Tick()
    {
        _executeMonitor.Tick();
        if (!Started)
        {
            SecondsWaited += Clock.Delta;
            if (!TryStart()) return;
        }
        if (_conditions.TrueForAll(condition => condition.Check())) Finish();
    }

    public bool TryStart()
    {
        if (!_actions.TrueForAll(action => action.IsReady())) return false;
        Started = true;
        // A handler replaces the clicks of its button. Conditions come after it, so that they listen to the new clicks.
        _handlers.ForEach(handler => handler.Attach());
        _conditions.ForEach(condition => condition.Init());
        // The player isn't taught what he has done before.
        var known = _conditions.Count > 0 && _conditions.TrueForAll(condition => condition.Check());
        foreach (var action in _actions)
            if (!known || action is not TutorialStepAction { Teaches: true }) action.Execute();
        return true;
    }

    public void Finish()
    {
        var started = Started;
        Complete = true;
        _actions.ForEach(action => Guarded(action.Destroy));
        if (started)
        {
            _conditions.ForEach(condition => Guarded(condition.Destroy));
            _handlers.ForEach(handler => Guarded(handler.Detach));
        }
        _actions.Clear();
        _conditions.Clear();
        _handlers.Clear();
    }

    /// <summary>If one part fails to clean up, the others must still do so.</summary>
    private void Guarded(Action end)
    {
        try
        {
            end();
        }
        catch (Exception error)
        {
            _logger.Error($"Tutorial step='{Id}' can't end {end.Target}", error);
        }
    }

    /// <summary>Logs once what a step has been waiting for too long.</summary>
    private sealed class TutorialStepExecuteMonitor(TutorialStep step)
    {
        private bool _monitoring = true;
        private float _tryStartExpiredTime = 10;
        private float _checkExpiredTime = 60;

        public void Tick()
        {
            if (!_monitoring) return;
            if (!step.Started)
            {
                _tryStartExpiredTime -= Clock.Delta;
                if (_tryStartExpiredTime <= 0) Report("try start", step._actions.Where(action => !action.IsReady()));
                return;
            }
            _checkExpiredTime -= Clock.Delta;
            if (_checkExpiredTime <= 0) Report("condition check", step._conditions.Where(condition => !condition.Check()));
        }

        private void Report(string what, IEnumerable<object> waiting)
        {
            _monitoring = false;
            _logger.Trace($"Tutorial step='{step.Id}' {what} timeout. Waited '{string.Join(", ", waiting)}'");
        }
    }
}
