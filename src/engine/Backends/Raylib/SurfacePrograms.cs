namespace Engine;

/// <summary>Where a surface has its light from, beside the flashlight; the shader knows the numbers.</summary>
internal enum SurfaceLight { Lamps = 0, Lightmap = 1, Probes = 2 }

/// <summary>What the triangles of a surface are: stiff, bent by joints, or letters on an object.</summary>
internal enum SurfaceForm { Still, Skinned, Writing }

/// <summary>
/// The programs that light surfaces. A graphics card does with one for each form. A processor that stands in for it has a
/// program for each common case, see the shader.
/// </summary>
internal sealed class SurfacePrograms(bool frugal) : IDisposable
{
    /// <summary>Lamps that a frugal program knows.</summary>
    public const int FrugalLamps = 3;

    private readonly Dictionary<(SurfaceForm Form, SurfaceLight? Light, bool Torch), GpuProgram> _programs = [];

    /// <param name="kind">Only plain lit surfaces have frugal programs.</param>
    public GpuProgram Of(SurfaceForm form, MaterialKind kind, SurfaceLight light, bool torch)
    {
        (SurfaceForm, SurfaceLight?, bool) use = frugal && kind == MaterialKind.Lit ? (form, light, torch) : (form, null, false);
        return _programs.TryGetValue(use, out var program) ? program : _programs[use] = Load(use);
    }

    public void Dispose()
    {
        foreach (var program in _programs.Values) program.Dispose();
    }

    private static GpuProgram Load((SurfaceForm Form, SurfaceLight? Light, bool Torch) use)
    {
        var defines = use.Form switch { SurfaceForm.Skinned => "#define SKIN\n", SurfaceForm.Writing => "#define WRITING\n", _ => "" };
        if (use.Light is { } light) defines += $"#define FRUGAL\n#define LIGHTING {(int)light}\n#define TORCH {(use.Torch ? "true" : "false")}\n";
        return new GpuProgram(use.Form == SurfaceForm.Writing ? "writing.vert" : "surface.vert", "surface.frag", defines);
    }
}
