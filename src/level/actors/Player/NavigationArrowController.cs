namespace Noxel.Player;

/// <summary>An arrow before the player that points the way. When the way leads back, another one says so.</summary>
public sealed class NavigationArrowController : SceneComponent
{
    private const float SamePlace = 0.01f;
    private const float Ahead = 90;
    private const float Found = 1;

    [Inject] private SelectService _selectService = null!;
    private SceneObject _arrow = null!, _returnArrow = null!;
    private Vector3 _target;
    private bool _showNavigation;

    public Camera Camera { get; set; } = null!;

    public void NavigateToPoint(Vector3 point)
    {
        if (Vector3.Distance(point, _target) < SamePlace) return;
        _target = point;
        _showNavigation = true;
    }

    public void Hide()
    {
        _showNavigation = false;
        _target = Vector3.Zero;
        _arrow.Active = _returnArrow.Active = false;
    }

    protected override void OnStarted()
    {
        var container = Object.RequireChildRecursive("NavigationContainer", includeNotActive: true);
        _arrow = container.RequireChildRecursive("Arrow", includeNotActive: true);
        _returnArrow = container.RequireChildRecursive("ReturnArrow", includeNotActive: true);
        Hide();
    }

    protected override void OnUpdate()
    {
        if (!_showNavigation) return;
        var way = (Camera.Transform.Position - _target) with { Y = 0 };
        if (Angles.IsZero(way)) return;
        var back = Angles.Look(way);
        var isBehind = MathF.Abs(Angles.ToEuler(back).Y - Camera.Transform.Euler.Y) < Ahead;
        // It would hide the tool that it has led to.
        var inTheWay = _selectService.Selected.OrNull() is DefaultToolObjectController { Selected: true } tool
            && ((tool.Transform.Position - _target) with { Y = 0 }).Length() < Found;
        (_returnArrow.Active, _arrow.Active) = (isBehind && !inTheWay, !isBehind && !inTheWay);
        if (!isBehind) _arrow.Transform.Rotation = back;
    }
}
