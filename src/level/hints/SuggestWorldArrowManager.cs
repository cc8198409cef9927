namespace Noxel.Suggest;

/// <summary>Places the arrow above the thing that a hint means.</summary>
public sealed class SuggestWorldArrowManager : IWorldServiceInitiable
{
    private const string PrefabName = "UI/Tutorial/WorldArrow/pfWorldArrow@embeded";
    private const string ArrowName = "SuggestWorldArrow";
    private const float Highest = 1.5f;
    private const float BeforeFront = 0.05f;
    private static readonly Vector3 _offset = new(0, 0.1f, 0);

    [Inject] private LocationObjectCreateService _createService = null!;
    private SceneObject? _arrow;

    /// <summary>Where the arrow belongs, which may be known before the arrow has loaded.</summary>
    private Vector3? _place;

    public void Init() => _createService.CreateObjectWithOutController(PrefabName, new Position(0, 0, 0), null, worldPositionStays: true).Done(arrow =>
    {
        arrow.Name = ArrowName;
        _arrow = arrow;
        Apply();
    });

    /// <returns>The place where the arrow hovers.</returns>
    public Vector3 ShowArrow(SceneObject target, SuggestStepDescriptor step)
    {
        var place = step.HasArrowOffset ? target.Transform.Position + step.ArrowOffset : FindVisiblePlace(target) + _offset;
        _place = place;
        Apply();
        return place;
    }

    public void Hide()
    {
        _place = null;
        Apply();
    }

    /// <summary>
    /// Where the player sees the arrow. It hovers above a loose tool. If the target is a thing of the house, or a tool inside one, the arrow hovers
    /// before the thing's front, at the upper edge.
    /// </summary>
    private static Vector3 FindVisiblePlace(SceneObject target)
    {
        var thing = target.InParents<StateObjectController>()?.Object;
        if (thing?.AllInChildren<Renderer>() is not { Count: > 0 } parts) return target.Transform.Position;
        // The largest part is the thing's body. Its doors may stand open.
        var bounds = parts.Select(part => part.Bounds).MaxBy(part => part.Size.Length());
        var front = thing.Transform.Forward;
        var depth = Vector3.Dot(Vector3.Abs(front), bounds.Size);
        return bounds.Center with { Y = MathF.Min(bounds.Max.Y, bounds.Min.Y + Highest) } + front * (depth / 2 + BeforeFront);
    }

    private void Apply()
    {
        if (_arrow.OrNull() is not { } arrow) return;
        if (_place is { } place) arrow.Transform.Position = place;
        arrow.Active = _place != null;
    }
}

/// <summary>Keeps an object from looking larger than from two metres away, so that the arrow never hides what it stands above.</summary>
public sealed class NeverLarge : SceneComponent
{
    private const float FullSizeFrom = 2;

    protected override void OnUpdate()
    {
        if (Camera.Current is { } camera) Transform.LocalScale = Vector3.One * MathF.Min(1, Vector3.Distance(camera.Transform.Position, Transform.Position) / FullSizeFrom);
    }
}
