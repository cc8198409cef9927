namespace Engine;

/// <summary>Where a surface has its light from, beside the flashlight; the shader knows the numbers.</summary>
internal enum SurfaceLight { Lamps = 0, Lightmap = 1, Probes = 2 }

/// <summary>
/// The programs that light surfaces. A graphics card does with one for still things and one for those that bend. A
/// processor that stands in for it has a program for each common case, see the shader.
/// </summary>
internal sealed class SurfacePrograms(bool frugal) : IDisposable
{
    /// <summary>Lamps that a frugal program knows.</summary>
    public const int FrugalLamps = 3;

    private readonly Dictionary<(bool Skinned, SurfaceLight Light, bool Torch), GpuProgram> _frugal = [];
    private readonly GpuProgram _still = Load(false), _skinned = Load(true);

    public GpuProgram Of(DrawItem item, Material material, SurfaceLight light, bool torch)
    {
        var skinned = item.JointCount > 0;
        if (!frugal || material.Kind != MaterialKind.Lit) return skinned ? _skinned : _still;
        var use = (skinned, light, torch);
        if (!_frugal.TryGetValue(use, out var program))
            _frugal[use] = program = Load(skinned, $"#define FRUGAL\n#define LIGHTING {(int)light}\n#define TORCH {(torch ? "true" : "false")}\n");
        return program;
    }

    public void Dispose()
    {
        foreach (var program in _frugal.Values) program.Dispose();
        _still.Dispose();
        _skinned.Dispose();
    }

    private static GpuProgram Load(bool skinned, string defines = "") => new("surface.vert", "surface.frag", defines + (skinned ? "#define SKIN" : ""));
}
