namespace Noxel.Session.Service;

/// <summary>Moves tools between the house, the player's pockets and his hand.</summary>
public sealed class ToolService : GameEventDispatcher
{
    private const string StorageContainer = "sessionInventoryContainer";
    private const string TakeSound = "Audio/Sound/ToolTake";

    /// <summary>Metres between dropped tools on the floor.</summary>
    private const float Apart = 0.4f;

    /// <summary>How many metres a dropped tool is moved at most to lie clear of banisters.</summary>
    private const float NearFloor = 0.5f;

    /// <summary>How many times faster the player uses a tool with the monster behind him.</summary>
    private const float HurriedSpeed = 2;

    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<ToolService>();

    private readonly Listening _listening = new();
    private readonly NavFilter _roomy = new() { Agent = NavMeshService.MONSTER_AGENT_NAME };
    private readonly RayHit[] _wall = new RayHit[1];
    [Inject] private SessionInventoryManager _inventoryManager = null!;
    [Inject] private IoCProvider<NoxelWorld> _noxelWorld = null!;
    private bool _hunted;
    private SceneObject _handContainer = null!, _dropPlace = null!, _groundContainer = null!, _storageContainer = null!;

    /// <summary>The tool in the player's hand.</summary>
    public IToolController? Tool => _inventoryManager.SelectedTool;

    /// <summary>Plays a sound at the player's hand. The things that it touches may have no sound source, or be gone at once.</summary>
    public void SoundHand(string name) => _handContainer.Get<SoundExtensionComponent>()?.PlaySound(name);

    /// <summary>Called when the player's body is built.</summary>
    public void Init(SceneObject handContainer, SceneObject dropPlace)
    {
        var world = _noxelWorld.Require();
        (_handContainer, _dropPlace, _groundContainer) = (handContainer, dropPlace, world.InteractGameObjectsContainer);
        _storageContainer = new SceneObject(StorageContainer);
        _storageContainer.Transform.SetParent(world.Transform, false);
        _listening.To<MonsterStateEvent>(world, MonsterStateEvent.CHANGED, evt =>
            _hunted = evt.MonsterState is MonsterState.CHASING_PLAYER or MonsterState.PURSUE or MonsterState.ATTACKING);
        _listening.To<ToolEvent>(world, ToolEvent.TOOL_APPLICATION_STARTED, _ => OnToolApplication(started: true));
        _listening.To<ToolEvent>(world, ToolEvent.TOOL_APPLICATION_COMPLETED, _ => OnToolApplication(started: false));
    }

    public void Take(IToolController tool)
    {
        _logger.Debug($"Player take tool {tool.ToolType.GetTypeName()} near position {Transform.Position}");
        if (Tool is { } before) MoveToStorage(before);
        if (_inventoryManager.Full)
        {
            // The hand may be empty although the pockets are full.
            if (_inventoryManager.Selected == null) _inventoryManager.SelectById(0);
            if (_inventoryManager.Swap(tool) is { } old)
            {
                LetFall(old);
                Dispatch(new ToolEvent(ToolEvent.CROWDED_OUT, old));
            }
        }
        else
        {
            if (_inventoryManager.Selected is { IsVirtual: true, Tool: { } boost }) Dispatch(new ToolEvent(ToolEvent.BACK_TO_BOOSTS, boost));
            _inventoryManager.Add(tool);
        }
        MoveToHand(tool);
        tool.Target.Get<SoundExtensionComponent>()?.PlaySound(TakeSound);
        Dispatch(new ToolEvent(ToolEvent.TOOK, tool));
    }

    public void Select(IToolController tool)
    {
        _logger.Debug($"Player select tool {tool.ToolType.GetTypeName()} near position {Transform.Position}");
        if (Tool is { } before) MoveToStorage(before);
        _inventoryManager.Select(tool);
        MoveToHand(tool);
        tool.Target.Get<SoundExtensionComponent>()?.PlaySound(TakeSound);
        Dispatch(new ToolEvent(ToolEvent.SELECTED, Tool));
    }

    /// <param name="takeNext">False for a dying player, who takes no other tool into his hand.</param>
    public void Drop(bool takeNext = true)
    {
        if (Tool is not { } tool) return;
        _inventoryManager.Remove(tool);
        _logger.Debug($"Player drop tool  near position {Transform.Position}");
        MoveToGround(tool);
        if (takeNext) TakeUpNext();
        Dispatch(new ToolEvent(ToolEvent.DROPPED, tool));
    }

    public void DropAll()
    {
        foreach (var slot in _inventoryManager.Slots)
        {
            if (slot.Tool is not { } tool) continue;
            slot.Tool = null;
            LetFall(tool);
        }
    }

    public void Use(IToolUsable usable)
    {
        // A tool that the thing refuses must not be used up.
        if (Tool is not { ToolUsed: false } tool || !usable.CanUseTool(tool)) return;
        _logger.Debug($"Player use tool near position {Transform.Position}");
        if (tool.Target.InChildren<Animator>(inactive: true) is { } animator) animator.Speed = _hunted ? HurriedSpeed : 1;
        tool.Use(usable).Done(() =>
        {
            if (tool.ApplyToTarget || tool.DestroyAfterUse && !OpensMore(tool)) DestroyTool(tool);
            Dispatch(new ToolEvent(ToolEvent.USED, tool));
        });
        if (tool.ToolUsed) Dispatch(new ToolEvent(ToolEvent.BEGUN, tool));
    }

