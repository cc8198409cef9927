using System.Collections;

namespace Engine;

/// <summary>A coroutine: steps that go on from frame to frame. A step may yield null (next frame), a wait, another routine, steps or pending work.</summary>
public sealed class Routine : IPending
{
    private readonly SceneComponent _owner;
    private readonly Stack<IEnumerator> _stack = new();
    private object? _waitingFor;
    private bool _stepping;
    private bool _stopped;

    internal Routine(SceneComponent owner, IEnumerator steps)
    {
        _owner = owner;
        _stack.Push(steps);
    }

    public bool Running => !_stopped && _stack.Count > 0;

    bool IPending.Done => !Running;

    /// <summary>The routine's "finally" blocks run at once, or after the running step when the routine stops itself.</summary>
    public void Stop()
    {
        if (_stopped) return;
        _stopped = true;
        if (!_stepping) Close();
    }

    internal void Begin()
    {
        Step();
        if (Running) RoutineRunner.Add(this);
    }

    /// <summary>Takes the next step if the routine needn't wait any longer; false when it has ended.</summary>
    internal bool Advance()
    {
        if (!Running) return false;
        if (!IsReady()) return true;
        Step();
        return Running;
    }

    private bool IsReady()
    {
        try
        {
            return _waitingFor switch
            {
                Wait.Condition wait => wait.Test(),
                IPending pending => pending.Done,
                Task task => task.IsCompleted,
                _ => true,
            };
        }
        catch (Exception error)
        {
            Fail(error);
            return false;
        }
    }

    private void Step()
    {
        _stepping = true;
        try
        {
            _waitingFor = null;
            while (_stack.Count > 0 && !_stopped)
            {
                var steps = _stack.Peek();
                if (!steps.MoveNext())
                {
                    _stack.Pop();
                    (steps as IDisposable)?.Dispose();
                    continue;
                }
                if (steps.Current is IEnumerator inner)
                {
                    _stack.Push(inner);
                    continue;
                }
                _waitingFor = steps.Current;
                break;
            }
        }
        catch (Exception error)
        {
            Fail(error);
        }
        _stepping = false;
        if (_stopped || _stack.Count == 0) Close();
    }

    private void Fail(Exception error)
    {
        _stopped = true;
        Log.Exception(error, _owner);
        if (!_stepping) Close();
    }

    private void Close()
    {
        _owner.Forget(this);
        while (_stack.TryPop(out var steps))
        {
            if (steps is IDisposable disposable) Guard.Call(disposable.Dispose, _owner);
        }
        _stopped = true;
    }
}
