namespace Noxel.Night;

/// <summary>What the player does in peace: he searches the house, does the nearest useful thing, and asks for a hint when he gets no further.</summary>
public sealed class Work(Body body, Senses senses, Memory memory, Habits habits, Random chance)
{
    private const int Pockets = 3;
    private const float TryAgain = 45, Patience = 150;

    /// <summary>The actions that bring the player closer to a way out. The others undo something, hide him or only show something.</summary>
    private static readonly HashSet<MenuItemType> _deeds =
    [
        MenuItemType.TAKE_TOOL, MenuItemType.TAKE_WEAPON, MenuItemType.FLASHLIGHT_ADD, MenuItemType.OPEN_DOOR, MenuItemType.OPEN_LOCKER, MenuItemType.OPEN_FRIDGE,
        MenuItemType.ENTER_DOOR, MenuItemType.INTERACT_WITH_VALVE, MenuItemType.INTERACT_WITH_LEVER, MenuItemType.INTERACT_WITH_SWITCH, MenuItemType.NOTE,
        MenuItemType.INTERACT_WITH_MOVING_BOARD, MenuItemType.MAKE_RITUAL, MenuItemType.USE_TOOL, MenuItemType.INTERACT_WITH_BUTTON, MenuItemType.INTERACT_WITH_PIN_LOCKER,
    ];

    private static readonly Key[] _anyKey = [Key.E, Key.Q, Key.R, Key.L, Key.LeftShift, Key.Digit4, Key.Digit1];

    private readonly SessionInventoryManager _pockets = AppContext.Resolve<SessionInventoryManager>();
    private readonly WaysOut _waysOut = new(memory);
    private readonly HashSet<IToolController> _useless = [];

    /// <summary>Tools that a hint named, although the player hasn't seen what they are good for.</summary>
    private readonly HashSet<SceneObject> _told = [];
    private ISelectable? _hinted;

    /// <summary>What the player is doing, for a person who watches.</summary>
    public string Doing { get; private set; } = "";

    private IEnumerable<IToolController> Carried => _pockets.Slots.Select(slot => slot.Tool).OfType<IToolController>();

    public async Task Next()
    {
        if (chance.NextSingle() < habits.Errs) await body.Strike(_anyKey[chance.Next(_anyKey.Length)]);
        if (Clock.RealTime - memory.Progress > Patience || Carried.Any(IsRiddle)) await AskForHint();
        var (thing, room) = Choose();
        if (thing != null) await Try(thing);
        else if (room != null) await Explore(room);
        else await AskForHint();
        await body.Wait(habits.Pause * chance.NextSingle() * 2);
    }

    private (Sight? Thing, RoomPrefabModel? Room) Choose()
    {
        _waysOut.Compare();
        var (best, nearest, cost) = (default(Sight), default(RoomPrefabModel), float.MaxValue);
        foreach (var sight in memory.Sights)
        {
            if (Weigh(sight) is not { } weight) continue;
            var price = (Vector3.Distance(sight.Place, Body.Feet) + MathF.Abs(sight.Place.Y - Body.Feet.Y) * 3 + 1) * weight * _waysOut.Weigh(sight.Thing) * (0.85f + chance.NextSingle() * 0.3f) + Dread(sight.Place);
            if (price < cost) (best, cost) = (sight, price);
        }
        foreach (var room in memory.UnknownRooms)
        {
            if (Fear.Middle(room) is not { } floor || body.Way(floor) + 4 + Dread(floor) is not { } price || price >= cost) continue;
            (nearest, cost) = (room, price);
        }
        return nearest != null ? (null, nearest) : (best, null);
    }

    /// <summary>Metres of detour that the player would rather walk than pass the monster that he hears.</summary>
    private float Dread(Vector3 goal)
    {
        if (senses.Near > 10 || !senses.Breath || senses.Known is not { } monster) return 0;
        var way = goal - Body.Feet;
        var share = Math.Clamp(Vector3.Dot(monster - Body.Feet, way) / MathF.Max(way.LengthSquared(), 0.01f), 0, 1);
        return MathF.Max(0, 7 - Vector3.Distance(monster, Body.Feet + way * share)) * 5;
    }

