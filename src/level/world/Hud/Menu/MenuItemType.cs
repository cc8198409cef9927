/*
 * Numbers the actions and lets a button's object carry one of them, from which RightMenuManager
 * has MenuItemFactory create the matching component on that object.
 */
namespace Noxel.Location;

/// <summary>The actions of the player. Each has a button.</summary>
public enum MenuItemType
{
    /// <summary>
    /// The default value of the enum. The factory has no row for it, so a button left at NONE makes
    /// CreateMenuItem throw.
    /// </summary>
    NONE = 0,
    OPEN_DOOR = 1,
    CLOSE_DOOR = 2,
    TAKE_TOOL = 3,
    USE_TOOL = 4,
    DROP_TOOL = 5,
    ENTER_CUPBOARD = 6,
    EXIT_CUPBOARD = 7,
    FLASHLIGHT_ADD = 8,
    FLASHLIGHT_ON = 9,
    FLASHLIGHT_OFF = 10,
    TURN_ON_LAMP = 11,
    TURN_OFF_LAMP = 12,
    OPEN_LOCKER = 13,
    CLOSE_LOCKER = 14,
    RING_BELL = 15,
    TAKE_WEAPON = 16,
    SHOOT = 17,
    ENTER_DOOR = 18,
    INTERACT_WITH_VALVE = 19,
    INTERACT_WITH_LEVER = 20,
    LOCK_DOOR = 21,
    INTERACT_WITH_SWITCH = 22,
    CHARGE_TRAP = 23,
    FILL_RAT_DISH = 24,
    INTERACT_WITH_PIN_LOCKER = 25,
    TOGGLE_CAMERA = 26,
    CLIMB_UP_STAIRS = 27,
    INTERACT_WITH_MOVING_BOARD = 28,
    OPEN_FRIDGE = 29,
    CLOSE_FRIDGE = 30,
    COME_DOWN_STAIRS = 31,
    NOTE = 32,
    MAKE_RITUAL = 33,
    INTERACT_WITH_BUTTON = 34,
    /// <summary>
    /// Not in the factory's initial table; MenuItemFactory.Add has to supply it before a panel with
    /// this button is configured.
    /// </summary>
    HANG_CHRISTMAS_BALL = 35,
    PLAYER_TRAP_CHARGE = 36,
}

/// <summary>Tells for a button of the menu which action it stands for.</summary>
public sealed class MenuItemViewModel : SceneComponent
{
    public MenuItemType MenuItemType { get; private set; }
}
