/*
 * Names the graphics levels; LOW is zero, so new TechSettingsModel objects start with it.
 */
namespace Noxel.Settings.Model;

public enum GraphicsQuality
{
    LOW = 0,
    NORMAL = 1,
    HIGH = 2,
}
