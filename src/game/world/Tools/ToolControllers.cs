namespace Noxel.Location;

/// <summary>Controllers of what the player carries, and of weapons and what they shoot.</summary>
internal static class ToolControllers
{
    public static readonly ControllerData[] Rows =
    [
    ];
}
