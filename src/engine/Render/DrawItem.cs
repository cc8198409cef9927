namespace Engine;

/// <summary>One renderer in one camera's picture, with the light that reaches it.</summary>
public sealed class DrawItem
{
    public const int MostLamps = 8;

    internal Renderer Renderer { get; set; } = null!;

    /// <summary>One for each part of the mesh. Each further material draws the whole mesh once more.</summary>
    internal IReadOnlyList<Material> Materials { get; set; } = [];
    internal Matrix4x4 World { get; set; }
    internal float Distance { get; set; }

    /// <summary>Planes around the part of the picture in which the renderer may be seen; their normals look inwards.</summary>
    internal Plane[] Edges { get; } = new Plane[4];

    /// <summary>Places in the view's list of lamps, the strongest first.</summary>
    internal int[] Lamps { get; } = new int[MostLamps];
    internal int LampCount { get; set; }

    /// <summary>Baked light from six sides, for things without a lightmap.</summary>
    internal Vector3[] Sides { get; } = new Vector3[ProbeGrid.Sides];

    /// <summary>Whether <see cref="Sides"/> holds the light of the baked lamps.</summary>
    internal bool Probed { get; set; }

    /// <summary>Room for the joints of the biggest skin that this item has held.</summary>
    internal Matrix4x4[] Joints { get; private set; } = [];
    internal int JointCount { get; private set; }

    /// <summary>Prepares the item for letters on an object, which have no renderer.</summary>
    internal void Fill(in Matrix4x4 world) => (Renderer, Materials, World, JointCount) = (null!, [], world, 0);

    internal void Fill(Renderer renderer, Vector3 shift)
    {
        (Renderer, Materials) = (renderer, renderer.Materials);
        var skinned = renderer as SkinnedRenderer;
        JointCount = skinned?.Joints.Count ?? 0;
        if (JointCount == 0)
        {
            World = renderer.Transform.Matrix * Matrix4x4.CreateTranslation(shift);
            return;
        }
        World = Matrix4x4.Identity;
        if (Joints.Length < JointCount) Joints = new Matrix4x4[JointCount];
        for (var i = 0; i < JointCount; i++)
        {
            Joints[i] = skinned!.JointMatrix(i);
            Joints[i].Translation += shift;
        }
    }
}
