namespace Noxel.Location;

/// <summary>A monitor that the player can switch from one camera to the next. Only the camera that is shown is active.</summary>
public sealed class SecurityCameraScreenController : SelectableStateObjectController
{
    /// <summary>In metres. From farther away the player can't make out the picture.</summary>
    private const float ReadableDistance = 6;

    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    [InjectComponent] private SoundExtensionComponent _sound = null!;
    [InjectComponent] private Renderer _renderer = null!;
    private SecurityCameraScreenModel _model = null!;
    private int _currentCameraNumber;

    public override void Init(StateModel model)
    {
        this.InjectComponents();
        _model = (SecurityCameraScreenModel)model;
        base.Init(model);
        _model.SecurityCameras.ForEach(camera => camera.Active = false);
        Show(0);
    }

    public void ToggleCamera()
    {
        _model.SecurityCameras[_currentCameraNumber].Active = false;
        _sound.PlaySound(_model.ToggleSound);
        Show((_currentCameraNumber + 1) % _model.SecurityCameraMaterials.Count);
        _model.SecurityCameras[_currentCameraNumber].Active = true;
    }

    protected override void OnUpdate()
    {
        if (_model.SecurityCameras.Count == 0) return;
        var (camera, watched) = (_model.SecurityCameras[_currentCameraNumber], _renderer.Enabled && IsWatched());
        if (camera.Active != watched) camera.Active = watched;
    }

    /// <summary>Whether the player looks at the monitor. Drawing a second room halves the frame rate, so the camera films only for a player who watches.</summary>
    private bool IsWatched()
    {
        if (_world.Get()?.Player is not { } player) return false;
        var eyes = player.MainCameraContainer.Transform;
        var way = _renderer.Bounds.Center - eyes.Position;
        return way.Length() < ReadableDistance && Vector3.Dot(way, eyes.Forward) > 0;
    }

    private void Show(int number)
    {
        _currentCameraNumber = number;
        if (_model.SecurityCameraMaterials.Count > 0) _renderer.Material = _model.SecurityCameraMaterials[number];
    }
}

public sealed class SecurityCameraScreenService : SceneComponent
{
    [Inject] private IoCProvider<NoxelWorld> _world = null!;

    public void ToggleCamera(string securityCameraScreenId) =>
        _world.Require().RequireObjectComponent<SecurityCameraScreenController>(securityCameraScreenId).ToggleCamera();
}