    /// <summary>How a thing's distance is weighed: the smaller, the sooner the player goes there. Null means not now.</summary>
    private float? Weigh(Sight sight)
    {
        var thing = sight.Thing;
        if (thing == _hinted) return 0.01f;
        if (thing is IToolController tool) return WeighTool(sight, tool);
        if (HasJustFailed(sight) || sight.Tries > 0 && thing is NoteController) return null;
        if (thing is TrapController) return FittingTool(thing) != null ? 4 : null;
        if (IsLatched(thing)) return 1 + sight.Tries * 2;
        if (thing is SafePlaceController or DoorController or StairsController) return FittingTool(thing) != null ? 0.3f : null;
        if (FittingTool(thing) != null) return 0.3f;
        if (thing is PinLockerController locker) return locker.Opened || !memory.Codes.ContainsKey(locker.ObjectId) ? null : 0.6f;
        if (thing is PinCodeController code) return memory.Codes.ContainsKey(code.LockerId) ? null : 1;
        return 1 + sight.Tries * 2;
    }

    /// <summary>True if the thing didn't work lately. It may work when the player has got further elsewhere.</summary>
    private bool HasJustFailed(Sight sight) => sight.Tries > 0 && (sight.TriedAt >= memory.Progress || Clock.RealTime - sight.TriedAt < TryAgain * sight.Tries);

    private float? WeighTool(Sight sight, IToolController tool)
    {
        if (HasJustFailed(sight) || Carried.Any(carried => carried.Target == tool.Target)) return null;
        var wanted = IsWanted(tool);
        if (!wanted && _useless.Contains(tool)) return null;
        return Carried.Count() < Pockets || wanted && Carried.Any(carried => !IsWanted(carried)) ? wanted ? 0.5f : 0.9f : null;
    }

    /// <summary>The player has seen what the tool is good for.</summary>
    private bool IsUseful(IToolController tool) => memory.Sights.Any(sight => sight.Thing is IToolUsable usable && usable.CanUseTool(tool));

    private bool IsWanted(IToolController tool) => _told.Contains(tool.Target) || IsUseful(tool);

    /// <summary>A hint told the player to take the tool, but he doesn't know yet what for.</summary>
    private bool IsRiddle(IToolController tool) => _told.Contains(tool.Target) && _hinted == null && !IsUseful(tool);

    private IToolController? FittingTool(ISelectable thing) => thing switch
    {
        TriggerStateObjectObjectController { TriggeredObjectType: WorldObjectType.BULLET } target when target.ObjectState != target.TriggeredState =>
            Carried.FirstOrDefault(tool => tool is WeaponController { CurrentAmmoCount: > 0 }),
        IToolUsable usable => Carried.FirstOrDefault(usable.CanUseTool),
        _ => null,
    };

    /// <summary>True for a latched door, which opens only from behind.</summary>
    private static bool IsLatched(ISelectable thing) => thing is DoorController { Blocked: true, ObjectState: ObjectState.OFF };

    private async Task Explore(RoomPrefabModel room)
    {
        Doing = $"goes to {room.Name}";
        if (Fear.Middle(room) is not { } floor || !await body.WalkTo(floor, 0.8f)) memory.Avoid(room);
        // The player looks all around once.
        for (var turn = 0; turn < 3; turn++) await body.Face(Body.Eyes.Position + Vector3.Transform(Body.Player.Transform.Forward, Angles.FromEuler(0, 120, 0)));
    }

    private async Task Try(Sight sight)
    {
        var thing = sight.Thing;
        Doing = $"goes to {thing.Target.Name}";
        (sight.Tries, sight.TriedAt) = (sight.Tries + 1, Clock.RealTime);
        if (!await body.LookAt(thing, IsLatched(thing) ? ((DoorController)thing).GivesWay : null))
        {
            if (thing == _hinted && thing.Target.Parent?.InParents<SelectableStateObjectController>() is { } cover && await body.LookAt(cover)) await Act(cover);
            if (sight.Tries > 3) _hinted = null;
            return;
        }
        Doing = $"is at {thing.Target.Name}";
        await Act(thing);
        // The player may lose the tool and need it again.
        if (thing is IToolController) sight.Tries = 0;
        if (thing == _hinted) _hinted = null;
    }

