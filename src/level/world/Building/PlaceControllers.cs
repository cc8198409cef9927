/*
 * Pairs each kind of house thing with its controller class and, in plain rows, with the model
 * class too. The rows are ControllerData, the type that LocationObjectCreateService reads to learn
 * which component to add, how to bind it and which initialiser to run.
 */
namespace Noxel.Location;

/// <summary>Controllers of things that belong to the house itself, such as doors, stairs and notes.</summary>
internal static class PlaceControllers
{
    /// <summary>
    /// Each kind stands in one row, but a controller may serve several: NoteController handles
    /// NOTE, NEWSPAPER and MULTI_PAGE_DAIRY. Its rows are plain although the model is a StateModel.
    /// For the STATE binding, the service needs a StateModel and a state descriptor named after the
    /// kind, and sets up the transitions before Init.
    /// </summary>
    public static readonly ControllerData[] Rows =
    [
        ControllerData.Plain<SpawnController, SpawnModel>(WorldObjectType.SPAWN),
        ControllerData.State<DoorController>(WorldObjectType.DOOR),
        ControllerData.State<EscapeDoorController>(WorldObjectType.ESCAPE_DOOR),
        ControllerData.Plain<DoorLockController, DoorLockModel>(WorldObjectType.DOOR_LOCK),
        ControllerData.State<CraftController>(WorldObjectType.CRAFTING_OBJECT),
        ControllerData.Plain<CalendarController, CalendarModel>(WorldObjectType.CALENDAR),
        ControllerData.State<BellController>(WorldObjectType.BELL),
        ControllerData.State<ButtonController>(WorldObjectType.BUTTONS),
        ControllerData.State<StairsController>(WorldObjectType.STAIRS),
        ControllerData.State<RamshackleFloorController>(WorldObjectType.RAMSHACKLE_FLOOR),
        ControllerData.State<PinLockerController>(WorldObjectType.PIN_CODE_LOCKER),
        ControllerData.State<PinCodeController>(WorldObjectType.PIN_CODE),
        ControllerData.State<SecurityCameraScreenController>(WorldObjectType.SECURITY_CAMERA_SCREEN),
        ControllerData.Plain<NoteController, StateModel>(WorldObjectType.NOTE),
        ControllerData.Plain<NoteController, StateModel>(WorldObjectType.NEWSPAPER),
        ControllerData.Plain<NoteController, StateModel>(WorldObjectType.MULTI_PAGE_DAIRY),
        ControllerData.State<StormController>(WorldObjectType.STORM),
        ControllerData.Plain<TriggerController, TriggerModel>(WorldObjectType.TRIGGER),
        ControllerData.Plain<DarkPlaceController, DarkPlaceModel>(WorldObjectType.DARK_PLACE),
        ControllerData.Plain<SoundTriggerController, SoundTriggerModel>(WorldObjectType.SOUND_TRIGGER),
        ControllerData.Plain<DroppingObjectController, DroppingObjectModel>(WorldObjectType.DROPPING_OBJECT),
        ControllerData.Plain<DecorController, DecorModel>(WorldObjectType.DECOR),
        ControllerData.Plain<WallpaperController, WallpaperModel>(WorldObjectType.WALLPAPER),
        ControllerData.State<TrackingHeadController>(WorldObjectType.TRACKING_HEAD),
    ];
}
