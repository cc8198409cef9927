/*
 * Checks how a camera maps between scene and screen, what its frustum holds and which camera draws
 * the window. The tests share one camera, made anew for each and not yet the main one.
 */
namespace Engine.Tests;

public class CameraTests : HostFixture
{
    private readonly Camera _camera;

    public CameraTests() => _camera = new SceneObject("Eye").Add<Camera>();

    [Fact]
    public void Places_on_the_screen_lead_back_to_places_in_the_scene()
    {
        _camera.Transform.Position = new Vector3(3, 1, -2);
        _camera.Transform.Euler = new Vector3(20, 130, 0);
        // Two metres ahead, half a metre to the right, a little up.
        var point = _camera.Transform.ToWorld(new Vector3(0.5f, 0.2f, 2));
        var pixel = _camera.ToScreen(point);
        // The middle of the picture is (640, 360) and y grows upwards. Z is the depth in metres
        // along the view.
        Assert.True(pixel.X > 640 && pixel.Y > 360);
        Assert.Equal(2, pixel.Z, 1e-4f);
        Assert.True(Vector3.Distance(point, _camera.ToWorld(pixel)) < 1e-3f);
        var ray = _camera.ScreenRay(new Vector2(pixel.X, pixel.Y));
        // Measured from the ray's own start, so the check holds wherever along the line of sight
        // the ray begins.
        Assert.True(Vector3.Distance(Vector3.Normalize(point - ray.From), ray.Direction) < 1e-4f);
        Assert.True(_camera.ToScreen(_camera.Transform.ToWorld(-Vector3.UnitZ)).Z < 0);
    }

    [Theory]
    [InlineData(0, 0, 5, true)]
    [InlineData(0, 0, -5, false)]
    [InlineData(0, 0, 70, false)]
    [InlineData(5, 0, 5, true)]
    [InlineData(7, 0, 5, false)]
    [InlineData(0, 4, 5, false)]
    public void The_frustum_holds_what_is_seen(float x, float y, float z, bool seen)
    {
        // The planes face inwards: a negative distance to a single one puts the point outside.
        var outside = _camera.Frustum().Any(plane => Plane.DotCoordinate(plane, new Vector3(x, y, z)) < 0);
        Assert.Equal(seen, !outside);
    }

    [Fact]
    public void The_main_camera_that_became_active_last_draws_the_window()
    {
        Assert.Null(Camera.Current);
        _camera.Main = true;
        var player = new SceneObject("Player").Add<Camera>();
        player.Main = true;
        Assert.Same(player, Camera.Current);
        new SceneObject("Monitor").Add<Camera>().Target = new RenderTexture(64, 64);
        player.Object.Active = false;
        // The monitor's camera is newer than this one but isn't a main camera, so the window falls
        // back to the eye.
        Assert.Same(_camera, Camera.Current);
        EngineObject.DestroyNow(_camera.Object);
        Assert.Null(Camera.Current);
    }
}
