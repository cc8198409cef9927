/*
 * Builds the mesh of the house once and offers random or chosen spots on it, wall distances and
 * door cuts to the tests.
 */
namespace Engine.Tests.Navigation;

/// <summary>The generated house as a mesh, with the true distance to its walls.</summary>
internal sealed class MeshFixture
{
    public GeneratedHouse House { get; } = new();
    public NavMesh Mesh { get; }
    public NavField Field => Mesh.Field;
    public Random Random { get; } = new(1);

    private readonly int[] _free;

    public MeshFixture(NavKind kind)
    {
        Mesh = new(House.Solids(), kind);
        // The limit of 8.5 m leaves out the roof at 9 m, which no stairs reach.
        _free = [.. Enumerable.Range(0, Field.Count).Where(c => Field.IsFree(c) && Field.Floor[c] < 8.5f)];
    }

    public NavSpot AnySpot()
    {
        var cell = _free[Random.Next(_free.Length)];
        return new(cell, Field.MiddleX(cell), Field.MiddleZ(cell));
    }

    public Vector3 AnyPoint() => Field.Point(AnySpot());

    public NavSpot SpotAt(float x, float y, float z) => Mesh.Find(new(x, y, z), 0.3f, 0.5f);

    /// <summary>Measured to the true outlines of the boxes. A step that can be climbed is no wall.</summary>
    public float DistanceToWall(NavSpot spot)
    {
        var floor = Field.Floor[spot.Cell];
        var nearest = float.MaxValue;
        foreach (var box in House.Boxes)
        {
            var (bottom, top) = (box.Center.Y - box.Size.Y / 2, box.Center.Y + box.Size.Y / 2);
            // Skips what is low enough to step onto and what hangs above the head.
            if (box.IsStep || top <= floor + NavKind.StepHeight + 0.001f || bottom >= floor + Mesh.Kind.Clearance - 0.001f) continue;
            // Turned into the frame of the box, where its sides lie along the axes. What exceeds
            // the half size is the distance; inside the outline it is 0.
            var local = Vector3.Transform(new Vector3(spot.X, 0, spot.Z) - box.Center with { Y = 0 }, Quaternion.Inverse(box.Rotation));
            var beyond = Vector3.Max(Vector3.Abs(local) - box.Size / 2, Vector3.Zero);
            nearest = MathF.Min(nearest, new Vector2(beyond.X, beyond.Z).Length());
        }
        return nearest;
    }

    /// <summary>
    /// The caller keeps the cut, since Mesh.Remove needs it to open the door again.
    /// </summary>
    public NavCut Shut(GeneratedHouse.Door door)
    {
        var cut = new NavCut();
        cut.Place(door.Center, door.LeafSize, Quaternion.Identity);
        Mesh.Add(cut);
        return cut;
    }
}
