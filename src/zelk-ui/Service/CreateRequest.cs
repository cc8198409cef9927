namespace ZelkUI.Core.Service;

/// <summary>A request for one view, by its controller's class or by the name of its template.</summary>
internal sealed class CreateRequest
{
    public CreateRequest(string prefabName) => PrefabName = prefabName;

    public CreateRequest(Type controllerType, object?[]? initParams, Func<System.Exception?>? findObstacle = null) =>
        (ControllerType, InitParams, FindObstacle) = (controllerType, initParams ?? [], findObstacle);

    public string? PrefabName { get; }
    public Type? ControllerType { get; }
    public object?[] InitParams { get; } = [];

    /// <summary>Returns the reason why the view is not wanted any more; null while it is.</summary>
    public Func<System.Exception?>? FindObstacle { get; }

    /// <summary>Whether loading one template serves both requests.</summary>
    public bool IsSimilar(CreateRequest other) =>
        ControllerType != null && ControllerType == other.ControllerType || PrefabName != null && PrefabName == other.PrefabName;
}
