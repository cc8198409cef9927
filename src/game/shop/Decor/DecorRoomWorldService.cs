/*
 * Waits for the session's HOUSE_BUILT event, then goes through the wallpapers in RoomDescriptor
 * and shows those that RoomService lists as put up.
 */
namespace Noxel.Room;

/// <summary>Hangs the wallpapers that the player has chosen when a house is built.</summary>
public sealed class DecorRoomWorldService : IConfigurable
{
    [Inject] private IoCProvider<RoomDescriptor> _roomDescriptor = null!;
    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    [Inject] private SessionService _sessionService = null!;
    [Inject] private RoomService _roomService = null!;
    [Inject] private ConditionService _conditionService = null!;

    public void Configure() => _sessionService.AddListener<SessionStartEvent>(SessionStartEvent.HOUSE_BUILT, _ => ApplyDecor());

    public void ApplyDecor()
    {
        foreach (var decor in _roomDescriptor.Require().GetAllDecorByType(RoomDecorType.WALLPAPER))
        {
            // HasDecor throws until RoomService has loaded the room, so that must happen before
            // the house is built. A chosen wallpaper whose conditions aren't met is skipped.
            if (!_roomService.HasDecor(decor.DecorId) || !_conditionService.CheckConditions(decor.Conditions, null).IsAllowed) continue;
            _world.Require().GetComponentByName<WallpaperController>(decor.ContainerName)!.ChangeWallpaper(decor.ResourcePath);
        }
    }
}