    private async Task Act(ISelectable thing)
    {
        // Some codes show only in the flashlight's light.
        if (thing is PinCodeController { CodeTextEnabled: false } && Body.Offers.Contains(MenuItemType.FLASHLIGHT_ON)) await body.Strike(Key.L, 0.3f);
        if (thing is PinCodeController { CodeTextEnabled: true } code)
        {
            await body.Wait(1);
            memory.Codes[code.LockerId] = code.PinCode;
            memory.GotOn();
            return;
        }
        var before = State(thing);
        if (thing is IToolController) await EmptyHand();
        else if (FittingTool(thing) is { } tool) await TakeInHand(tool);
        if (Body.Offers.Contains(MenuItemType.SHOOT) && FittingTool(thing) is WeaponController) await body.Strike(Key.R);
        else if (Body.Offers.Any(_deeds.Contains)) await body.Strike(Key.E);
        else return;
        await body.Wait(0.4f);
        await body.Until(() => Carried.All(tool => !tool.ToolUsed), 20);
        await Read(thing);
        if (State(thing) != before) memory.GotOn();
        await body.Wait(habits.Look);
    }

    private string State(ISelectable thing) =>
        $"{(thing as StateObjectController)?.ObjectState} {string.Join(' ', Carried.Select(tool => tool.Target.Name))} {thing is SceneComponent { Alive: true }}";

    private async Task TakeInHand(IToolController tool)
    {
        if (_pockets.SelectedTool?.Target == tool.Target) return;
        var slot = _pockets.Slots.First(slot => slot.Tool?.Target == tool.Target);
        await body.Strike(Key.Digit1 + slot.Id);
        await body.Wait(0.2f);
    }

    /// <summary>With full pockets, the player drops the tool in his hand for the one he takes. So he first takes the least useful one into his hand.</summary>
    private async Task EmptyHand()
    {
        if (Carried.Count() < Pockets || Carried.FirstOrDefault(tool => !IsWanted(tool)) is not { } useless) return;
        _useless.Add(useless);
        await TakeInHand(useless);
    }

    /// <summary>Puts notes away again, and types the code into keypads.</summary>
    private async Task Read(ISelectable thing)
    {
        var dialogs = AppContext.Resolve<DialogManager>();
        if (!await body.Until(dialogs.HasAnyDialog, 0.6f)) return;
        await body.Wait(1);
        if (dialogs.GetDialog<PinCodeDialog>() is { } pad && thing is PinLockerController locker && memory.Codes.TryGetValue(locker.ObjectId, out var code))
        {
            foreach (var digit in code) await body.Click(pad.Object.AllInChildren<PinCodeButtonData>().Find(key => key.Number == digit - '0')!.Object);
            await body.Click(pad.Object.RequireChildRecursive("pfEnter"));
            await body.Until(() => !dialogs.HasAnyDialog(), 5);
        }
        await body.CloseDialogs();
    }

    private async Task AskForHint()
    {
        Doing = "asks for a hint";
        memory.GotOn();
        AppContext.Resolve<SuggestService>().MakeSuggest();
        await body.Wait(1);
        if (AppContext.Resolve<SuggestRulesService>().SuggestStepDescriptor is not { } hint) return;
        var arrow = Scenes.Find("SuggestWorldArrow")?.Transform.Position;
        _hinted = Body.House.GetObjectComponents<ISelectable>().Find(thing => thing is IToolController && thing.Target.ActiveInScene
                && (arrow is { } tip && Vector3.Distance(thing.Target.Transform.Position, tip) < 0.15f))
            ?? Body.House.GetObjectComponents<ISelectable>().Find(thing => hint.Type == SuggestType.FIND_TOOL && thing.Target.Get<ToolModel>() is { } tool
                && thing.Target.ActiveInScene && hint.CheckTool(tool.ToolType, tool.ToolId))
            ?? (hint.ObjectId is { } id ? Body.House.GetStateObjectControllerById(id)?.Object.Get<ISelectable>() : null);
        // For a safe, the player first needs the code, which is written where no lamp shines.
        if (_hinted is PinLockerController safe && !memory.Codes.ContainsKey(safe.ObjectId))
            _hinted = Body.House.GetObjectComponents<ISelectable>().Find(thing => thing is PinCodeController code && code.LockerId == safe.ObjectId) ?? _hinted;
        if (_hinted != null) memory.Remember(_hinted).Tries = 0;
        if (_hinted is IToolController) _told.Add(_hinted.Target);
        Doing = $"was told: {hint.HintMessage}, {_hinted?.Target.Name}";
        await body.Wait(0.5f);
    }
}
