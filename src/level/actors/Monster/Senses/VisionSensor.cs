namespace Noxel.Monster;

/// <summary>The monster's eyes: they see the player in front of its head when nothing stands between them and a way leads to him.</summary>
public sealed class VisionSensor(MonsterController monster) : IMonsterSensor
{
    /// <summary>Metres from the monster's head to the leaf of an open door that hides nobody from it.</summary>
    private const float AtDoor = 1;

    /// <summary>Room for what a ray may meet on its way to the player, such as a ladder and a hatch.</summary>
    private readonly RayHit[] _nearest = new RayHit[4];
    private readonly NavPath _path = new();
    [Inject] private IoCProvider<NoxelWorld> _noxelWorld = null!;
    [Inject] private SafePlaceWorldService _safePlaceWorldService = null!;
    private NoxelWorld? _house;

    public Vector3? Check()
    {
        _house ??= _noxelWorld.Require();
        return _house.Player is { } player && IsPlayerVisible(player) ? _path.Corners[^1] : null;
    }

    private bool IsPlayerVisible(PlayerController player)
    {
        var (eye, target) = (monster.MonsterHead.Transform.Position, player.MainCameraContainer.Transform.Position);
        var way = target - eye;
        if (way.Length() > monster.ViewDistance || !IsInCone(way) || _safePlaceWorldService.IsPlayerInSafePlace()) return false;
        return FirstOpaque(eye, way) == player.Object && monster.FindWayTo(player.Transform.Position, _path);
    }

    /// <summary>Rays meet a ladder as a plain box, but the monster sees between its rungs. It looks round the leaf of an open door at which it stands.</summary>
    private SceneObject? FirstOpaque(Vector3 eye, Vector3 way)
    {
        var count = Physics.Ray(eye, way, monster.ViewDistance, _nearest);
        for (var i = 0; i < count; i++)
            if (_nearest[i].Object.Get<StairsController>() is null && !(_nearest[i].Distance < AtDoor && _nearest[i].Object.Get<GivingLeaf>() is { Open: true }))
                return _nearest[i].Object;
        return null;
    }

    private bool IsInCone(Vector3 way)
    {
        var (a, b) = (new Vector2(way.X, way.Z), monster.MonsterHead.Transform.Forward is var f ? new Vector2(f.X, f.Z) : default);
        var lengths = a.Length() * b.Length();
        if (lengths < 1e-15f) return true;
        return float.RadiansToDegrees(MathF.Acos(Math.Clamp(Vector2.Dot(a, b) / lengths, -1, 1))) <= monster.ViewAngle / 2;
    }
}
