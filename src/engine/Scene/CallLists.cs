namespace Engine;

/// <summary>The lists of components that each frame goes through.</summary>
internal static class CallLists
{
    public static readonly CallList Started = new(Start, once: true);
    public static readonly CallList Updates = new(component => component.CallUpdate());
    public static readonly CallList LateUpdates = new(component => component.CallLateUpdate());
    public static readonly CallList PhysicsSteps = new(component => component.CallPhysicsStep());

    private static readonly List<SceneComponent> _appListeners = [];

    public static void Join(SceneComponent component)
    {
        var kind = component.Handled;
        if (!component.Started)
        {
            if (kind.HasStarted || kind.HasUpdate || kind.HasLateUpdate || kind.HasPhysicsStep) Started.Join(component);
            else component.Started = true;
        }
        if (kind.HasUpdate) Updates.Join(component);
        if (kind.HasLateUpdate) LateUpdates.Join(component);
        if (kind.HasPhysicsStep) PhysicsSteps.Join(component);
        if (kind.HasAppCalls) _appListeners.Add(component);
    }

    /// <summary>Only the list of app listeners must be tidied here. The others are gone through in each frame, and drop inactive components then.</summary>
    public static void Leave(SceneComponent component)
    {
        if (component.Handled.HasAppCalls) _appListeners.Remove(component);
    }

    /// <summary>Calls all running components that want to know when the program is paused, gains or loses the focus, or ends.</summary>
    public static void TellApp(Action<SceneComponent> call)
    {
        foreach (var component in _appListeners.ToArray())
        {
            if (component.Told) call(component);
        }
    }

    public static void Clear()
    {
        foreach (var list in new[] { Started, Updates, LateUpdates, PhysicsSteps }) list.Clear();
        _appListeners.Clear();
    }

    private static void Start(SceneComponent component)
    {
        component.Started = true;
        component.CallStarted();
    }
}
