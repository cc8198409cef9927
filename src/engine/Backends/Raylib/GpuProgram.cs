/*
 * Builds a shader program from two embedded source texts and passes values to it by name. The
 * constructor compiles and links at once, and throws if that fails. Afterwards the public Set
 * overloads hand over a pointer, a count and a type, and Place turns the name into a location that
 * is looked up once per program. Uniforms go to the program that is currently enabled, so call Use
 * before Set.
 */
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine;

/// <summary>A shader program with its named values.</summary>
internal sealed unsafe class GpuProgram : IDisposable
{
    /// <summary>
    /// Locations belong to this one program, so the cache is kept per instance. It also holds -1
    /// for names that the linked program doesn't have.
    /// </summary>
    private readonly Dictionary<string, int> _places = [];

    public GpuProgram(string vertex, string fragment, string defines = "")
    {
        // GLSL wants the version directive before all other code, so the shader texts must not
        // bring their own, and the defines come after it.
        var head = "#version 330\n" + defines + "\n";
        var (above, below) = (Marshal.StringToCoTaskMemUTF8(head + Source(vertex)), Marshal.StringToCoTaskMemUTF8(head + Source(fragment)));
        Id = Rlgl.LoadShaderCode((sbyte*)above, (sbyte*)below);
        Marshal.FreeCoTaskMem(above);
        Marshal.FreeCoTaskMem(below);
        // The library replaces a program that doesn't compile by its own, which would draw nonsense.
        if (Id == 0 || Id == Rlgl.GetShaderIdDefault()) throw new InvalidOperationException($"The shader {vertex} + {fragment} does not compile.");
    }

    public uint Id { get; }

    /// <summary>What the counter of <see cref="SurfacePass"/> showed when the camera and the flashlight were last set in this program. They are set again when it has moved on.</summary>
    public int Look { get; set; }

    public void Use() => Rlgl.EnableShader(Id);

    public void Set(string name, float value) => Set(name, &value, 1, ShaderUniformDataType.Float);

    public void Set(string name, int value) => Set(name, &value, 1, ShaderUniformDataType.Int);

    public void Set(string name, Vector2 value) => Set(name, &value, 1, ShaderUniformDataType.Vec2);

    public void Set(string name, Vector3 value) => Set(name, &value, 1, ShaderUniformDataType.Vec3);

    public void Set(string name, Vector4 value) => Set(name, &value, 1, ShaderUniformDataType.Vec4);

    /// <summary>
    /// The colour is sent as raw memory, which relies on Rgba being four floats in a row.
    /// </summary>
    public void Set(string name, Rgba value) => Set(name, &value, 1, ShaderUniformDataType.Vec4);

    public void Set(string name, ReadOnlySpan<Vector3> values)
    {
        fixed (Vector3* first = values) Set(name, first, values.Length, ShaderUniformDataType.Vec3);
    }

    public void Set(string name, ReadOnlySpan<Vector4> values)
    {
        fixed (Vector4* first = values) Set(name, first, values.Length, ShaderUniformDataType.Vec4);
    }

    public void Set(string name, Matrix4x4 value) => Rlgl.SetUniformMatrix(Place(name), value);

    public void Set(string name, ReadOnlySpan<Matrix4x4> values)
    {
        fixed (Matrix4x4* first = values) Rlgl.SetUniformMatrices(Place(name), first, values.Length);
    }

    public void Dispose() => Rlgl.UnloadShaderProgram(Id);

    /// <summary>
    /// The count is in elements, not floats: three Vector3 values give 3.
    /// </summary>
    private void Set(string name, void* value, int count, ShaderUniformDataType type) => Rlgl.SetUniform(Place(name), value, (int)type, count);

    public int Place(string name)
    {
        if (_places.TryGetValue(name, out var place)) return place;
        var text = Marshal.StringToCoTaskMemUTF8(name);
        place = Rlgl.GetLocationUniform(Id, (sbyte*)text);
        Marshal.FreeCoTaskMem(text);
        // A missing name is stored as -1 too, which OpenGL silently ignores when a value is set.
        return _places[name] = place;
    }

    private static string Source(string name)
    {
        using var stream = typeof(GpuProgram).Assembly.GetManifestResourceStream("Shaders/" + name)!;
        using var reader = new StreamReader(stream);
        return reader.ReadToEnd();
    }
}
