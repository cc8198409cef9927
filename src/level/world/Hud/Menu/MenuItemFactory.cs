/*
 * Maps each action type to the component class that does it, the key that presses it and, for
 * things with states, the state in which it is offered. RightMenuManager calls CreateMenuItem once
 * for each button of its panel, and the new component lives on the button's own object. The table
 * is static, so an action put in with Add is known to every factory. Add must run before the panel
 * is configured, because a type without a row makes CreateMenuItem throw.
 */
namespace Noxel.Location;

/// <param name="KeyCode"><see cref="Key.None"/> for an action without a key.</param>
public record MenuItemData(Type InstanceType, Key KeyCode);

/// <param name="State">The state of the thing in which the action is offered.</param>
public sealed record StateMenuItemData(Type InstanceType, Key KeyCode, WorldObjectType ObjectType, ObjectState State, ObjectState NextState)
    : MenuItemData(InstanceType, KeyCode);

/// <summary>Creates the action for each button, and knows the keys that press the buttons.</summary>
public sealed class MenuItemFactory
{
    /// <summary>
    /// Several actions may share a key, because RightMenuManager runs only the first one that is
    /// possible, in the order of the panel's buttons and not of this table. Rows for StateMenuItem
    /// and StateInteractMenuItem must be made with State: their Init casts the data to
    /// StateMenuItemData, and a row made with Item would fail there. Adding a type that already has
    /// a row replaces that row.
    /// </summary>
    private static readonly Dictionary<MenuItemType, MenuItemData> _menuItems = new()
    {
        [MenuItemType.OPEN_DOOR] = Item<OpenDoorMenuItem>(PlayerKeys.Use),
        [MenuItemType.CLOSE_DOOR] = Item<CloseDoorMenuItem>(PlayerKeys.Use),
        [MenuItemType.TAKE_TOOL] = Item<TakeToolMenuItem>(PlayerKeys.Use),
        [MenuItemType.USE_TOOL] = Item<UseToolMenuItem>(PlayerKeys.Work),
        [MenuItemType.DROP_TOOL] = Item<DropToolMenuItem>(PlayerKeys.Drop),
        [MenuItemType.ENTER_CUPBOARD] = Item<EnterSafePlaceMenuItem>(PlayerKeys.Use),
        [MenuItemType.EXIT_CUPBOARD] = Item<ExitSafePlaceMenuItem>(PlayerKeys.Use),
        [MenuItemType.TAKE_WEAPON] = Item<TakeWeaponMenuItem>(PlayerKeys.Use),
        [MenuItemType.SHOOT] = Item<ShootWeaponMenuItem>(PlayerKeys.Work),
        [MenuItemType.FLASHLIGHT_ADD] = Item<AddFlashlightMenuItem>(PlayerKeys.Use),
        [MenuItemType.FLASHLIGHT_ON] = Item<FlashlightOnMenuItem>(PlayerKeys.Lamp),
        [MenuItemType.FLASHLIGHT_OFF] = Item<FlashlightOffMenuItem>(PlayerKeys.Lamp),
        [MenuItemType.TURN_ON_LAMP] = State<StateMenuItem>(WorldObjectType.LAMP, ObjectState.OFF, ObjectState.ON),
        [MenuItemType.TURN_OFF_LAMP] = State<StateMenuItem>(WorldObjectType.LAMP, ObjectState.ON, ObjectState.OFF),
        [MenuItemType.OPEN_FRIDGE] = State<StateMenuItem>(WorldObjectType.FRIDGE, ObjectState.CLOSE, ObjectState.OPEN),
        [MenuItemType.CLOSE_FRIDGE] = State<StateMenuItem>(WorldObjectType.FRIDGE, ObjectState.OPEN, ObjectState.CLOSE),
        [MenuItemType.RING_BELL] = State<StateMenuItem>(WorldObjectType.BELL, ObjectState.OFF, ObjectState.ON),
        [MenuItemType.OPEN_LOCKER] = State<StateInteractMenuItem>(WorldObjectType.LOCKER, ObjectState.CLOSE, ObjectState.OPEN),
        [MenuItemType.CLOSE_LOCKER] = State<StateInteractMenuItem>(WorldObjectType.LOCKER, ObjectState.OPEN, ObjectState.CLOSE),
        [MenuItemType.ENTER_DOOR] = State<StateMenuItem>(WorldObjectType.ESCAPE_DOOR, ObjectState.CLOSE, ObjectState.OPEN),
        [MenuItemType.INTERACT_WITH_VALVE] = State<StateInteractMenuItem>(WorldObjectType.VALVE, ObjectState.ON, ObjectState.OFF),
        [MenuItemType.INTERACT_WITH_LEVER] = State<StateMenuItem>(WorldObjectType.LEVER, ObjectState.OFF, ObjectState.ON),
        [MenuItemType.INTERACT_WITH_SWITCH] = State<StateMenuItem>(WorldObjectType.SWITCH, ObjectState.OFF, ObjectState.ON),
        [MenuItemType.MAKE_RITUAL] = State<StateInteractMenuItem>(WorldObjectType.RITUAL_DARK_BOOK, ObjectState.ON, ObjectState.INTERACTED),
        [MenuItemType.INTERACT_WITH_MOVING_BOARD] = State<StateMenuItem>(WorldObjectType.MOVING_BOARD, ObjectState.NORMAL, ObjectState.MOVED),
        [MenuItemType.LOCK_DOOR] = Item<LockDoorMenuItem>(PlayerKeys.Work),
        [MenuItemType.CHARGE_TRAP] = Item<ChargeTrapMenuItem>(PlayerKeys.Work),
        [MenuItemType.PLAYER_TRAP_CHARGE] = Item<PlayerTrapChargeMenuItem>(PlayerKeys.Work),
        [MenuItemType.FILL_RAT_DISH] = Item<PlaceRatDishMenuItem>(PlayerKeys.Work),
        [MenuItemType.INTERACT_WITH_PIN_LOCKER] = Item<PinCodeMenuItem>(PlayerKeys.Use),
        [MenuItemType.TOGGLE_CAMERA] = Item<SecurityCameraScreenMenuItem>(PlayerKeys.Use),
        [MenuItemType.CLIMB_UP_STAIRS] = Item<ClimbUpStairsMenuItem>(PlayerKeys.Use),
        [MenuItemType.COME_DOWN_STAIRS] = Item<ComeDownStairsMenuItem>(PlayerKeys.Use),
        [MenuItemType.NOTE] = Item<NoteMenuItem>(PlayerKeys.Use),
        [MenuItemType.INTERACT_WITH_BUTTON] = Item<ButtonMenuItem>(PlayerKeys.Use),
    };

