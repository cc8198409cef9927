using IoC.Attribute;
using IoC.Util;
using Noxel.Location;
using Noxel.Location.Model;

namespace Noxel.Suggest;

/// <summary>Says in words where a tool lies.</summary>
public sealed class SuggestMessageService
{
    [Inject] private IoCProvider<SuggestMessageDescriptor> _messages = null!;
    [Inject] private IoCProvider<NoxelWorld> _world = null!;

    /// <summary>The place in which the first tool of the kind lies, and the room; empty without such a tool.</summary>
    public string MakeToolSuggest(ToolType toolType)
    {
        if (_world.Require().GetToolByType(toolType, onlyActive: false)?.Object is not { } tool) return "";
        var messages = _messages.Require();
        var place = tool.InParents<SpawnController>() is { } spawn ? messages.GetContainerSuggestById(spawn.ContainerSpawnId)?.Message : null;
        if (tool.InParents<RoomPrefabModel>() is not { } room) return place ?? "";
        return $"{place} {messages.GetObjectSuggestById(room.RoomId)?.Message}";
    }
}
