namespace Engine;

/// <summary>Where a surface gets its light from, apart from the flashlight. The shader uses the same numbers.</summary>
internal enum SurfaceLight { Lamps = 0, Lightmap = 1, Probes = 2 }

/// <summary>What the triangles of a surface are: stiff, bent by joints, or letters on an object.</summary>
internal enum SurfaceForm { Still, Skinned, Writing }

/// <summary>
/// The programs that light surfaces. For a graphics card there is one for each form. For a processor that stands in for it
/// there is one for each common case; surface.frag says why.
/// </summary>
internal sealed class SurfacePrograms(bool frugal) : IDisposable
{
    /// <summary>Number of lamps that a frugal program works out.</summary>
    public const int FrugalLamps = 3;

    private readonly Dictionary<Use, GpuProgram> _programs = [];

    /// <param name="Kind">Null for a program that can draw all kinds in all lights.</param>
    private readonly record struct Use(SurfaceForm Form, MaterialKind? Kind = null, SurfaceLight Light = default, bool Torch = false);

    public GpuProgram Of(SurfaceForm form, MaterialKind kind, SurfaceLight light, bool torch)
    {
        var use = !frugal ? new Use(form) : kind switch
        {
            MaterialKind.Lit => new Use(form, kind, light, torch),
            // Light doesn't change these surfaces, and without it their programs compile in a quarter of the time.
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
