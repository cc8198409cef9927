namespace Noxel.Monster;

/// <summary>Sees the player in front of its head when nothing stands between, and a way leads to him.</summary>
public sealed class VisionSensor(MonsterController monster) : IMonsterSensor
{
    private const float NearMesh = 1;

    /// <summary>Corners behind furniture end a little before the player; he is not safe there.</summary>
    private const float WithinReach = 1.2f;

    private readonly RayHit[] _nearest = new RayHit[1];
    private readonly NavPath _path = new();
    [Inject] private IoCProvider<NoxelWorld> _noxelWorld = null!;
    [Inject] private SafePlaceWorldService _safePlaceWorldService = null!;
    private NoxelWorld? _house;

    public Vector3? Check()
    {
        _house ??= _noxelWorld.Require();
        if (_house.Player is not { } player || !IsPlayerVisible(player)) return null;
        if (_path.Status == PathStatus.Partial) return _path.Corners[^1];
        return Nav.Nearest(player.Transform.Position, WithinReach, monster.NavFilter, out var point) ? point : null;
    }

    private bool IsPlayerVisible(PlayerController player)
    {
        var (eye, target) = (monster.MonsterHead.Transform.Position, player.MainCameraContainer.Transform.Position);
        var way = target - eye;
        if (way.Length() > monster.ViewDistance || !IsInCone(way) || _safePlaceWorldService.IsPlayerInSafePlace()) return false;
        return Physics.Ray(eye, way, monster.ViewDistance, _nearest) > 0 && _nearest[0].Object == player.Object
            && LeadsTo(player.Transform.Position);
    }

    private bool IsInCone(Vector3 way)
    {
        var (a, b) = (new Vector2(way.X, way.Z), monster.MonsterHead.Transform.Forward is var f ? new Vector2(f.X, f.Z) : default);
        var lengths = a.Length() * b.Length();
        if (lengths < 1e-15f) return true;
        return float.RadiansToDegrees(MathF.Acos(Math.Clamp(Vector2.Dot(a, b) / lengths, -1, 1))) <= monster.ViewAngle / 2;
    }

    private bool LeadsTo(Vector3 player) => Leads(player, player)
        || Nav.Nearest(player, WithinReach, monster.NavFilter, out var near) && Leads(near, player);

    private bool Leads(Vector3 place, Vector3 player) => Nav.Path(monster.Transform.Position, place, monster.NavFilter, _path)
        && (_path.Status == PathStatus.Complete
            || (_path.Status == PathStatus.Partial && Vector3.Distance(_path.Corners[^1], player) < WithinReach));
}
