namespace ZelkCommons.Input.Gesture.Component;

/// <summary>Hits on this object's colliders count as hits on another object.</summary>
public sealed class RaycastRedirectComponent : SceneComponent
{
    private SceneObject? _raycastTarget;

    public SceneObject? RaycastTarget => _raycastTarget.OrNull();
}
