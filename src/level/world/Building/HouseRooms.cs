namespace Noxel.Location;

/// <summary>Tells in which room a point lies.</summary>
public sealed class HouseRooms
{
    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    private List<(RoomShape Shape, RoomPrefabModel Room)>? _rooms;
    private RoomPrefabModel? _last;

    /// <summary>The room at this point, or null between rooms.</summary>
    public RoomPrefabModel? At(Vector3 point)
    {
        _rooms ??= [.. _world.Require().Object.AllInChildren<RoomPrefabModel>(inactive: true)
            .Select(room => (room.Object.Get<RoomShape>()!, room)).Where(room => room.Item1 != null)];
        if (_last != null && _last.Object.Get<RoomShape>()!.Contains(point)) return _last;
        foreach (var (shape, room) in _rooms)
            if (shape.Contains(point))
                return _last = room;
        return null;
    }

    /// <summary>The kind of floor below the feet. Outside of all rooms it is parquet.</summary>
    public FloorKind FloorAt(Vector3 feet) => At(feet + new Vector3(0, 0.3f, 0))?.Floor ?? FloorKind.PARQUET;
}
