namespace Noxel.Player;

/// <summary>
/// Tells whether the furniture of the rooms hides a thing from the player. Physics can't, since it knows furniture only as plain boxes: its rays
/// pass through a chair's arm, and through the wardrobe around the player.
/// </summary>
public sealed class FurnitureSight
{
    /// <summary>Metres before a thing in which nothing counts as hiding it: the edge of its shelf, cloth and rubbish are part of its place.</summary>
    private const float Place = 0.3f;

    private readonly List<MeshRenderer> _rooms = [];
    private SceneObject? _house;

    /// <summary>Remembers the rooms of this house, without the things in them.</summary>
    public void Learn(SceneObject house)
    {
        if (ReferenceEquals(_house, house)) return;
        _house = house;
        _rooms.Clear();
        foreach (var renderer in house.AllInChildren<MeshRenderer>(inactive: true))
            if (renderer.Object.InParents<PrefabModel>() is null) _rooms.Add(renderer);
    }

    public bool Hides(Vector3 from, Vector3 to)
    {
        var way = to - from;
        var length = way.Length();
        if (length <= Place) return false;
        to -= way * (Place / length);
        var around = new Bounds(Vector3.Min(from, to), Vector3.Max(from, to));
        foreach (var room in _rooms)
            if (room is { Alive: true, Running: true, Mesh: not null } && room.Bounds.Overlaps(around) && Hides(room, from, to)) return true;
        return false;
    }

    private static bool Hides(MeshRenderer room, Vector3 from, Vector3 to)
    {
        var mesh = room.Mesh!;
        from = room.Transform.ToLocal(from);
        var way = room.Transform.ToLocal(to) - from;
        for (var part = 0; part < mesh.Parts.Count && part < room.Materials.Count; part++)
        {
            if (room.Materials[part].Kind != MaterialKind.Lit) continue;
            var corners = mesh.Indices.AsSpan(mesh.Parts[part].First, mesh.Parts[part].Count);
            for (var i = 0; i + 2 < corners.Length; i += 3)
                if (Crosses(from, way, mesh.Vertices[corners[i]], mesh.Vertices[corners[i + 1]], mesh.Vertices[corners[i + 2]])) return true;
        }
        return false;
    }

    /// <summary>True if the way enters the triangle from its outward side. The inward side isn't drawn, so it hides nothing.</summary>
    private static bool Crosses(Vector3 from, Vector3 way, Vector3 a, Vector3 b, Vector3 c)
    {
        var (ab, ac) = (b - a, c - a);
        var across = Vector3.Cross(way, ab);
        var facing = Vector3.Dot(ac, across);
        if (facing <= 1e-9f) return false;
        var start = from - a;
        var v = Vector3.Dot(start, across);
        if (v < 0 || v > facing) return false;
        var side = Vector3.Cross(start, ac);
        var u = Vector3.Dot(way, side);
        if (u < 0 || u + v > facing) return false;
        var along = Vector3.Dot(ab, side);
        return along >= 0 && along <= facing;
    }
}
