namespace Noxel.Location;

/// <summary>A camera that never moves. It also shows what isn't drawn for the player because he can't see it.</summary>
public sealed class SecurityStaticCamera : SceneComponent
{
    /// <summary>The time between two pictures. It lets the film stutter like an old tape, and hardly lowers the frame rate.</summary>
    private const float PictureSeconds = 0.25f;

    private readonly Listening _listening = new();
    private readonly HashSet<Renderer> _renderers = [];
    private readonly List<Renderer> _hidden = [];
    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    [Inject] private ToolService _toolService = null!;
    private Camera _camera = null!;
    private Plane[] _frustum = [];
    private float _nextPicture;

    protected override void OnCreated()
    {
        AppContext.Inject(this);
        _camera = Object.RequireComponent<Camera>();
    }

    protected override void OnStarted()
    {
        _frustum = _camera.Frustum();
        _world.Require().Object.AllInChildren<Renderer>(inactive: true).ForEach(Register);
        _listening.To<ToolEvent>(_toolService, ToolEvent.TOOK, evt => Below(evt).ForEach(renderer => _renderers.Remove(renderer)));
        _listening.To<ToolEvent>(_toolService, ToolEvent.DROPPED, evt => Below(evt).ForEach(Register));
        Camera.BeforeDraw += ShowAll;
        Camera.AfterDraw += Restore;
    }

    protected override void OnUpdate()
    {
        _camera.Enabled = Clock.Time >= _nextPicture;
        if (_camera.Enabled) _nextPicture = Clock.Time + PictureSeconds;
    }

    protected override void OnDestroyed()
    {
        _listening.End();
        Camera.BeforeDraw -= ShowAll;
        Camera.AfterDraw -= Restore;
    }

    private static List<Renderer> Below(ToolEvent evt) => evt.Tool?.Target.AllInChildren<Renderer>() ?? [];

    private void Register(Renderer renderer)
    {
        if ((1 << renderer.Object.Layer & _camera.LayerMask) != 0 && IsInView(renderer.Bounds)) _renderers.Add(renderer);
    }

    /// <summary>For each plane of the view it is enough to test the corner that lies farthest inside.</summary>
    private bool IsInView(Bounds bounds) => Array.TrueForAll(_frustum, plane => Plane.DotCoordinate(plane, new Vector3(
        plane.Normal.X > 0 ? bounds.Max.X : bounds.Min.X,
        plane.Normal.Y > 0 ? bounds.Max.Y : bounds.Min.Y,
        plane.Normal.Z > 0 ? bounds.Max.Z : bounds.Min.Z)) >= 0);

    private void ShowAll(Camera camera)
    {
        if (camera != _camera) return;
        _renderers.RemoveWhere(static renderer => !renderer.Alive);
        foreach (var renderer in _renderers)
        {
            if (renderer.Enabled) continue;
            renderer.Enabled = true;
            _hidden.Add(renderer);
        }
    }

    private void Restore(Camera camera)
    {
        if (camera != _camera) return;
        foreach (var renderer in _hidden) renderer.Enabled = false;
        _hidden.Clear();
    }
}
