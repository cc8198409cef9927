namespace Noxel.Location.Model;

/// <summary>A monitor that shows one of several cameras.</summary>
[Needs(typeof(SoundExtensionComponent))]
public sealed class SecurityCameraScreenModel : StateModel
{
    /// <summary>What the monitor shows for each camera, in the order of the cameras.</summary>
    public List<Material> SecurityCameraMaterials { get; private set; } = [];
    public List<SceneObject> SecurityCameras { get; private set; } = [];
    public Material? ScreenCameraOffMaterial { get; private set; }
    public string ToggleSound { get; private set; } = "";

    protected override void OnFieldsSet() => ObjectType = WorldObjectType.SECURITY_CAMERA_SCREEN;
}
