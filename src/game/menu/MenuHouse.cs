namespace Noxel.Menu.UI;

/// <summary>
/// The hall behind the menu, as if filmed by hand; the view follows the pointer a little. Now and then the lamp fails, and in the
/// dark the monster comes or goes.
/// </summary>
public sealed class MenuHouse : SceneComponent
{
    private const float SwayDegrees = 0.7f, PointerDegrees = 2.2f;
    private const float Blackout = 0.55f;

    private Vector3 _place, _look;
    private Vector2 _lean;
    private float _fullLight, _nextBlackout, _blackoutEnd;

    public Transform Eye { get; set; } = null!;
    public Light Lamp { get; set; } = null!;
    public SceneObject Monster { get; set; } = null!;

    protected override void OnStarted()
    {
        (_place, _look) = (Eye.LocalPosition, Eye.LocalEuler);
        _fullLight = Lamp.Intensity;
        Monster.Active = false;
        _nextBlackout = Clock.RealTime + 7;
    }

    protected override void OnUpdate()
    {
        MoveEye(Clock.RealTime);
        Lamp.Intensity = _fullLight * Flicker(Clock.RealTime);
    }

    private void MoveEye(float time)
    {
        var pointer = new Vector2(Pointer.Position.X / Display.Width - 0.5f, Pointer.Position.Y / Display.Height - 0.5f);
        _lean += (pointer - _lean) * Math.Min(1, Clock.RealDelta * 2);
        Eye.LocalPosition = _place + new Vector3(MathF.Sin(time * 0.31f) * 0.03f, MathF.Sin(time * 0.83f) * 0.012f, 0);
        Eye.LocalEuler = _look + new Vector3(
            MathF.Sin(time * 0.47f) * SwayDegrees * 0.5f - _lean.Y * PointerDegrees,
            MathF.Sin(time * 0.23f) * SwayDegrees + _lean.X * PointerDegrees, 0);
    }

    private float Flicker(float time)
    {
        if (time >= _nextBlackout)
        {
            _blackoutEnd = time + Blackout;
            // The monster is there for a few seconds and away for longer.
            Monster.Active = !Monster.Active;
            _nextBlackout = time + (Monster.Active ? Rng.Between(2.5f, 4.5f) : Rng.Between(14f, 26f));
        }
        var restless = 0.94f + 0.06f * MathF.Sin(time * 9) * MathF.Sin(time * 5.3f);
        if (time >= _blackoutEnd) return restless;
        // Before the light comes back, the lamp flashes once.
        var left = _blackoutEnd - time;
        return left is < 0.2f and > 0.12f ? 0.5f : 0.02f;
    }
}
