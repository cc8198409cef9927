/*
 * Steps a screen through its security cameras. The controller keeps one number that selects both
 * the camera and the material showing its picture, and OnUpdate ties the filming of that camera to
 * the screen's renderer. The service finds a controller by the name of its object and passes the
 * toggle on.
 */
using Engine;
using IoC.Attribute;
using IoC.Extension;
using IoC.Util;
using Noxel.Location.Model;
using Noxel.Resource.Sound;

namespace Noxel.Location;

/// <summary>Shows one camera after the other. Only the one that is shown films.</summary>
public sealed class SecurityCameraScreenController : SelectableStateObjectController
{
    [InjectComponent] private SoundExtensionComponent _sound = null!;
    [InjectComponent] private Renderer _renderer = null!;
    private SecurityCameraScreenModel _model = null!;
    private int _currentCameraNumber;

    /// <summary>
    /// The components are injected first because Show needs the renderer. All cameras are turned
    /// off here; OnUpdate then turns on number 0 if the renderer is enabled.
    /// </summary>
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
        // With three materials the numbers run 0, 1, 2 and back to 0. The number also indexes
        // SecurityCameras, so the two lists must agree in length and order.
        Show((_currentCameraNumber + 1) % _model.SecurityCameraMaterials.Count);
        _model.SecurityCameras[_currentCameraNumber].Active = true;
    }

    protected override void OnUpdate()
    {
        if (_model.SecurityCameras.Count == 0) return;
        var camera = _model.SecurityCameras[_currentCameraNumber];
        // Stops the camera while the screen isn't drawn and starts it again afterwards. The
        // comparison keeps Active from being set anew at each update.
        if (camera.Active != _renderer.Enabled) camera.Active = _renderer.Enabled;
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

    /// <summary>
    /// Throws if the world has no object of that name with such a controller.
    /// </summary>
    public void ToggleCamera(string securityCameraScreenId) =>
        _world.Require().RequireObjectComponent<SecurityCameraScreenController>(securityCameraScreenId).ToggleCamera();
}
