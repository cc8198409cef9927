namespace Noxel.Suggest;

/// <summary>Puts into words where something lies.</summary>
public sealed class SuggestMessageService
{
    [Inject] private IoCProvider<SuggestMessageDescriptor> _messages = null!;
    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    [Inject] private HouseRooms _houseRooms = null!;
    [Inject] private L10nService _l10nService = null!;

    /// <summary>The place in which the first tool of the kind lies, and the room; empty without such a tool.</summary>
    public string MakeToolSuggest(ToolType toolType)
    {
        if (_world.Require().GetToolByType(toolType, onlyActive: false)?.Object is not { } tool) return "";
        var messages = _messages.Require();
        var place = tool.InParents<SpawnController>() is { } spawn ? messages.GetContainerSuggestById(spawn.ContainerSpawnId)?.Message : null;
        if (tool.InParents<RoomPrefabModel>() is not { } room) return place ?? "";
        return $"{place} {messages.GetObjectSuggestById(room.RoomId)?.Message}";
    }

    /// <summary>The room at that place, as in "in the hall"; "somewhere in the house" between the rooms.</summary>
    public string NameRoom(Vector3 place) =>
        _l10nService.Message(_messages.Require().GetObjectSuggestById(_houseRooms.At(place)?.RoomId ?? "")?.Message ?? "#room_none");
}
