namespace Engine;

/// <summary>The passes over components that a frame consists of.</summary>
internal static class CallLists
{
    public static readonly CallList Started = new(Start, once: true);
    public static readonly CallList Updates = new(component => component.CallUpdate());
    public static readonly CallList LateUpdates = new(component => component.CallLateUpdate());
    public static readonly CallList PhysicsSteps = new(component => component.CallPhysicsStep());

    private static readonly List<SceneComponent> AppListeners = [];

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
        if (kind.HasAppCalls) AppListeners.Add(component);
    }

    /// <summary>The passes drop by themselves what has come to rest; this list is read too seldom for that.</summary>
    public static void Leave(SceneComponent component)
    {
        if (component.Handled.HasAppCalls) AppListeners.Remove(component);
    }

    /// <summary>Pause, focus and quit reach every running component that listens.</summary>
    public static void TellApp(Action<SceneComponent> call)
    {
        foreach (var component in AppListeners.ToArray())
        {
            if (component.Told) call(component);
        }
    }

    public static void Clear()
    {
        foreach (var list in new[] { Started, Updates, LateUpdates, PhysicsSteps }) list.Clear();
        AppListeners.Clear();
    }

    private static void Start(SceneComponent component)
    {
        component.Started = true;
        component.CallStarted();
    }
}
