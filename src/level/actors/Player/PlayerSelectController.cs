namespace Noxel.Player;

/// <summary>Finds the thing under the cross-hair, in every frame.</summary>
public sealed class PlayerSelectController : SceneComponent
{
    private readonly RayHit[] _nearest = new RayHit[1];
    [Inject] private SelectService _selectService = null!;
    private Camera _camera = null!;

    public float VisiblilityDistance { get; set; } = 5;

    public void Init(Camera camera, float visibilityDistance) => (_camera, VisiblilityDistance) = (camera, visibilityDistance);

    /// <summary>None when something else stands before it.</summary>
    public ISelectable? GetRaycastedObject()
    {
        var ray = _camera.ScreenRay(new Vector2(Display.Width, Display.Height) / 2);
        if (Physics.Ray(ray.From, ray.Direction, VisiblilityDistance, _nearest) == 0) return null;
        var selectable = _nearest[0].Object.InParents<ISelectable>();
        return selectable != null && selectable.IsReachable(_nearest[0].Distance) ? selectable : null;
    }

    protected override void OnUpdate() => _selectService.Selected = GetRaycastedObject();
}
