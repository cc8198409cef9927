/*
 * Ends objects and components in two phases: callbacks first, then the clearing of Alive. Mark
 * hides an object from searches and queues it for CarryMarked, while Carry ends it at once. For a
 * tree, all components found in a round are silenced before the first of them is finished, so
 * their OnDisabled calls come before their OnDestroyed calls. Bury then marks everything in the
 * tree as dead.
 */
namespace Engine;

/// <summary>Destroys objects and components, at once or at the end of the frame.</summary>
internal static class Destruction
{
    private static readonly List<EngineObject> _marked = [];
    private static readonly HashSet<SceneObject> _dying = [];

    public static void Mark(EngineObject o)
    {
        if (o is Transform transform)
        {
            Log.Error($"{transform} can't be destroyed without its object.");
            return;
        }
        if (o is SceneObject sceneObject) sceneObject.Hide();
        else o.Doomed = true;
        _marked.Add(o);
    }

    /// <summary>Destroys all marked objects, including those that callbacks mark meanwhile.</summary>
    public static void CarryMarked()
    {
        // An index, because callbacks may add to the list during the loop, which would make
        // foreach throw.
        for (var i = 0; i < _marked.Count; i++)
        {
            // An entry may be dead already, for example when its parent stood earlier in the list.
            if (_marked[i].Alive) Carry(_marked[i]);
        }
        _marked.Clear();
    }

    public static void Carry(EngineObject o)
    {
        if (o is SceneObject sceneObject) End(sceneObject);
        else End((SceneComponent)o);
    }

    /// <summary>Whether the object is part of a tree that is being destroyed right now.</summary>
    public static bool IsDying(SceneObject o)
    {
        if (_dying.Count == 0) return false;
        for (SceneObject? at = o; at is not null; at = at.Parent)
        {
            if (_dying.Contains(at)) return true;
        }
        return false;
    }

    private static void End(SceneObject root)
    {
        // Stops a callback that destroys the same root again from starting a second round inside
        // the first.
        if (!_dying.Add(root)) return;
        root.Hide();
        // Callbacks may create more objects in the dying tree. Repeat until those are gone too.
        while (EndComponents(root))
        {
        }
        _dying.Remove(root);
        root.LeaveTree();
        Bury(root);
    }

    /// <summary>
    /// Returns whether any unfinished component was found. Finish sets DestroyedCalled on each, so
    /// the caller's loop ends once callbacks add no more.
    /// </summary>
    private static bool EndComponents(SceneObject root)
    {
        var components = TreeList.Take(root);
        components.RemoveAll(component => component.DestroyedCalled);
        foreach (var component in components) Silence(component);
        foreach (var component in components) Finish(component);
        var any = components.Count > 0;
        TreeList.Give(components);
        return any;
    }

    private static void End(SceneComponent component)
    {
        // A transform ends only with its object, in Bury.
        if (component is Transform || component.DestroyedCalled) return;
        component.Doomed = true;
        Silence(component);
        Finish(component);
        component.Object.Detach(component);
        component.OnGone();
        component.Alive = false;
    }

    private static void Silence(SceneComponent component)
    {
        if (component.DestroyedCalled) return;
        component.StopRoutines();
        if (!component.Told) return;
        // Cleared before the callbacks, so that a nested call returns above and OnDisabled isn't
        // repeated.
        component.Told = false;
        // Outdates the entries in call lists: one that was stored with turn 3 is skipped once Turn
        // is 4.
        component.Turn++;
        component.OnRunning(false);
        CallLists.Leave(component);
        component.CallDisabled();
    }

    private static void Finish(SceneComponent component)
    {
        if (component.DestroyedCalled) return;
        // Another component's OnDestroyed may have activated this one again.
        Silence(component);
        component.DestroyedCalled = true;
        // A component that never woke gets no OnDestroyed.
        if (!component.Created) return;
        component.CallDestroyed();
    }

    private static void Bury(SceneObject o)
    {
        foreach (var component in o.Components)
        {
            // Components that were destroyed singly have had their OnGone already.
            if (!component.Alive) continue;
            component.OnGone();
            component.Alive = false;
        }
        foreach (var child in o.ChildList) Bury(child);
        // Hide has moved marked children out of ChildList, so they need a loop of their own.
        if (o.DoomedChildren is { } doomed)
        {
            foreach (var child in doomed) Bury(child);
        }
        o.ActiveInScene = false;
        o.Alive = false;
    }
}
