/*
 * Puts a camera with a flashlight into the house and steers it with mouse and keyboard. Begin
 * creates the house and the eye; OnCreated gives the eye its light, and OnUpdate turns and moves
 * it in each frame. Yaw and pitch are kept as fields and the rotation is set from them each time,
 * so the view never tilts sideways.
 */
namespace Noxel.Program;

/// <summary>Flies through the house without the game: W A S D move, the mouse turns, F switches the flashlight, Escape frees the mouse.</summary>
internal sealed class FreeWalk : SceneComponent
{
    private const float Speed = 2.5f, DegreesPerPixel = 0.12f;

    private Light _flashlight = null!;
    private float _yaw, _pitch;

    public static void Begin()
    {
        Assets.Get<Template>("Embeded/World/House/pfHouse")?.Create();
        var eye = new SceneObject("Eye");
        // Without a bed the sum is null as a whole, and the eye starts 1.6 above the origin
        // instead.
        eye.Transform.Position = Scenes.Find("playerBed")?.Transform.Position + new Vector3(0, 1.6f, 0) ?? new Vector3(0, 1.6f, 0);
        eye.Add<Camera>().Main = true;
        eye.Add<SoundListener>();
        eye.Add<FreeWalk>();
    }

    protected override void OnCreated()
    {
        var hand = new SceneObject("Flashlight");
        hand.Transform.SetParent(Transform, false);
        hand.Transform.LocalPosition = new Vector3(0.22f, -0.24f, 0.12f);
        // The lamp sits to the right of the eye and below it, so it is aimed at the point 5 ahead
        // of the eye, where the beam meets the middle of the view.
        hand.Transform.LocalRotation = Angles.Look(new Vector3(0, 0, 5) - hand.Transform.LocalPosition);
        _flashlight = hand.Add<Light>();
        (_flashlight.Kind, _flashlight.Shadow, _flashlight.Range, _flashlight.Angle) = (LightKind.Spot, true, 30, 57);
        (_flashlight.Color, _flashlight.Intensity) = (new Rgba(1, 0.92f, 0.76f), 5);
        Pointer.Captured = true;
    }

    protected override void OnUpdate()
    {
        if (Keys.WentDown(Key.Escape)) Pointer.Captured = false;
        if (Keys.WentDown(Key.MouseLeft)) Pointer.Captured = true;
        if (Keys.WentDown(Key.F)) _flashlight.Enabled = !_flashlight.Enabled;
        // With the mouse free the view stands still, but the keys below go on moving the eye.
        if (Pointer.Captured)
        {
            _yaw += Pointer.Delta.X * DegreesPerPixel;
            // Stops just short of straight up and straight down, where the view would tip over.
            _pitch = Math.Clamp(_pitch - Pointer.Delta.Y * DegreesPerPixel, -89, 89);
            Transform.Euler = new Vector3(_pitch, _yaw, 0);
        }
        // Forward follows the pitch too, so walking while looking up means rising.
        var way = Transform.Forward * Keys.Axis("Vertical") + Transform.Right * Keys.Axis("Horizontal");
        Transform.Position += way * Speed * Clock.Delta * (Keys.IsDown(Key.LeftShift) ? 2 : 1);
    }
}
