using System.Collections;

namespace Engine;

/// <summary>A part of a scene object that the engine calls at the moments its methods name.</summary>
public abstract class SceneComponent : EngineObject
{
    private bool _enabled = true;
    private List<Routine>? _routines;

    public SceneObject Object { get; private set; } = null!;
    public Transform Transform => Object.Transform;

    public override string Name
    {
        get => Object.Name;
        set => Object.Name = value;
    }

    public bool Enabled
    {
        get => _enabled;
        set
        {
            if (_enabled == value) return;
            _enabled = value;
            if (Object is not null) Waking.Sync(this);
        }
    }

    /// <summary>Enabled, and its object is active in the scene.</summary>
    public bool Running => _enabled && Alive && Object.ActiveInScene;

    internal ComponentKind Handled { get; private set; } = null!;
    internal bool Created { get; set; }
    internal bool Started { get; set; }

    /// <summary>Whether the component was last told that it is enabled.</summary>
    internal bool Told { get; set; }

    /// <summary>Changes whenever the component is enabled or disabled, so that call lists recognise outdated entries.</summary>
    internal int Turn { get; set; }
    internal bool DestroyedCalled { get; set; }

    /// <summary>
    /// Starts a routine. Its first step runs inside this call. The routine ends when it returns or fails, when it is stopped,
    /// when the component is destroyed, or when its object becomes inactive.
    /// </summary>
    public Routine Run(IEnumerator steps)
    {
        var routine = new Routine(this, steps);
        if (!Alive || Destruction.IsDying(Object))
        {
            routine.Stop();
            return routine;
        }
        if (!Object.ActiveInScene)
        {
            Log.Error($"{this} can't run a routine: its object is inactive.");
            routine.Stop();
            return routine;
        }
        (_routines ??= []).Add(routine);
        routine.Begin();
        return routine;
    }

    public void StopRoutines()
    {
        if (_routines == null) return;
        foreach (var routine in _routines.ToArray()) routine.Stop();
        _routines.Clear();
    }

    internal void Forget(Routine routine) => _routines?.Remove(routine);

    internal void Join(SceneObject o)
    {
        Object = o;
        Handled = ComponentKind.Of(GetType());
        o.Attach(this);
        OnJoined();
    }

    internal void SetFields() => Guard.Call(OnFieldsSet, this);

    /// <summary>For the engine's own components: called with each change of <see cref="Running"/>, whatever subclasses override.</summary>
    internal virtual void OnRunning(bool running)
    {
    }

    /// <summary>For the engine's own components: called when the component has been added to an object, which may belong to a template.</summary>
    internal virtual void OnJoined()
    {
    }

    /// <summary>For the engine's own components: called when the component is destroyed, even if it never ran.</summary>
    internal virtual void OnGone()
    {
    }

    /// <summary>Called once, when the fields are set, also on templates and inactive objects. Must not use the scene.</summary>
    protected virtual void OnFieldsSet()
    {
    }

    /// <summary>Called once, when the object is active in the scene for the first time.</summary>
    protected virtual void OnCreated()
    {
    }

    protected virtual void OnEnabled()
    {
    }

    /// <summary>Called once, before the first update and the first picture, but never inside the call that creates the component.</summary>
    protected virtual void OnStarted()
    {
    }

    protected virtual void OnUpdate()
    {
    }

    protected virtual void OnLateUpdate()
    {
    }

    protected virtual void OnPhysicsStep()
    {
    }

    protected virtual void OnDisabled()
    {
    }

    /// <summary>Called once, but only if <see cref="OnCreated"/> was called.</summary>
    protected virtual void OnDestroyed()
    {
    }

    protected virtual void OnTriggerEnter(Collider other)
    {
    }

    protected virtual void OnTriggerStay(Collider other)
    {
    }

    protected virtual void OnTriggerExit(Collider other)
    {
    }

    protected virtual void OnAppPause(bool paused)
    {
    }

    protected virtual void OnAppFocus(bool focused)
    {
    }

    protected virtual void OnAppQuit()
    {
    }

    internal void CallCreated() => Guard.Call(static c => c.OnCreated(), this);
    internal void CallEnabled() => Guard.Call(static c => c.OnEnabled(), this);
    internal void CallStarted() => Guard.Call(static c => c.OnStarted(), this);
    internal void CallUpdate() => Guard.Call(static c => c.OnUpdate(), this);
    internal void CallLateUpdate() => Guard.Call(static c => c.OnLateUpdate(), this);
    internal void CallPhysicsStep() => Guard.Call(static c => c.OnPhysicsStep(), this);
    internal void CallDisabled() => Guard.Call(static c => c.OnDisabled(), this);
    internal void CallDestroyed() => Guard.Call(static c => c.OnDestroyed(), this);
    internal void CallTriggerEnter(Collider other) => Guard.Call(static (c, other) => c.OnTriggerEnter(other), this, other);
    internal void CallTriggerStay(Collider other) => Guard.Call(static (c, other) => c.OnTriggerStay(other), this, other);
    internal void CallTriggerExit(Collider other) => Guard.Call(static (c, other) => c.OnTriggerExit(other), this, other);
    internal void CallAppPause(bool paused) => Guard.Call(static (c, paused) => c.OnAppPause(paused), this, paused);
    internal void CallAppFocus(bool focused) => Guard.Call(static (c, focused) => c.OnAppFocus(focused), this, focused);
    internal void CallAppQuit() => Guard.Call(static c => c.OnAppQuit(), this);
}
