/*
 * Finds by reflection which of SceneComponent's callbacks a class overrides, and keeps the answer
 * for each type, so that CallLists enters a component only in the lists whose callbacks it
 * handles.
 */
using System.Collections.Concurrent;
using System.Reflection;

namespace Engine;

/// <summary>
/// What the engine must know about a component class: which callbacks it overrides and which other components it needs. Read
/// once for each class.
/// </summary>
internal sealed class ComponentKind
{
    private static readonly ConcurrentDictionary<Type, ComponentKind> _kinds = new();

    private ComponentKind(Type type)
    {
        // The names must match SceneComponent's methods exactly: a misspelt one gives false, and
        // that callback is then left out without an error.
        HasStarted = Overrides(type, "OnStarted");
        HasUpdate = Overrides(type, "OnUpdate");
        HasLateUpdate = Overrides(type, "OnLateUpdate");
        HasPhysicsStep = Overrides(type, "OnPhysicsStep");
        HasTriggerStay = Overrides(type, "OnTriggerStay");
        HasAppCalls = Overrides(type, "OnAppPause") || Overrides(type, "OnAppFocus") || Overrides(type, "OnAppQuit");
        Needs = [.. type.GetCustomAttributes<NeedsAttribute>(inherit: true).SelectMany(needs => needs.Types)];
    }

    public bool HasStarted { get; }
    public bool HasUpdate { get; }
    public bool HasLateUpdate { get; }
    public bool HasPhysicsStep { get; }
    public bool HasTriggerStay { get; }
    public bool HasAppCalls { get; }
    public Type[] Needs { get; }

    public static ComponentKind Of(Type type) => _kinds.GetOrAdd(type, t => new ComponentKind(t));

    /// <summary>
    /// Goes up from the class to just below SceneComponent, so an override inherited from a class
    /// between them counts. The base definition must belong to SceneComponent: a method that merely
    /// has the same name, such as one declared with "new", gives false.
    /// </summary>
    private static bool Overrides(Type type, string name)
    {
        for (var t = type; t != null && t != typeof(SceneComponent); t = t.BaseType)
        {
            const BindingFlags own = BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public | BindingFlags.DeclaredOnly;
            if (t.GetMethods(own).Any(m => m.Name == name && m.GetBaseDefinition().DeclaringType == typeof(SceneComponent))) return true;
        }
        return false;
    }
}