    /// <summary>Adds an action of a feature outside of the house.</summary>
    public static void Add<T>(MenuItemType type, Key key) where T : AbstractMenuItem => _menuItems[type] = Item<T>(key);

    /// <summary>
    /// The caller gets an item that is ready for use: its services are injected and its button is
    /// wired to Interact. Whether the button shows is not decided here; the caller hides it or
    /// calls UpdateState.
    /// </summary>
    public AbstractMenuItem CreateMenuItem(MenuItemType menuItemType, SceneObject container)
    {
        // Fails at once for a button whose type has no row, such as NONE, instead of leaving a
        // button that does nothing.
        if (!_menuItems.TryGetValue(menuItemType, out var data)) throw new ArgumentException("unsupported menu type");
        var item = (AbstractMenuItem)container.Add(data.InstanceType);
        // Services come before Init, so that an override of Init can already use them. Init itself
        // then looks up the button among the children.
        AppContext.Inject(item);
        item.Init(data);
        return item;
    }

    /// <summary>The keys of all actions, in the order in which they are checked.</summary>
    public List<Key> CollectAvailableKeyboardKeyCodes() =>
        [.. _menuItems.Values.Select(data => data.KeyCode).Where(key => key != Key.None).Distinct()];

    /// <summary>
    /// The constraint on T lets CreateMenuItem cast the component it adds to AbstractMenuItem.
    /// </summary>
    private static MenuItemData Item<T>(Key key) where T : AbstractMenuItem => new(typeof(T), key);

    /// <summary>
    /// The key is PlayerKeys.Use for each of these actions. For example, TURN_ON_LAMP is offered
    /// while the selected LAMP is OFF, and TURN_OFF_LAMP while it is ON, so the same key switches
    /// the lamp both ways and the two buttons are never possible together.
    /// </summary>
    private static StateMenuItemData State<T>(WorldObjectType type, ObjectState state, ObjectState next) where T : AbstractMenuItem =>
        new(typeof(T), PlayerKeys.Use, type, state, next);
}
