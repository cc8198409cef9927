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

    private readonly Dictionary<Use, GpuProgram> _programs = [];

    /// <param name="Kind">None is a program for all kinds and lights.</param>
    private readonly record struct Use(SurfaceForm Form, MaterialKind? Kind = null, SurfaceLight Light = default, bool Torch = false);

    public GpuProgram Of(SurfaceForm form, MaterialKind kind, SurfaceLight light, bool torch)
    {
        var use = !frugal ? new Use(form) : kind switch
        {
            MaterialKind.Lit => new Use(form, kind, light, torch),
            // Light changes nothing on them, and their programs are ready in a quarter of the time.
            MaterialKind.Outline or MaterialKind.Sky => new Use(form, kind),
            MaterialKind.Plain or MaterialKind.Ui => new Use(form, MaterialKind.Plain),
            _ => new Use(form),
        };
        return _programs.TryGetValue(use, out var program) ? program : _programs[use] = Load(use);
    }

    public void Dispose()
    {
        foreach (var program in _programs.Values) program.Dispose();
    }

    private static GpuProgram Load(Use use)
    {
        var defines = use.Form switch { SurfaceForm.Skinned => "#define SKIN\n", SurfaceForm.Writing => "#define WRITING\n", _ => "" };
        var torch = use.Kind != MaterialKind.Lit ? "(torchAt.w > 0)" : use.Torch ? "true" : "false";
        if (use.Kind is { } kind) defines += $"#define FRUGAL\n#define KIND {(int)kind}\n#define LIGHTING {(int)use.Light}\n#define TORCH {torch}\n";
        return new GpuProgram(use.Form == SurfaceForm.Writing ? "writing.vert" : "surface.vert", "surface.frag", defines);
    }
}
