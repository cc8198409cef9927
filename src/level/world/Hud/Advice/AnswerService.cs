/*
 * Tells the player why a key did nothing. AnswerUse and AnswerWork sort out the case, and Refuse
 * handles a thing that resists: it moves the hand, rattles the thing, plays a sound and picks the
 * line. Every line passes through Say, which translates it and dispatches an AnswerEvent for
 * whoever shows it. Init must run first for the two answers that follow events of the ToolService
 * and not a key.
 */
namespace Noxel.Location;

/// <summary>A line that is shown to the player at once.</summary>
public sealed class AnswerEvent(string name, string text, SceneObject? thing) : GameEvent(name)
{
    public const string SAID = "answerSaid";

    /// <summary>What the player looks at.</summary>
    public SceneObject? Thing { get; } = thing;

    public string Text { get; } = text;
}

/// <summary>Answers when the player presses a key that can do nothing here: the thing rattles, the hand shows that it has tried, and a line says why.</summary>
public sealed class AnswerService : GameEventDispatcher, IWorldServiceInitiable
{
    private const string Knock = "Audio/Sound/RefusedWood", Iron = "Audio/Sound/RefusedIron", Shut = "Audio/Sound/DoorLocked";

    /// <summary>
    /// Kinds that are missing here sound like Knock, the fallback in Refuse.
    /// </summary>
    private static readonly Dictionary<WorldObjectType, string> _sounds = new()
    {
        [WorldObjectType.DOOR] = Shut,
        [WorldObjectType.ESCAPE_DOOR] = Shut,
        [WorldObjectType.LOCKER] = Shut,
        [WorldObjectType.BARRIER] = Shut,
        [WorldObjectType.LOCK] = Iron,
        [WorldObjectType.CHAIN] = Iron,
        [WorldObjectType.CELL] = Iron,
        [WorldObjectType.LATTICE] = Iron,
        [WorldObjectType.METAL_GRID] = Iron,
        [WorldObjectType.VALVE] = Iron,
        [WorldObjectType.FIREPLACE] = Iron,
        [WorldObjectType.SWITCH] = Iron,
        [WorldObjectType.FUSE_BOX] = Iron,
        [WorldObjectType.PUMP] = Iron,
        [WorldObjectType.PIN_CODE_LOCKER] = Iron,
        [WorldObjectType.DECOR] = Iron,
    };

    private readonly Listening _listening = new();
    [Inject] private SelectService _selectService = null!;
    [Inject] private ToolService _toolService = null!;
    [Inject] private ObjectAdviceService _adviceService = null!;
    [Inject] private L10nService _l10nService = null!;
    [Inject] private SessionInventoryManager _inventoryManager = null!;
    [Inject] private IoCProvider<NoxelWorld> _world = null!;

    /// <summary>
    /// Null unless the selected thing still reports itself as selected and its object is alive, so
    /// callers need only check for null.
    /// </summary>
    private ISelectable? Thing => _selectService.Selected.OrNull() is { Selected: true, Target.Alive: true } thing ? thing : null;

    public void Init()
    {
        // Both events have to carry their tool, although ToolEvent allows null, because its name
        // goes into the line.
        _listening.To<ToolEvent>(_toolService, ToolEvent.CROWDED_OUT, evt => Say("#answer_pocketsFull",
            new Dictionary<string, string> { ["tool"] = NameOf(evt.Tool!.Target) }));
        _listening.To<ToolEvent>(_toolService, ToolEvent.BACK_TO_BOOSTS, evt => Say("#answer_backToBoosts",
            new Dictionary<string, string> { ["tool"] = NameOf(evt.Tool!.Target), ["key"] = PlayerKeys.NameOf(PlayerKeys.Boosts) }));
    }

    /// <summary>Whether the player has begun to free the exit, or carries a tool that helps there.</summary>
    public bool IsOnHisWay(EscapeDoorController door) => door.Begun || _inventoryManager.Slots.Any(slot => slot.Tool is { } tool && door.IsHelpedBy(tool));

    /// <summary>The player wanted to open, take or use what he looks at, but can't.</summary>
    public void AnswerUse()
    {
        if (Thing is not { } thing)
        {
            // With nothing selected, a remark that fits the camera's place is said. Without a
            // house, a player or such a remark, the key gets no answer.
            if (_world.Get() is { Player: { } player } house && house.Object.InChildren<Remarks>()?.Find(player.MainCameraContainer.Transform) is { } remark) Say("#" + remark);
        }
        else if (!IsMoving(thing))
        {
            // The tool may be null here, for an empty hand. A door that is still moving never gets
            // this far and stays unanswered.
            Refuse(thing, _toolService.Tool);
        }
    }

