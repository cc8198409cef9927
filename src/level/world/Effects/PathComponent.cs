/*
 * Turns a list of corners into a coloured mesh for a renderer that OnCreated adds to the same
 * object, so OnCreated has to run before DisplayPath or ClearPath. Each stretch between two
 * different corners becomes a quad of its own, and the next call replaces the whole mesh.
 */
namespace Noxel.Resource.Path;

/// <summary>For debugging: shows a path as a ribbon on the floor, blue at its start and green at its end.</summary>
public sealed class PathComponent : SceneComponent
{
    private const float Width = 0.09f;

    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<PathComponent>();
    private static readonly Rgba _start = new(0, 0, 1);
    private static readonly Rgba _end = new(0, 1, 0);

    private MeshRenderer _line = null!;

    /// <param name="corners">The corners of the path in scene coordinates.</param>
    public void DisplayPath(SceneObject target, IReadOnlyList<Vector3> corners)
    {
        _logger.Trace($"The way to {target.Name} has {corners.Count} corners");
        // A single corner makes no stretch, so an earlier ribbon is removed instead.
        _line.Mesh = corners.Count < 2 ? null : Ribbon(corners);
    }

    public void ClearPath() => _line.Mesh = null;

    protected override void OnCreated()
    {
        _line = Object.Add<MeshRenderer>();
        _line.Material = new Material("path", MaterialKind.Plain);
    }

    private Mesh Ribbon(IReadOnlyList<Vector3> corners)
    {
        var vertices = new List<Vector3>();
        var colors = new List<Rgba>();
        var indices = new List<int>();
        for (var i = 0; i + 1 < corners.Count; i++)
        {
            var way = corners[i + 1] - corners[i];
            // Coinciding corners give no direction, and the side vector below couldn't be
            // normalized.
            if (Angles.IsZero(way)) continue;
            // The cross product with the Y axis gives a level side. For a nearly vertical stretch
            // it would almost vanish, so the X axis is used there.
            var side = Vector3.Cross(way, MathF.Abs(way.Y) > 0.99f * way.Length() ? Vector3.UnitX : Vector3.UnitY);
            side = Vector3.Normalize(side) * Width / 2;
            var first = vertices.Count;
            foreach (var corner in new[] { i, i + 1 })
            {
                // Counted by corners, not by length: with 5 corners, corner 1 has the share 0.25
                // and the colour (0, 0.25, 0.75).
                var share = corner / (corners.Count - 1f);
                var color = new Rgba(0, _start.G + (_end.G - _start.G) * share, _start.B + (_end.B - _start.B) * share);
                foreach (var edge in new[] { corners[corner] - side, corners[corner] + side })
                {
                    vertices.Add(Transform.ToLocal(edge));
                    colors.Add(color);
                }
            }
            // Visible from both sides.
            indices.AddRange([first, first + 1, first + 2, first + 1, first + 3, first + 2, first, first + 2, first + 1, first + 1, first + 2, first + 3]);
        }
        return new Mesh { Name = "path", Vertices = [.. vertices], Colors = [.. colors], Indices = [.. indices] };
    }
}
