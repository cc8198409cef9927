/*
 * Builds a binary glTF file by hand. WriteDoor packs positions, key times, rotations and indices
 * into one block and describes it in JSON; Write then wraps both in a header and two chunks. The
 * offsets in the JSON are fixed numbers, so they must change together with the arrays.
 */
using System.Runtime.InteropServices;
using System.Text;

namespace Engine.Tests;

/// <summary>Writes a small model file for tests.</summary>
internal static class ModelFile
{
    /// <summary>A frame, one metre up, with a leaf of the material "mtWood" that swings a quarter turn in the clip "open".</summary>
    public static void WriteDoor(string path)
    {
        // In order: three corners (36 bytes), the key times 0 and 1 (8 bytes), and two quaternions
        // (32 bytes), no turn and then minus 90 degrees about Y. The indices therefore start at
        // byte 76.
        float[] numbers = [0, 0, 0, 1, 0, 0, 0, 1, 0, 0, 1, 0, 0, 0, 1, 0, -MathF.Sqrt(0.5f), 0, MathF.Sqrt(0.5f)];
        // Three indices are used; the fourth fills the block from 82 to 84 bytes, because a
        // chunk's length must be a multiple of 4.
        byte[] data = [.. MemoryMarshal.AsBytes<float>(numbers), .. MemoryMarshal.AsBytes<ushort>([0, 1, 2, 0])];
        Write(path, $$"""
            {
              "asset": { "version": "2.0" }, "scene": 0, "scenes": [{ "nodes": [0] }],
              "nodes": [
                { "name": "Frame", "translation": [0, 1, 0], "children": [1] },
                { "name": "Leaf", "mesh": 0, "children": [2] }, { "name": "Handle" }],
              "materials": [{ "name": "mtWood" }],
              "meshes": [{ "primitives": [{ "attributes": { "POSITION": 0 }, "indices": 3, "material": 0 }] }],
              "animations": [{
                "name": "open", "samplers": [{ "input": 1, "output": 2 }],
                "channels": [{ "sampler": 0, "target": { "node": 1, "path": "rotation" } }] }],
              "accessors": [
                { "bufferView": 0, "componentType": 5126, "count": 3, "type": "VEC3", "min": [0, 0, 0], "max": [1, 1, 0] },
                { "bufferView": 1, "componentType": 5126, "count": 2, "type": "SCALAR", "min": [0], "max": [1] },
                { "bufferView": 2, "componentType": 5126, "count": 2, "type": "VEC4" },
                { "bufferView": 3, "componentType": 5123, "count": 3, "type": "SCALAR" }],
              "bufferViews": [
                { "buffer": 0, "byteOffset": 0, "byteLength": 36 }, { "buffer": 0, "byteOffset": 36, "byteLength": 8 },
                { "buffer": 0, "byteOffset": 44, "byteLength": 32 }, { "buffer": 0, "byteOffset": 76, "byteLength": 6 }],
              "buffers": [{ "byteLength": {{data.Length}} }]
            }
            """, data);
    }

    private static void Write(string path, string json, byte[] data)
    {
        // Pads with spaces to a multiple of 4, for instance from 1001 to 1004. It counts
        // characters, which equals bytes only while the JSON is plain ASCII. The data gets no
        // padding here; the caller must see to it.
        var text = Encoding.UTF8.GetBytes(json.PadRight((json.Length + 3) / 4 * 4));
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using var file = new BinaryWriter(File.Create(path));
        // Written as raw bytes, since BinaryWriter puts a length before a string.
        file.Write("glTF"u8);
        file.Write(2);
        // The whole file's length: a header of 12 bytes, and 8 bytes of length and type before
        // each chunk.
        file.Write(12 + 8 + text.Length + 8 + data.Length);
        file.Write(text.Length);
        file.Write("JSON"u8);
        file.Write(text);
        file.Write(data.Length);
        file.Write("BIN\0"u8);
        file.Write(data);
    }
}
