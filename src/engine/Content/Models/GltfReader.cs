/*
 * Turns a glTF file into a Model in steps whose order matters. First the nodes of the default
 * scene are converted recursively, which fills _nodes, _paths and _meshes. Skins and then
 * animations follow, because both look up converted nodes in those dictionaries. Each call of Read
 * uses a fresh reader, so nothing carries over from one file to the next.
 */
using System.Text.Json.Nodes;
using SharpGLTF.Schema2;
using Gltf = SharpGLTF.Schema2;

namespace Engine;

/// <summary>
/// Reads binary glTF. These files are right-handed, the engine is left-handed: x of positions and normals changes its sign,
/// and rotations (x, y, z, w) become (x, -y, -z, w). The corners of triangles keep their order.
/// </summary>
internal sealed class GltfReader
{
    private const float SamplesPerSecond = 30;

    // Exporters write 683 lumen for a watt. A lamp of 4 pi squared watt lights a white wall at one metre fully, which is intensity 1.
    private const float CandelaPerIntensity = 683 * MathF.PI;

    /// <summary>
    /// Nodes that use the same mesh in the file share one converted Mesh.
    /// </summary>
    private readonly Dictionary<Gltf.Mesh, Mesh> _meshes = [];
    private readonly Dictionary<Node, ModelNode> _nodes = [];
    private readonly Dictionary<Node, string> _paths = [];

    public static Model Read(string path)
    {
        // Validation is skipped, so that a file isn't refused merely for breaking a rule that the
        // library would check.
        var settings = new ReadSettings { Validation = SharpGLTF.Validation.ValidationMode.Skip };
        return new GltfReader().Convert(Path.GetFileNameWithoutExtension(path), ModelRoot.Load(path, settings));
    }

    private Model Convert(string name, ModelRoot file)
    {
        var root = new ModelNode { Name = name };
        // A file without a default scene gives a model with nothing but the bare root.
        foreach (var top in file.DefaultScene?.VisualChildren ?? []) root.ChildList.Add(Convert(top, ""));
        // Skins wait until the whole tree is converted, because a joint may come later in the tree
        // than the node that uses the skin. Each joint must belong to the default scene, or its
        // lookup throws.
        foreach (var (source, node) in _nodes)
        {
            if (source.Skin is { } skin) node.Skin = Convert(skin);
        }
        return new Model(name, root, [.. file.LogicalAnimations.Select(Convert)]);
    }

    private ModelNode Convert(Node source, string above)
    {
        var pose = source.LocalTransform.GetDecomposed();
        var node = new ModelNode
        {
            Name = source.Name ?? "",
            Position = Mirror(pose.Translation),
            Rotation = Mirror(pose.Rotation),
            Scale = pose.Scale,
            Extras = ReadExtras(source.Extras),
        };
        _nodes[source] = node;
        // Paths leave out the root that Convert adds: a top node "Hips" with a child "Spine" gives
        // "Hips" and "Hips/Spine". Animation tracks carry these paths.
        _paths[source] = above + node.Name;
        if (source.Mesh is { } mesh)
        {
            node.Mesh = _meshes.TryGetValue(mesh, out var known) ? known : _meshes[mesh] = Convert(mesh);
            // Uses the same filter as the mesh conversion, so that material i belongs to part i. A
            // part without a material gets an empty name, which keeps the two lists in step.
            node.Materials = [.. mesh.Primitives.Where(IsTriangles).Select(part => part.Material?.Name ?? "")];
        }
        // A point lamp can sit on the node itself, because its direction doesn't matter. A spot
        // lamp gets a child with a half turn about y instead, so that the node's own mesh and
        // children aren't turned with it.
        if (source.PunctualLight is { LightType: PunctualLightType.Point } bulb) node.Lamp = Convert(bulb);
        // Spot lights shine along -z in the file, and along +z in the engine.
        if (source.PunctualLight is { LightType: PunctualLightType.Spot } spot)
            node.ChildList.Add(new ModelNode { Name = "Beam", Rotation = new Quaternion(0, 1, 0, 0), Lamp = Convert(spot) });
        foreach (var child in source.VisualChildren) node.ChildList.Add(Convert(child, _paths[source] + "/"));
        return node;
    }

