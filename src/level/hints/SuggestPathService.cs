namespace Noxel.Suggest;

/// <summary>Lets the arrow before the player point to the next corner of his way.</summary>
public sealed class SuggestPathService : SceneComponent
{
    /// <summary>Metres to the target within which the arrow points at the target itself.</summary>
    private const float MinDistance = 3;

    /// <summary>Metres within which the player is just passing a corner. With more, the arrow might point at something behind a railing.</summary>
    private const float CornerDistance = 0.4f;

    /// <summary>A way counts as straight if it is at most so many times longer than the line through the air.</summary>
    private const float Straight = 1.15f;

    /// <summary>Metres before the stairs from which the player is told of them. Some begin behind a shelf or a corner.</summary>
    private const float StairsAhead = 5;

    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<SuggestPathService>();

    private readonly NavFilter _ways = new() { Areas = 1 << Nav.AreaNumber(NavMeshService.SUGGEST_AREA_NAME) };
    private readonly NavPath _path = new();
    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    [Inject] private NavMeshUtils _navMeshUtils = null!;
    [Inject] private SafePlaceWorldService _safePlaceWorldService = null!;
    private SceneObject _source = null!;
    private Vector3 _sourcePosition, _targetPosition, _signPosition;
    private bool _showNavigation, _warned;

    /// <summary>The end of the way that the player is shown.</summary>
    public Vector3 Goal => _targetPosition;

    /// <param name="sign">The place of the second arrow, above the target. Near the target, both arrows mean the same place.</param>
    public void DisplayPath(SceneObject source, Vector3 target, Vector3? sign = null)
    {
        (_source, _sourcePosition, _targetPosition, _signPosition) = (source, source.Transform.Position, target, sign ?? target);
        (_showNavigation, _warned) = (true, false);
    }

    public void Hide()
    {
        _showNavigation = false;
        _world.Get().OrNull()?.Player?.NavigationController.Hide();
    }

    /// <summary>Metres from a point to the shown way, as far as that lies on the point's floor.</summary>
    public float DistanceTo(Vector3 point)
    {
        FindPath();
        var (corners, nearest) = (_path.Corners, float.PositiveInfinity);
        for (var i = 1; i < corners.Count; i++)
        {
            var (start, leg) = (corners[i - 1], corners[i] - corners[i - 1]);
            var passed = start + leg * Math.Clamp(Vector3.Dot(point - start, leg) / MathF.Max(leg.LengthSquared(), 0.001f), 0, 1);
            if (!NoxelWorld.IsDifferentFloor(point, passed)) nearest = MathF.Min(nearest, Vector3.Distance(point, passed));
        }
        return nearest;
    }

    protected override void OnUpdate()
    {
        if (!_showNavigation || _source.OrNull() is null || _world.Get().OrNull()?.Player is not { } player) return;
        _sourcePosition = _source == player.Object ? _safePlaceWorldService.PlayerDoorstep : _source.Transform.Position;
        if (FindNextPoint() is var (point, rise)) player.NavigationController.NavigateToPoint(point, rise);
    }

    /// <summary>Where the way bends next, and how far it climbs there or soon after. Null when the arrow should stay as it is.</summary>
    private (Vector3, float)? FindNextPoint()
    {
        if (!FindPath()) return null;
        if (Vector3.Distance(_sourcePosition, _targetPosition) < MinDistance && IsStraight()) return (_signPosition, 0);
        for (var i = 1; i < _path.Corners.Count; i++)
        {
            var distance = Vector3.Distance(_path.Corners[i], _sourcePosition);
            if (distance > (i < _path.Corners.Count - 1 ? CornerDistance : MinDistance)) return (_path.Corners[i], FindRise(i));
        }
        return (_signPosition, 0);
    }

    private float FindRise(int corner)
    {
        var (corners, walked) = (_path.Corners, Vector3.Distance(_sourcePosition, _path.Corners[corner]));
        while (walked < StairsAhead && corner < corners.Count - 1 && !NoxelWorld.IsDifferentFloor(_sourcePosition, corners[corner]))
            walked += Vector3.Distance(corners[corner], corners[++corner]);
        return corners[corner].Y - _sourcePosition.Y;
    }

    private bool FindPath()
    {
        if (Nav.Path(_sourcePosition, _targetPosition, _ways, _path)) return true;
        if (_navMeshUtils.GetNearestPointOnNavMesh(_targetPosition, _ways.Areas) is not { } below) return false;
        if (!Nav.Path(_sourcePosition, below, _ways, _path)) Warn(below);
        return true;
    }

    /// <summary>True if nothing larger than a chair stands in the way.</summary>
    private bool IsStraight()
    {
        var (corners, length) = (_path.Corners, 0f);
        for (var i = 1; i < corners.Count; i++) length += Vector3.Distance(corners[i - 1], corners[i]);
        return corners.Count == 0 || length < Vector3.Distance(corners[0], corners[^1]) * Straight;
    }

    /// <summary>Logs each missing way once, not in every frame.</summary>
    private void Warn(Vector3 point)
    {
        if (_warned) return;
        _warned = true;
        _logger.Warn($"path not found status = {_path.Status} point: {point} target:{_targetPosition}");
    }
}