    /// <summary>Takes the tool out of the pockets. One that stays with the thing it was used on isn't destroyed.</summary>
    public void DestroyTool(IToolController tool)
    {
        var inHand = Tool?.Target == tool.Target;
        if (_inventoryManager.Remove(tool) == null) return;
        tool.ToolUsed = false;
        if (inHand) TakeUpNext();
        if (!tool.DestroyAfterUse) return;
        Dispatch(new ToolEvent(ToolEvent.DESTROYED, tool));
        _noxelWorld.Require().DestroyThing(tool.Target);
    }

    /// <summary>Puts a tool back into the pocket that a saved game names.</summary>
    public void Restore(int slotId, IToolController tool, bool selected)
    {
        _inventoryManager.Restore(slotId, tool, selected);
        if (selected) MoveToHand(tool);
        else MoveToStorage(tool);
        Dispatch(new ToolEvent(ToolEvent.SELECTED, Tool));
    }

    public SessionInventorySlot AddBoostTool(IToolController tool)
    {
        var slot = _inventoryManager.AddToolVirtualSlot(tool);
        Select(tool);
        return slot;
    }

    protected override void OnDestroyed() => _listening.End();

    private static void Show(IToolController tool, bool on) =>
        tool.Target.AllInChildren<Renderer>(inactive: true).ForEach(renderer => renderer.Enabled = on);

    /// <summary>One key may fit several locks.</summary>
    private bool OpensMore(IToolController tool) =>
        _noxelWorld.Require().GetControllers<StateInteractObjectController>().Exists(thing => thing.BlockedTool && thing.CanUseTool(tool));

    private void TakeUpNext()
    {
        if (_inventoryManager.SelectFirst() is { } next) MoveToHand(next);
    }

    private void MoveToHand(IToolController tool)
    {
        var place = tool.Target.Transform;
        place.SetParent(_handContainer.Transform, true);
        (place.Position, place.Rotation) = (_handContainer.Transform.Position, _handContainer.Transform.Rotation);
        tool.Target.Get<HandPose>()?.Hold();
        Show(tool, true);
        tool.SetPlayerToolMode();
    }

    private void MoveToStorage(IToolController tool)
    {
        // If the player was just using the tool, the end of that is never reported, so it is noted here.
        tool.ToolUsed = false;
        tool.Target.Transform.SetParent(_storageContainer.Transform, true);
        Show(tool, false);
    }

    private void LetFall(IToolController tool)
    {
        MoveToGround(tool);
        Dispatch(new ToolEvent(ToolEvent.DROPPED, tool));
    }

    /// <summary>Finds room beside the tools that lie there already: a small one below a big one would never be found again.</summary>
    private Vector3 FindFreePlace()
    {
        var middle = ClearOfBanisters(_dropPlace.Transform.Position);
        var lying = _groundContainer.AllInChildren<IToolController>().Select(tool => tool.Target.Transform.Position).Where(tool => tool.Y < middle.Y + 0.1f && tool.Y > middle.Y - 1.2f).ToList();
        return Enumerable.Range(0, 6).Select(turn => Vector3.Transform(new Vector3(0, 0, Apart), Angles.FromEuler(0, turn * 60, 0)))
            .Where(aside => Physics.Ray(middle, aside, Apart + 0.1f, _wall, HouseRules.AllButPlayer) == 0)
            .Select(aside => ClearOfBanisters(middle + aside)).Prepend(middle)
            .FirstOrDefault(place => !lying.Exists(tool => Vector3.Distance(tool with { Y = place.Y }, place) < Apart - 0.05f), middle);
    }

    /// <summary>
    /// The nearest place above floor where the monster has room to walk, if there is one. Tools would fall through banisters
    /// and come to lie inside their posts, since those only keep walkers off.
    /// </summary>
    private Vector3 ClearOfBanisters(Vector3 place)
    {
        var low = place with { Y = _dropPlace.Parent!.Transform.Position.Y };
        return Nav.Nearest(low, NearFloor, _roomy, out var floor) ? floor with { Y = place.Y } : place;
    }

    private void MoveToGround(IToolController tool)
    {
        tool.ToolUsed = false;
        if (tool.Target.Parent == _handContainer) tool.Target.Get<HandGlide>()?.Begin();
        Show(tool, true);
        var place = tool.Target.Transform;
        (place.Position, place.Rotation) = (FindFreePlace(), _dropPlace.Transform.Rotation);
        place.SetParent(_groundContainer.Transform, true);
        tool.SetGroundMode();
        tool.Drop();
    }

    private void OnToolApplication(bool started)
    {
        if (Tool is not { } tool) return;
        if (started) _logger.Debug($"Player apply tool {tool.ToolType.GetTypeName()} near position {Transform.Position}");
        tool.ToolUsed = started;
        Show(tool, !started);
    }
}
