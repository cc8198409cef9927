namespace Noxel.Player;

/// <summary>Finds the thing that the player means, in every frame: the one under the cross-hair, or a small one close beside it.</summary>
public sealed class PlayerSelectController : SceneComponent
{
    /// <summary>Degrees from the cross-hair within which a thing that can be taken is meant before all others.</summary>
    private const float Tolerance = 4;

    /// <summary>Degrees from the cross-hair within which things in an open drawer are meant: the player opened it for them.</summary>
    private const float InsideTolerance = 30;

    /// <summary>Degrees from the cross-hair within which small things that can't be taken are meant, such as a padlock, a chain or a candle.</summary>
    private const float FixedTolerance = 2.5f;

    /// <summary>Degrees more for the thing that is already selected, so that a slight tremor of the hand doesn't lose it.</summary>
    private const float Hold = 1;

    /// <summary>Length of a small thing's longest edge at most, in metres.</summary>
    private const float Small = 0.7f;

    private readonly RayHit[] _nearest = new RayHit[1];
    private readonly FurnitureSight _furniture = new();
    [Inject] private SelectService _selectService = null!;
    [Inject] private ToolService _toolService = null!;
    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    private Camera _camera = null!;
    private Action<InteractDistanceModel>? _weigh;
    private Ray _aim;
    private ISelectable? _hit;
    private ISelectable? _best;
    private float _bestAngle;

    public float VisiblilityDistance { get; set; } = 5;

    public void Init(Camera camera, float visibilityDistance) => (_camera, VisiblilityDistance) = (camera, visibilityDistance);

    /// <summary>The thing that the player means. Null when he means none or something stands before it.</summary>
    public ISelectable? GetRaycastedObject()
    {
        _aim = _camera.ScreenRay(new Vector2(Display.Width, Display.Height) / 2);
        _aim = _aim with { Direction = Vector3.Normalize(_aim.Direction) };
        if (_world.Get() is { } world) _furniture.Learn(world.Object);
        _hit = FindHit();
        if (_hit != null && (CanBeTaken(_hit) || IsWorkFor(_hit))) return _hit;
        (_best, _bestAngle) = (null, float.PositiveInfinity);
        _world.Get()?.VisitThings(_weigh ??= Weigh);
        return _best ?? _hit;
    }

    protected override void OnUpdate() => _selectService.Selected = GetRaycastedObject();

    private static bool CanBeTaken(ISelectable thing) => thing is IToolController or FlashlightTakeController or NoteController or ButtonController or SingleAmmoController;

    private ISelectable? FindHit()
    {
        if (Physics.Ray(_aim.From, _aim.Direction, VisiblilityDistance, _nearest) == 0) return null;
        var selectable = _nearest[0].Object.InParents<ISelectable>();
        return selectable != null && selectable.IsReachable(_nearest[0].Distance) && !IsHidden(selectable, _nearest[0].Point) ? selectable : null;
    }

    /// <summary>Furniture can't hide a hiding place, which is itself a part of it.</summary>
    private bool IsHidden(ISelectable thing, Vector3 point) =>
        thing is not SafePlaceController && _furniture.Hides(_aim.From + Vector3.Normalize(point - _aim.From) * _camera.Near, point);

    /// <summary>A player who aims the right tool at a thing wants to use it.</summary>
    private bool IsWorkFor(ISelectable thing) => _toolService.Tool is { } tool && thing is IToolUsable usable && usable.CanUseTool(tool);

    /// <summary>Keeps the thing if it is nearer to the cross-hair than all before.</summary>
    private void Weigh(InteractDistanceModel model)
    {
        if (!model.Alive || !model.Object.ActiveInScene || Vector3.DistanceSquared(model.Transform.Position, _aim.From) > VisiblilityDistance * VisiblilityDistance) return;
        if (model.Object.Get<ISelectable>() is not { } thing || (model.Object.Get<Collider>() ?? model.Object.InChildren<Collider>()) is not { Running: true } shape) return;
        var taken = CanBeTaken(thing);
        if (!taken && (_hit != null || !IsSmall(shape))) return;
        var point = FindNearestPoint(shape);
        var way = point - _aim.From;
        var distance = way.Length();
        var angle = float.RadiansToDegrees(MathF.Acos(Math.Clamp(Vector3.Dot(way, _aim.Direction) / distance, -1, 1)));
        if (ReferenceEquals(thing, _selectService.Selected)) angle -= Hold;
        if (angle > (!taken ? FixedTolerance : LiesInHit(model.Object) ? InsideTolerance : Tolerance)) return;
        // Things that can be taken go before fixed ones.
        if (!taken) angle += Tolerance;
        if (angle >= _bestAngle || !thing.IsReachable(distance) || !IsInSight(thing, shape, point)) return;
        (_best, _bestAngle) = (thing, angle);
    }

    private bool LiesInHit(SceneObject thing) => _hit != null && ReferenceEquals(thing.Parent?.InParents<ISelectable>(), _hit);

    private static bool IsSmall(Collider shape)
    {
        var size = shape.Bounds.Size;
        return MathF.Max(size.X, MathF.Max(size.Y, size.Z)) < Small;
    }

    /// <summary>The point of the shape that lies closest to the line of sight.</summary>
    private Vector3 FindNearestPoint(Collider shape)
    {
        var (box, place) = (shape.LocalBounds, shape.Transform);
        var point = place.ToWorld(box.Center);
        for (var i = 0; i < 6; i++)
        {
            var along = _aim.From + _aim.Direction * MathF.Max(0, Vector3.Dot(point - _aim.From, _aim.Direction));
            point = place.ToWorld(Vector3.Clamp(place.ToLocal(along), box.Min, box.Max));
        }
        return point;
    }

    private bool IsInSight(ISelectable thing, Collider shape, Vector3 point)
    {
        var middle = shape.Transform.ToWorld(shape.LocalBounds.Center);
        return Meets(Vector3.Lerp(point, middle, 0.2f)) || Meets(middle);

        bool Meets(Vector3 goal) => Physics.Ray(_aim.From, goal - _aim.From, VisiblilityDistance, _nearest) > 0
            && ReferenceEquals(_nearest[0].Object.InParents<ISelectable>(), thing) && !IsHidden(thing, _nearest[0].Point);
    }
}
