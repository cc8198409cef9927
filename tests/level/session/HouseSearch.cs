using Noxel.Night;

namespace Noxel.Tests.Level.Session;

/// <summary>
/// Does in a furnished house all that a player can do, in an order of chance, until nothing is left to do. The things themselves say what
/// can be done with them; a thing counts only where a hand reaches it from a floor to which ways lead.
/// </summary>
public sealed class HouseSearch
{
    /// <summary>The actions that bring the player closer to a way out. The others undo something, hide him or only show something.</summary>
    private static readonly MenuItemType[] _kinds =
    [
        MenuItemType.TAKE_TOOL, MenuItemType.TAKE_WEAPON, MenuItemType.FLASHLIGHT_ADD, MenuItemType.OPEN_DOOR, MenuItemType.OPEN_LOCKER, MenuItemType.OPEN_FRIDGE,
        MenuItemType.ENTER_DOOR, MenuItemType.INTERACT_WITH_VALVE, MenuItemType.INTERACT_WITH_LEVER, MenuItemType.INTERACT_WITH_SWITCH,
        MenuItemType.INTERACT_WITH_MOVING_BOARD, MenuItemType.MAKE_RITUAL, MenuItemType.USE_TOOL,
    ];

    private readonly NoxelWorld _house = AppContext.Resolve<NoxelWorld>();
    private readonly SelectService _select = AppContext.Resolve<SelectService>();
    private readonly ToolService _tools = AppContext.Resolve<ToolService>();
    private readonly SessionInventoryManager _pockets = AppContext.Resolve<SessionInventoryManager>();
    private readonly FlashlightService _flashlight = AppContext.Resolve<FlashlightService>();
    private readonly PinService _pins = AppContext.Resolve<PinService>();
    private readonly GameRun _run;
    private readonly Random _chance;
    private readonly SceneObject _menu = new("menu");
    private readonly List<AbstractMenuItem> _deeds;

    /// <summary>One place in each part of the house that can't be reached on foot from the other parts.</summary>
    private readonly List<Vector3> _floors;
    private readonly Dictionary<Vector3, bool> _ways = [];
    private readonly List<IToolController> _carried = [];

    /// <summary>The codes read so far, by the locker that they open.</summary>
    private readonly Dictionary<string, string> _codes = [];
    private readonly NavPath _path = new();

    public HouseSearch(GameRun run, int seed)
    {
        (_run, _chance) = (run, new Random(seed));
        _menu.Add<Button>();
        _deeds = [.. _kinds.Select(deed => AppContext.Resolve<MenuItemFactory>().CreateMenuItem(deed, _menu))];
        _floors = [Player.Transform.Position];
    }

    /// <summary>Everything that was done in the house, in order.</summary>
    public List<string> Steps { get; } = [];

    private PlayerController Player => _house.Player!;

    public void Run()
    {
        // Time runs fast, so that doors and drawers have opened by the next round.
        Clock.TimeScale = 50;
        for (var done = -1; done < Steps.Count;)
        {
            done = Steps.Count;
            _ways.Clear();
            var things = _house.Object.AllInChildren<ISelectable>()
                .Where(thing => thing is not DefaultSelectableDelegate && !_carried.Exists(tool => tool == thing)).ToArray();
            _chance.Shuffle(things);
            foreach (var thing in things)
            {
                if (thing is SceneComponent { Alive: true } && HasUse(thing) && Reach.FindStand(thing, Leads) is { } stand) Handle(thing, stand.Feet);
            }
            _run.Frames(4);
        }
        Clock.TimeScale = 1;
        EngineObject.Destroy(_menu);
    }

    /// <summary>False for a thing that can't be used now, so that no way to it need be searched.</summary>
    private bool HasUse(ISelectable thing)
    {
        _select.Selected = thing;
        return thing switch
        {
            PinLockerController locker => !locker.Opened && _codes.ContainsKey(locker.ObjectId),
            PinCodeController code => code.CodeTextEnabled && !_codes.ContainsKey(code.LockerId),
            StairsController stairs => stairs.ObjectState == Ends(stairs).InteractionState && !_floors.Contains(Ends(stairs).TopExitPoint.Position),
            TriggerStateObjectObjectController { TriggeredObjectType: WorldObjectType.BULLET } target =>
                target.ObjectState != target.TriggeredState && _carried.Exists(tool => tool is WeaponController),
            _ => Deed() != null || FittingTool(thing) != null,
        };
    }

    private void Handle(ISelectable thing, Vector3 feet)
    {
        Player.SetPosition(new Position(feet.X, feet.Y, feet.Z));
        var name = thing.Target.Name;
        switch (thing)
        {
            case PinLockerController locker:
                Assert.True(_pins.TryOpenPinLocker(locker.ObjectId, _codes[locker.ObjectId]));
                break;
            case PinCodeController code:
                _codes.Add(code.LockerId, code.PinCode);
                break;
            case StairsController stairs:
                _floors.AddRange([Ends(stairs).TopExitPoint.Position, Ends(stairs).BottomEntryPoint.Position]);
                _ways.Clear();
                break;
            case TriggerStateObjectObjectController target:
                target.ReactOnObject();
                break;
            default:
                var fitting = FittingTool(thing);
                if (fitting != null)
                {
                    TakeInHand(fitting);
                    name = $"{fitting.Target.Name} on {name}";
                }
                _select.Selected = thing;
                // A latched door opens only from behind, and the player may have come to its front.
                if (Deed() is not { } deed) return;
                deed.Interact();
                _run.Until(() => fitting is not { ToolUsed: true });
                // The tool was used up, or stays with the thing.
                if (fitting != null && !IsInPocket(fitting)) _carried.Remove(fitting);
                break;
        }
        Steps.Add(name);
        if (thing is IToolController tool) _carried.Add(tool);
        if (thing is FlashlightTakeController) _flashlight.SwitchOn();
    }

    private static StairsModel Ends(StairsController stairs) => stairs.Object.Get<StairsModel>()!;

    /// <summary>What can be done with the selected thing, if it brings the player closer to a way out.</summary>
    private AbstractMenuItem? Deed() => _deeds.Find(deed => deed.IsVisible());

    private IToolController? FittingTool(ISelectable thing) =>
        thing is IToolUsable usable ? _carried.Find(tool => usable.CanUseTool(tool)) : null;

    /// <summary>Carried tools that don't fit into the pockets lie on the floor, so the search picks them up again.</summary>
    private void TakeInHand(IToolController tool)
    {
        if (IsInPocket(tool)) _tools.Select(tool);
        else _tools.Take(tool);
    }

    private bool IsInPocket(IToolController tool) => _pockets.Slots.Any(slot => slot.Tool == tool);

    private bool Leads(Vector3 feet)
    {
        if (_ways.TryGetValue(feet, out var known)) return known;
        return _ways[feet] = _floors.Exists(floor => Nav.Path(floor, feet, new NavFilter { Agent = "Humanoid" }, _path) && _path.Status == PathStatus.Complete);
    }
}
