/*
 * Turns a boost into a tool in the level and keeps the two in step. The first use spawns the tool,
 * which takes a while, and hands it to ToolService; later uses bring the same tool back into the
 * hand. If the tool is destroyed, the boost is used up; if the boost is removed, the tool is
 * destroyed. Either way Boost and _tool become null, and the slot then ignores further clicks and
 * events.
 */
namespace Noxel.Boost.UI;

/// <summary>A boost that puts a tool into the player's hand. It is used up when the tool is.</summary>
[UIController("UI/Panel/Location/pfBoostSlot@embeded")]
public sealed class ToolBoostSlot : SessionBoostSlot
{
    [Inject] private RightMenuManager _rightMenuManager = null!;
    [Inject] private LocationObjectCreateService _createService = null!;
    [Inject] private ToolService _toolService = null!;
    [Inject] private SessionInventoryManager _inventoryManager = null!;
    [Inject] private BoostService _boostService = null!;
    [Inject] private IoCProvider<NoxelWorld> _noxelWorld = null!;
    [UIObjectBinding("BorderSlotActive")] private SceneObject _borderSlotActive = null!;
    [UIObjectBinding("BorderSlotDefault")] private SceneObject _borderSlotDefault = null!;
    private IToolController? _tool;
    /// <summary>
    /// True from the request for the tool until its answer, so that a second click can't make a
    /// second tool.
    /// </summary>
    private bool _spawning;

    public bool Selected
    {
        set
        {
            (_borderSlotActive.Active, _borderSlotDefault.Active) = (value, !value);
            Busy = value;
        }
    }

    protected override void Use()
    {
        if (_spawning || Boost is not { } boost) return;
        if (_tool is { } tool)
        {
            // The player may have dropped the tool. Then it comes back into his hand.
            if (_inventoryManager.Slots.Any(slot => slot.Tool?.Target == tool.Target)) _toolService.Select(tool);
            else _toolService.AddBoostTool(tool);
            return;
        }
        _spawning = true;
        SpawnTool(Boosts.Require(boost.BoostId).ToolPrefabId).Done(OnSpawned, error =>
        {
            // Lets another click try again before the error is passed on.
            _spawning = false;
            throw error;
        });
    }

    [UICreated]
    private void Init(BoostModel boost)
    {
        Show(boost);
        Selected = false;
        Listening.To<ToolEvent>(_toolService, ToolEvent.DESTROYED, OnToolDestroyed);
        // The highlight is worked out from the tool that ToolService holds now, not from the
        // event, so taking another tool switches it off here.
        foreach (var change in (string[])[ToolEvent.SELECTED, ToolEvent.TOOK, ToolEvent.DROPPED])
            Listening.To<ToolEvent>(_toolService, change, _ => Selected = IsOwn(_toolService.Tool));
        Listening.To<BoostShopEvent>(_boostService, BoostShopEvent.Remove, OnBoostRemoved);
    }

    /// <summary>
    /// The first test guards _tool.Target before the tool exists. A null argument gives a null
    /// Target, which doesn't equal that of an existing tool.
    /// </summary>
    private bool IsOwn(IToolController? tool) => _tool != null && tool?.Target == _tool.Target;

    /// <summary>Makes the tool, a step in front of the player.</summary>
    private IPromise<SceneObject> SpawnTool(string prefabId)
    {
        var world = _noxelWorld.Require();
        var player = world.Player!;
        // The with applies to the direction alone, so the player's height is kept: at (2, 1, 5),
        // looking along (0.6, -0.8, 0), the result is (2.6, 1, 5).
        var ahead = player.Transform.Position + player.MainCameraContainer.Transform.Forward with { Y = 0 };
        return _createService.CreateObjectByPrefabId(LocationObject.LocationObjectBuilder.Create()
            .SetPrefabId(prefabId)
            .SetContainer(world.InteractGameObjectsContainer)
            .SetPosition(new Position(ahead.X, ahead.Y, ahead.Z))
            .SetWorldPosition(true)
            .Build());
    }

    private void OnSpawned(SceneObject tool)
    {
        _spawning = false;
        tool.Get<WeaponController>()?.Reload();
        // The prefab named by the boost must carry an IToolController, and a PrefabModel for the
        // step below.
        _tool = tool.Get<IToolController>()!;
        // Left out of saved games, since the boost can make the tool again.
        tool.Get<PrefabModel>()!.Transient = true;
        // Comes after _tool is set, so that IsOwn knows the tool if this call raises events.
        _toolService.AddBoostTool(_tool);
    }

    private void OnToolDestroyed(ToolEvent evt)
    {
        if (!IsOwn(evt.Tool) || Boost is not { } boost) return;
        // The list changes only when the server answers, but the slot is emptied at once.
        // OnBoostRemoved then ignores the Remove event that follows.
        _boostService.UseBoost(boost.BoostId);
        Selected = false;
        (Boost, _tool) = (null, null);
    }

    /// <summary>Takes the tool away when the player has switched its boost off in the shop.</summary>
    private void OnBoostRemoved(BoostShopEvent evt)
    {
        if (evt.BoostModel != Boost || _tool is not { } tool) return;
        (Boost, _tool) = (null, null);
        // Both fields are cleared before this call. Otherwise a DESTROYED event would look like a
        // worn-out tool to OnToolDestroyed, which would spend an item from the inventory.
        _toolService.DestroyTool(tool);
        if (tool.Target.Alive) _noxelWorld.Require().DestroyThing(tool.Target);
        _rightMenuManager.RedrawMenu();
    }
}
