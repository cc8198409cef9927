/*
 * Checks that a glTF file is read into the engine's left-handed system and that Mesh.Box faces
 * outwards. The first test writes a tiny model to a temporary file, reads it and compares places,
 * winding and a turning animation with values worked out by hand.
 */
using System.Runtime.InteropServices;

namespace Engine.Tests;

public sealed class ModelTests : IDisposable
{
    private readonly string _path = Path.Combine(Path.GetTempPath(), Guid.NewGuid() + ".gltf");

    /// <summary>
    /// Deleting a file that was never written does no harm, as in the test that needs none.
    /// </summary>
    public void Dispose() => File.Delete(_path);

    [Fact]
    public void A_model_file_is_turned_into_the_left_handed_system()
    {
        // A door that hangs one metre to the file's right and swings a quarter turn about its height.
        float[] numbers = [0, 0, 0, 1, 0, 0, 0, 1, 0, 0, 2, 0, 0, 0, 1, 0, MathF.Sqrt(0.5f), 0, MathF.Sqrt(0.5f)];
        // The bytes lie as the buffer views below say: 36 for three corners, 8 for the times 0 and
        // 2, 32 for two rotations, 6 for the indices. A change to the numbers must be carried over
        // to those offsets.
        byte[] data = [.. MemoryMarshal.AsBytes<float>(numbers), .. MemoryMarshal.AsBytes<ushort>([0, 1, 2])];
        File.WriteAllText(_path, $$"""
            {
              "asset": { "version": "2.0" }, "scene": 0, "scenes": [{ "nodes": [0] }],
              "nodes": [
                { "name": "Frame", "translation": [1, 2, 3], "children": [1] },
                { "name": "Leaf", "mesh": 0, "extras": { "kind": "door" } }],
              "materials": [{ "name": "wood" }],
              "meshes": [{ "primitives": [{ "attributes": { "POSITION": 0 }, "indices": 3, "material": 0 }] }],
              "animations": [{
                "name": "open", "samplers": [{ "input": 1, "output": 2 }],
                "channels": [{ "sampler": 0, "target": { "node": 1, "path": "rotation" } }] }],
              "accessors": [
                { "bufferView": 0, "componentType": 5126, "count": 3, "type": "VEC3", "min": [0, 0, 0], "max": [1, 1, 0] },
                { "bufferView": 1, "componentType": 5126, "count": 2, "type": "SCALAR", "min": [0], "max": [2] },
                { "bufferView": 2, "componentType": 5126, "count": 2, "type": "VEC4" },
                { "bufferView": 3, "componentType": 5123, "count": 3, "type": "SCALAR" }],
              "bufferViews": [
                { "buffer": 0, "byteOffset": 0, "byteLength": 36 }, { "buffer": 0, "byteOffset": 36, "byteLength": 8 },
                { "buffer": 0, "byteOffset": 44, "byteLength": 32 }, { "buffer": 0, "byteOffset": 76, "byteLength": 6 }],
              "buffers": [{ "byteLength": {{data.Length}}, "uri": "data:application/octet-stream;base64,{{Convert.ToBase64String(data)}}" }]
            }
            """);

        var model = Model.Read(_path);

        var node = model.Find("Leaf")!;
        // The change of system negates x and leaves y and z.
        Assert.Equal(new Vector3(-1, 2, 3), model.Find("Frame")!.Position);
        Assert.Equal(["wood"], node.Materials);
        Assert.Equal("door", node.Extras["kind"]);
        var mesh = node.Mesh!;
        Assert.Equal(new Vector3(-1, 0, 0), mesh.Vertices[1]);
        // The triangle in the file faces along z, and so must ours.
        Assert.Equal(Vector3.UnitZ, Vector3.Cross(Corner(2) - Corner(0), Corner(1) - Corner(0)));

        var track = Assert.Single(model.Clip("open")!.Tracks);
        Assert.Equal("Frame/Leaf", track.Path);
        // The file has a rotation channel only, so the track must report that it has no position.
        Assert.False(track.TryPosition(1, out _));
        // Second 1 is half way through the two seconds, so the turn is 45 degrees.
        Assert.True(track.TryRotation(1, out var half));
        var moved = Vector3.Transform(mesh.Vertices[1], half);
        // In the file (1, 0, 0) turns to (0.71, 0, -0.71), and with x negated that is (-0.71, 0,
        // -0.71). A rotation left unconverted would give a positive z.
        Assert.Equal(-MathF.Sqrt(0.5f), moved.X, 1e-4f);
        Assert.Equal(-MathF.Sqrt(0.5f), moved.Z, 1e-4f);

        // Goes through the indices, so the winding is checked and not just the places: (0, 1, 0) x
        // (-1, 0, 0) is +z, and two swapped corners would give -z.
        Vector3 Corner(int i) => mesh.Vertices[mesh.Indices[i]];
    }

    [Fact]
    public void A_box_shows_its_outside()
    {
        var box = Mesh.Box(Vector3.One, new Vector3(2, 4, 6));
        // Middle 1 less and plus half of (2, 4, 6) gives these two corners.
        Assert.Equal(new Bounds(new Vector3(0, -1, -2), new Vector3(2, 3, 4)), box.Bounds);
        for (var i = 0; i < box.Indices.Length; i += 3)
        {
            var (a, b, c) = (box.Vertices[box.Indices[i]], box.Vertices[box.Indices[i + 1]], box.Vertices[box.Indices[i + 2]]);
            Assert.True(Vector3.Dot(Vector3.Cross(c - a, b - a), a - Vector3.One) > 0);
        }
    }
}
