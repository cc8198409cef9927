using Raylib_cs;

namespace Engine;

/// <summary>Turns a camera's picture of light into one for the eye: halos (bloom), exposure and film (tone mapping), smooth edges (FXAA), grain.</summary>
internal sealed class FilmPass(bool frugal = false) : IDisposable
{
    private const float Exposure = 3;
    private static readonly PostProfile _plain = new();

    private readonly GpuProgram _halo = Load("halo.frag", frugal), _film = Load("film.frag", frugal), _smooth = Load("smooth.frag", frugal);
    private readonly uint _triangle = Rlgl.LoadVertexArray();

    /// <param name="canvas">Holds the camera's picture of light.</param>
    /// <param name="target">Null for the window.</param>
    public void Draw(FilmCanvas canvas, PostProfile? profile, GpuTarget? target, FrameView frame)
    {
        profile ??= _plain;
        Rlgl.DisableDepthTest();
        Rlgl.DisableColorBlend();
        Rlgl.DisableBackfaceCulling();
        Rlgl.EnableVertexArray(_triangle);

        // A frugal canvas has fewer pixels, but the halo must cover as much of the picture.
        var step = frugal ? canvas.Scale : 1;
        _halo.Use();
        Blur(canvas.Light, canvas.HaloWide, new Vector2(step / canvas.HaloWide.Width, 0), 0.25f);
        Blur(canvas.HaloWide, canvas.Halo, new Vector2(0, step / canvas.Halo.Height), 0);

        _film.Use();
        canvas.Film.Use();
        Bind(_film, "picture", 0, canvas.Light);
        Bind(_film, "halo", 1, canvas.Halo);
        _film.Set("exposure", Exposure * profile.Exposure);
        _film.Set("saturation", profile.Saturation);
        _film.Set("vignette", profile.Vignette);
        _film.Set("lift", new Vector3(profile.Lift.R, profile.Lift.G, profile.Lift.B));
        Rlgl.DrawVertexArray(0, 3);

        _smooth.Use();
        if (target != null)
        {
            target.Use();
        }
        else
        {
            Rlgl.DisableFramebuffer();
            Rlgl.Viewport(0, 0, frame.Width, frame.Height);
        }
        Bind(_smooth, "picture", 0, canvas.Film);
        _smooth.Set("time", frame.Time);
        _smooth.Set("grain", profile.Grain);
        // A picture that is shown on a surface later must begin with its top row, as those from files do.
        _smooth.Set("flip", target == null ? 0f : 1);
        Rlgl.DrawVertexArray(0, 3);
        Rlgl.DisableVertexArray();
        Rlgl.EnableBackfaceCulling();
    }

    public void Dispose()
    {
        foreach (var program in new[] { _halo, _film, _smooth }) program.Dispose();
        Rlgl.UnloadVertexArray(_triangle);
    }

    private static GpuProgram Load(string name, bool frugal) => new("screen.vert", name, frugal ? "#define FRUGAL" : "");

    private void Blur(GpuTarget from, GpuTarget to, Vector2 way, float cut)
    {
        to.Use();
        Bind(_halo, "picture", 0, from);
        _halo.Set("way", way);
        _halo.Set("cut", cut);
        Rlgl.DrawVertexArray(0, 3);
    }

    private static void Bind(GpuProgram program, string name, int slot, GpuTarget picture)
    {
        program.Set(name, slot);
        Rlgl.ActiveTextureSlot(slot);
        Rlgl.EnableTexture(picture.Color);
    }
}
