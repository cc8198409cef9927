namespace Engine;

/// <summary>An eye in the scene. Without a target it may draw the window, see <see cref="Current"/>.</summary>
public class Camera : SceneComponent
{
    /// <summary>All layers except those that cameras normally leave out, see <see cref="LevelRules.Unseen"/>.</summary>
    public static int WorldLayers => ~LevelRules.Current.Unseen;

    /// <summary>
    /// Raised before each camera collects what it sees, as <see cref="AfterDraw"/> is afterwards. An object that handlers
    /// show only in between appears in the picture of that camera alone.
    /// </summary>
    public static event Action<Camera>? BeforeDraw;
    public static event Action<Camera>? AfterDraw;

    /// <summary>The running main camera that became active last; it draws the window. Don't keep it: it may be another one in the next frame.</summary>
    public static Camera? Current => DrawSystem.Current?.MainCamera();

    /// <summary>
    /// False while the pictures and shaders of things that have entered the scene are still being loaded into the graphics
    /// card. That makes the game stutter, so keep a loading picture up until this is true.
    /// </summary>
    public static bool Ready => DrawSystem.Hidden || FrameView.Next is not { } view || view.Loaded && view.Shown;

    /// <summary>
    /// Set this while something opaque fills the window, such as a loading picture. The scene behind it isn't drawn, except
    /// once when all of it is loaded.
    /// </summary>
    public static bool Covered { get; set; }

    public bool Main { get; set; }

    /// <summary>Opening from bottom to top in degrees.</summary>
    public float Fov { get; set; } = 60;

    /// <summary>What is nearer or farther, in metres, is not drawn.</summary>
    public float Near { get; set; } = 0.05f;
    public float Far { get; set; } = 60;
    public int LayerMask { get; set; } = WorldLayers;

    /// <summary>Where the picture goes in place of the window.</summary>
    public RenderTexture? Target { get; set; }

    private Vector2 Size => Target is { } target ? new Vector2(target.Width, target.Height) : new Vector2(Display.Width, Display.Height);

    /// <summary>The ray from the eye through a pixel, counted from the bottom left.</summary>
    public Ray ScreenRay(Vector2 pixel) => new(Transform.Position, Vector3.Normalize(ToWorld(new Vector3(pixel, 1)) - Transform.Position));

    /// <summary>The pixel, counted from the bottom left, and the depth in metres; a negative depth lies behind the camera.</summary>
    public Vector3 ToScreen(Vector3 world)
    {
        var seen = Vector3.Transform(world - Transform.Position, Quaternion.Conjugate(Transform.Rotation));
        var depth = seen.Z == 0 ? 1e-6f : seen.Z;
        var place = new Vector2(seen.X, seen.Y) / (depth * View().Slope);
        return new Vector3((place + Vector2.One) * Size / 2, seen.Z);
    }

    /// <summary>The place that lies the given metres deep behind a pixel.</summary>
    public Vector3 ToWorld(Vector3 pixelAndDepth)
    {
        var place = new Vector2(pixelAndDepth.X, pixelAndDepth.Y) / Size * 2 - Vector2.One;
        var seen = new Vector3(place * View().Slope * pixelAndDepth.Z, pixelAndDepth.Z);
        return Transform.Position + Vector3.Transform(seen, Transform.Rotation);
    }

    /// <summary>Left, right, bottom, top, near and far side of what the camera sees; their normals look inwards.</summary>
    public Plane[] Frustum()
    {
        var planes = new Plane[6];
        View().Planes(planes);
        return planes;
    }

    internal CameraPose View() => new(Transform.Position, Transform.Rotation, Fov, Size.X / Size.Y, Near, Far);

    internal override void OnRunning(bool running) => DrawSystem.Current?.Change(this, running);

    internal static void RaiseBeforeDraw(Camera camera) => Guard.Raise(BeforeDraw, camera);

    internal static void RaiseAfterDraw(Camera camera) => Guard.Raise(AfterDraw, camera);

    internal static void Reset()
    {
        BeforeDraw = AfterDraw = null;
        Covered = false;
    }
}
