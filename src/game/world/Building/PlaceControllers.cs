using Noxel.Location.Model;

namespace Noxel.Location;

/// <summary>Controllers of what belongs to the house itself.</summary>
internal static class PlaceControllers
{
    public static readonly ControllerData[] Rows =
    [
        ControllerData.Plain<SpawnController, SpawnModel>(WorldObjectType.SPAWN),
        ControllerData.State<BellController>(WorldObjectType.BELL),
    ];
}
