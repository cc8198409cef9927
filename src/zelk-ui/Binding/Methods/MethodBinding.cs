using System.Reflection;

namespace ZelkUI.Binding.Method;

/// <summary>Makes a controller's method the handler of an input of its view.</summary>
public abstract class MethodBinding(string? name, MethodInfo method)
{
    /// <summary>Null means the view's root.</summary>
    public string? Name { get; } = name;
    public MethodInfo MethodInfo { get; } = method;

    /// <summary>Adds a listener to a part of the view. It needn't be removed, because it is destroyed together with that part.</summary>
    public abstract void Bind(SceneComponent controller, SceneObject prefab);

    protected SceneObject FindBindingTarget(SceneObject prefab) => Name == null ? prefab : prefab.GetChildRecursive(Name, true)
        ?? throw new NullReferenceException($"target not found = {Name} in prefab = {prefab.Name}");

    protected void Call(SceneComponent controller, params object?[] arguments) =>
        MethodInfo.Invoke(controller, BindingFlags.DoNotWrapExceptions, null, arguments, null);
}
