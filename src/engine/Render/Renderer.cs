namespace Engine;

/// <summary>Shows a mesh. Part i of the mesh uses material i; each further material draws the whole mesh once more on top.</summary>
public abstract class Renderer : SceneComponent
{
    private Bounds _bounds;
    private Mesh? _boundsOf;
    private int _boundsAt = -1;

    public IReadOnlyList<Material> Materials { get; set; } = [];

    /// <summary>The first material; setting it leaves the others alone.</summary>
    public Material? Material
    {
        get => Materials.Count > 0 ? Materials[0] : null;
        set => Materials = value == null ? [] : [value, .. Materials.Skip(1)];
    }

    public Mesh? Mesh { get; set; }

    /// <summary>Place in <see cref="Lighting.Lightmaps"/>; -1 for things that move.</summary>
    public int LightmapIndex { get; set; } = -1;

    /// <summary>Scale x and y, then offset x and y, of the mesh's second texture coordinates.</summary>
    public Vector4 LightmapArea { get; set; } = new(1, 1, 0, 0);

    /// <summary>The lamp that this renderer is the shade of.</summary>
    internal Light? Lamp { get; set; }

    /// <summary>Whether the drawing backend has been told to load what this renderer needs.</summary>
    internal bool Arrived { get; set; }

    /// <summary>The box around the mesh, in the scene's space.</summary>
    public virtual Bounds Bounds
    {
        get
        {
            if (Mesh is not { } mesh) return new Bounds(Transform.Position, Transform.Position);
            if (_boundsOf == mesh && _boundsAt == Transform.MoveCount) return _bounds;
            var matrix = Transform.Matrix;
            var (center, half) = (Vector3.Transform(mesh.Bounds.Center, matrix), mesh.Bounds.Size / 2);
            var reach = half.X * Row(matrix.M11, matrix.M12, matrix.M13) + half.Y * Row(matrix.M21, matrix.M22, matrix.M23) + half.Z * Row(matrix.M31, matrix.M32, matrix.M33);
            (_boundsOf, _boundsAt, _bounds) = (mesh, Transform.MoveCount, new Bounds(center - reach, center + reach));
            return _bounds;

            static Vector3 Row(float x, float y, float z) => Vector3.Abs(new Vector3(x, y, z));
        }
    }

    internal override void OnRunning(bool running) => DrawSystem.Current?.Change(this, running);
}
