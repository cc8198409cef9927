/*
 * Describes a flashlight's beam, with defaults for reach, cone, colour and strength, and sets its
 * own object type in OnFieldsSet.
 */
namespace Noxel.Player;

public sealed class FlashlightModel : ToolModel
{
    public float Range { get; private set; } = 20;

    /// <summary>The whole cone of light, in degrees.</summary>
    public float SpotAngle { get; private set; } = 60;
    public Rgba Color { get; private set; } = new(1, 235 / 255f, 4 / 255f, 1);
    public float Intensity { get; private set; } = 1;

    protected override void OnFieldsSet() => ObjectType = WorldObjectType.FLASHLIGHT;
}
