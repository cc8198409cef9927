namespace Noxel.Player;

/// <summary>A needle before the player that points along his way. It bends round when the way leads back, and has stairs beside it when the way climbs.</summary>
public sealed class NavigationArrowController : SceneComponent
{
    private const float SamePlace = 0.01f;
    private const float Found = 1;

    /// <summary>Degrees to turn beyond which the needle bends, and below which it straightens. In between it stays as it is, and doesn't flicker.</summary>
    private const float Behind = 130, Beside = 115;

    /// <summary>Metres that the way must climb before stairs are shown: more than a doorstep.</summary>
    private const float Climb = 0.6f;

    [Inject] private SelectService _selectService = null!;
    private PlayerController _player = null!;
    private SceneObject _container = null!, _arrow = null!, _returnArrow = null!, _stairsUp = null!, _stairsDown = null!;
    private Vector3 _target;
    private float _rise;
    private bool _showNavigation;

    public Camera Camera { get; set; } = null!;

    /// <param name="rise">Metres that the way climbs until there; below 0 it leads down.</param>
    public void NavigateToPoint(Vector3 point, float rise = 0)
    {
        _rise = rise;
        if (Vector3.Distance(point, _target) < SamePlace) return;
        _target = point;
        _showNavigation = true;
    }

    public void Hide()
    {
        _showNavigation = false;
        _target = Vector3.Zero;
        _arrow.Active = _returnArrow.Active = _stairsUp.Active = _stairsDown.Active = false;
    }

    protected override void OnStarted()
    {
        _player = Object.RequireComponent<PlayerController>();
        _container = Object.RequireChildRecursive("NavigationContainer", includeNotActive: true);
        _arrow = _container.RequireChildRecursive("Arrow", includeNotActive: true);
        _returnArrow = _container.RequireChildRecursive("ReturnArrow", includeNotActive: true);
        _stairsUp = _container.RequireChildRecursive("StairsUp", includeNotActive: true);
        _stairsDown = _container.RequireChildRecursive("StairsDown", includeNotActive: true);
        Hide();
    }

    protected override void OnUpdate()
    {
        if (!_showNavigation) return;
        KeepInSight();
        var way = (_target - Camera.Transform.Position) with { Y = 0 };
        if (Angles.IsZero(way)) return;
        var turn = MathF.IEEERemainder(Angles.ToEuler(Angles.Look(way)).Y - Camera.Transform.Euler.Y, 360);
        var isBehind = MathF.Abs(turn) > (_returnArrow.Active ? Beside : Behind);
        var shown = _player is { AnimationPlaying: false, Dead: false } && !HidesItsTool();
        (_returnArrow.Active, _arrow.Active) = (shown && isBehind, shown && !isBehind);
        (_stairsUp.Active, _stairsDown.Active) = (shown && _rise > Climb, shown && _rise < -Climb);
        _arrow.Transform.LocalRotation = Angles.FromEuler(0, turn, 0);
        // The bent needle points to the left. Turned over, it points to the right.
        _returnArrow.Transform.LocalRotation = Angles.FromEuler(0, 0, turn < 0 ? 0 : 180);
    }

    /// <summary>True when the player looks at the tool to which the needle has led him, and which it would cover.</summary>
    private bool HidesItsTool() => _selectService.Selected.OrNull() is DefaultToolObjectController { Selected: true } tool
        && ((tool.Transform.Position - _target) with { Y = 0 }).Length() < Found;

    /// <summary>Draws the needle with the hand, which no wall covers. A hidden player doesn't see his hand, but still needs the way.</summary>
    private void KeepInSight()
    {
        var hand = (int)WorldLayers.TOOL_IN_HAND;
        var layer = (Camera.LayerMask >> hand & 1) != 0 ? hand : (int)WorldLayers.DEFAULT;
        if (_container.Layer != layer) _container.SetLayerRecursively(layer, includeNotActive: true);
    }
}