    /// <summary>The player wanted to use the tool in his hand, but can't.</summary>
    public void AnswerWork()
    {
        if (_toolService.Tool is not { } tool)
        {
            if (Thing != null) Say("#answer_emptyHand");
            return;
        }
        // A tool in use is already doing something, so no refusal is due.
        if (tool.ToolUsed) return;
        // Checked before the thing, so an empty weapon gives this answer whatever the player looks
        // at.
        if (tool is WeaponController { CurrentAmmoCount: <= 0 })
        {
            Offer(tool);
            tool.Target.Get<HandPose>()?.OnTouch();
            Say("#answer_notLoaded");
            return;
        }
        // A thing that takes no tools falls through to the answers below, which are about the
        // tool.
        if (Thing is { } thing && thing is IToolUsable)
        {
            Refuse(thing, tool);
            return;
        }
        // From here on the hand moves in each case, but a line isn't certain: a loaded weapon
        // aimed at nothing gets the gesture alone.
        Offer(tool);
        if (tool is GroundToolObjectController) Say("#answer_notHere");
        else if (IsPart(tool))
        {
            // One of the parts is the grip of a gun. Players try to fire it, so let it click.
            tool.Target.Get<HandPose>()?.OnTouch();
            Say("#answer_part");
        }
        else if (Thing != null) Say("#answer_wrongTool");
    }

    protected override void OnDestroyed() => _listening.End();

    private static bool IsMoving(ISelectable thing) => thing is IDoorController { DoorMoving: true };

    private static bool IsPart(IToolController tool) =>
        tool.ToolType is ToolType.SLINGSHOT_INGREDIENT or ToolType.TRAP_INGREDIENT or ToolType.MONSTER_STUN_GUN_INGREDIENT;

    private static void Offer(IToolController tool) => tool.Target.Get<HandPose>()?.Offer();

    private void Refuse(ISelectable thing, IToolController? tool)
    {
        // Needed for AnswerUse, which doesn't check this itself.
        if (tool is { ToolUsed: true }) return;
        if (tool != null && thing is IToolUsable) Offer(tool);
        var state = thing as StateObjectController;
        // A thing in its last state keeps still and silent, unless it is a blocked door. One
        // without states rattles each time.
        if (state == null || !state.IsLastState(state.ObjectState) || thing is IDoorController { Blocked: true })
        {
            (thing.Target.Get<Rattle>() ?? thing.Target.Add<Rattle>()).Begin();
            // SoundHand is given the sound by the thing's ObjectType, so the thing must have a
            // PrefabModel.
            _toolService.SoundHand(_sounds.GetValueOrDefault(thing.Target.RequireComponent<PrefabModel>().ObjectType, Knock));
        }
        // The first case that fits wins, from the special to the general. Bars named Chain, Chain
        // and Board are listed as "chain, board", since nameless and repeated ones are dropped.
        // The last case asks the advice service, counting a thing without states as if a tool were
        // used, and falls back to a general line if it has none.
        if (thing is AmmoBoxController box && tool is WeaponController weapon && weapon.WeaponType == box.WeaponType) Say("#answer_loaded");
        else if (thing is AmmoBoxController && tool != null && IsPart(tool)) Say("#answer_part");
        else if (thing is EscapeDoorController door && door.Bars.Any() && IsOnHisWay(door)) Say("#answer_stillHeld", new Dictionary<string, string>
        {
            ["things"] = string.Join(", ", door.Bars.Select(bar => NameOf(bar).ToLowerInvariant()).Where(name => name.Length > 0).Distinct()),
        });
        else Say(_adviceService.GetAnswer(thing.Target, withTool: tool != null || state == null) is { Length: > 0 } why ? "#" + why : "#answer_nothing");
    }

    /// <summary>
    /// Empty if the thing has no tooltip; the list of bars relies on this to leave it out.
    /// </summary>
    private string NameOf(SceneObject thing) => _adviceService.GetTooltip(thing) is { Length: > 0 } name ? _l10nService.Message("#" + name) : "";

    /// <summary>
    /// Thing is read at this moment, so an answer to a tool event also carries what the player
    /// looks at now, or null.
    /// </summary>
    private void Say(string text, IReadOnlyDictionary<string, string>? substitutions = null) =>
        Dispatch(new AnswerEvent(AnswerEvent.SAID, _l10nService.Message(text, substitutions), Thing?.Target));
}