    private static Mesh Convert(Gltf.Mesh source)
    {
        var vertices = new List<Vector3>();
        var normals = new List<Vector3>();
        var uv = new List<Vector2>();
        var uv2 = new List<Vector2>();
        var colors = new List<Rgba>();
        var bones = new List<byte>();
        var weights = new List<Vector4>();
        var indices = new List<int>();
        var parts = new List<MeshPart>();
        foreach (var part in source.Primitives.Where(IsTriangles))
        {
            // All parts go into the same vertex lists; this is where the current part begins.
            var before = vertices.Count;
            vertices.AddRange(part.GetVertexAccessor("POSITION").AsVector3Array().Select(Mirror));
            var count = vertices.Count;
            // Some parts of a mesh may lack normals or colours, but all lists must have the same length.
            Extend(normals, part.GetVertexAccessor("NORMAL")?.AsVector3Array().Select(Mirror), before, count);
            Extend(uv, part.GetVertexAccessor("TEXCOORD_0")?.AsVector2Array(), before, count);
            Extend(uv2, part.GetVertexAccessor("TEXCOORD_1")?.AsVector2Array(), before, count);
            Extend(colors, part.GetVertexAccessor("COLOR_0")?.AsColorArray().Select(c => new Rgba(c.X, c.Y, c.Z, c.W)), before, count);
            Extend(weights, part.GetVertexAccessor("WEIGHTS_0")?.AsVector4Array(), before, count);
            var joints = part.GetVertexAccessor("JOINTS_0")?.AsVector4Array();
            // Bones are four bytes for each vertex, so both bounds are multiplied by 4. Joint
            // numbers have to fit into a byte.
            Extend(bones, joints?.SelectMany(j => new[] { (byte)j.X, (byte)j.Y, (byte)j.Z, (byte)j.W }), before * 4, count * 4);
            var first = indices.Count;
            // The file counts corners from the start of each part. If 100 vertices came before,
            // corner 2 becomes 102.
            foreach (var (a, b, c) in part.GetTriangleIndices()) indices.AddRange([a + before, b + before, c + before]);
            parts.Add(new MeshPart(first, indices.Count - first));
        }
        return new Mesh
        {
            Name = source.Name ?? "", Vertices = [.. vertices], Normals = [.. normals], Uv = [.. uv], Uv2 = [.. uv2],
            Colors = [.. colors], Bones = [.. bones], BoneWeights = [.. weights], Indices = [.. indices], Parts = parts,
        };
    }

    /// <summary>
    /// Appends one part's values and fills gaps with defaults. If the first part has 100 vertices
    /// without colours and the second has 50 with them, the second call adds 100 defaults and then
    /// the 50 colours.
    /// </summary>
    private static void Extend<T>(List<T> list, IEnumerable<T>? more, int before, int count) where T : struct
    {
        // A list stays empty as long as no part has had such data, so an empty list means that the
        // mesh lacks it altogether.
        if (more == null && list.Count == 0) return;
        while (list.Count < before) list.Add(default);
        if (more != null) list.AddRange(more);
        while (list.Count < count) list.Add(default);
    }

    private static bool IsTriangles(MeshPrimitive part) =>
        part.DrawPrimitiveType is PrimitiveType.TRIANGLES or PrimitiveType.TRIANGLE_FAN or PrimitiveType.TRIANGLE_STRIP;

