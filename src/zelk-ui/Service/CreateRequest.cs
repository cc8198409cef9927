namespace ZelkUI.Core.Service;

/// <summary>One wanted view: by its controller's class, or by the name of its template alone.</summary>
internal sealed class CreateRequest
{
    public CreateRequest(string prefabName) => PrefabName = prefabName;

    public CreateRequest(Type controllerType, object?[]? initParams, Func<System.Exception?>? findObstacle = null) =>
        (ControllerType, InitParams, FindObstacle) = (controllerType, initParams ?? [], findObstacle);

    public string? PrefabName { get; }
    public Type? ControllerType { get; }
    public object?[] InitParams { get; } = [];

    /// <summary>Tells why the view is not wanted any more, or none.</summary>
    public Func<System.Exception?>? FindObstacle { get; }

    /// <summary>Both can be served by one load.</summary>
    public bool IsSimilar(CreateRequest other) =>
        ControllerType != null && ControllerType == other.ControllerType || PrefabName != null && PrefabName == other.PrefabName;
}