    private ModelSkin Convert(Skin source)
    {
        var mirror = Matrix4x4.CreateScale(-1, 1, 1);
        // Mirroring before and after the matrix moves it into the engine's space, to match the
        // mirrored vertices and nodes: a shift of 2 along x becomes -2.
        return new ModelSkin([.. source.Joints.Select(joint => _nodes[joint])], [.. source.InverseBindMatrices.Select(m => mirror * m * mirror)]);
    }

    /// <summary>
    /// A range that is missing, infinite or not positive becomes 8. The cone angle in the file is
    /// measured from the axis in radians, and the engine gets the full angle in degrees: 0.5
    /// becomes about 57.3.
    /// </summary>
    private static ModelLamp Convert(PunctualLight lamp) => new(
        lamp.LightType == PunctualLightType.Spot ? LightKind.Spot : LightKind.Point,
        new Rgba(lamp.Color.X, lamp.Color.Y, lamp.Color.Z),
        lamp.Intensity / CandelaPerIntensity,
        float.IsFinite(lamp.Range) && lamp.Range > 0 ? lamp.Range : 8,
        lamp.OuterConeAngle * 2 * 180 / MathF.PI);

    private ModelClip Convert(Gltf.Animation source)
    {
        var tracks = new List<ModelTrack>();
        // The file has separate channels for moving, turning and scaling a node; grouping joins
        // them into one track. Nodes outside the default scene were never converted, so their
        // channels are skipped.
        foreach (var channels in source.Channels.Where(c => c.TargetNode != null && _nodes.ContainsKey(c.TargetNode)).GroupBy(c => c.TargetNode))
        {
            tracks.Add(new ModelTrack
            {
                Node = _nodes[channels.Key].Name,
                Path = _paths[channels.Key],
                Positions = Keys(channels.Select(c => c.GetTranslationSampler()), source.Duration, Mirror),
                Rotations = Keys(channels.Select(c => c.GetRotationSampler()), source.Duration, Mirror),
                Scales = Keys(channels.Select(c => c.GetScaleSampler()), source.Duration, scale => scale),
            });
        }
        return new ModelClip(source.Name ?? "", source.Duration, tracks);
    }

    private static ModelTrack.Keys<T> Keys<T>(IEnumerable<IAnimationSampler<T>?> samplers, float length, Func<T, T> mirror)
    {
        // Without a channel of this sort the keys stay at their default.
        if (samplers.FirstOrDefault(s => s != null) is not { } sampler) return default;
        var stepped = sampler.InterpolationMode == AnimationInterpolationMode.STEP;
        if (sampler.InterpolationMode != AnimationInterpolationMode.CUBICSPLINE)
        {
            var keys = sampler.GetLinearKeys().ToArray();
            return new([.. keys.Select(key => key.Key)], [.. keys.Select(key => mirror(key.Value))], stepped);
        }
        var curve = sampler.CreateCurveSampler();
        // Cubic curves are sampled at even steps, and the last time is cut to the clip's length so
        // that its end is hit exactly. A length of 0.05 seconds gives three keys, at 0, 0.033 and
        // 0.05.
        float[] times = [.. Enumerable.Range(0, (int)MathF.Ceiling(length * SamplesPerSecond) + 1).Select(i => Math.Min(i / SamplesPerSecond, length))];
        return new(times, [.. times.Select(time => mirror(curve.GetPoint(time)))]);
    }

    private static Dictionary<string, string> ReadExtras(JsonNode? extras)
    {
        var read = new Dictionary<string, string>();
        // Extras that aren't an object give an empty dictionary, never null. Values of other types
        // are kept as text.
        if (extras is not JsonObject fields) return read;
        foreach (var (name, value) in fields) read[name] = value?.ToString() ?? "";
        return read;
    }

    private static Vector3 Mirror(Vector3 v) => new(-v.X, v.Y, v.Z);

    /// <summary>
    /// Mirroring x reverses turns about y and z, but leaves turns about x as they are.
    /// </summary>
    private static Quaternion Mirror(Quaternion q) => new(q.X, -q.Y, -q.Z, q.W);
}
