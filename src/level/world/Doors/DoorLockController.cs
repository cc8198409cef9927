namespace Noxel.Location;

/// <summary>A lock on a door. It falls off by itself after a while, and rattles shortly before. The monster hears neither.</summary>
public sealed class DoorLockController : WorldObjectController<DoorLockModel>
{
    private const string UnlockTrigger = "Unlock";
    private const string UnlockStateName = "UnlockDoor";
    private const string RattleSound = "Audio/Sound/RefusedIron";

    /// <summary>The lock rattles during this many last seconds, and waits this many seconds between two times.</summary>
    private const float Loose = 7, BetweenRattles = 2;

    /// <summary>Metres from the door to the place where the lock falls.</summary>
    private const float Clear = 0.15f;

    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    [Inject] private DoorLockWorldService _doorLockWorldService = null!;
    private bool _lettingGo;
    private float _rattlesAt;

    /// <summary>For how many seconds the lock holds.</summary>
    public float RestoreTimeLock { get; set; }

    /// <summary>Whether the lock is gone once it has fallen off. Otherwise it can be picked up again.</summary>
    public bool BreakingAfterUse { get; set; }

    /// <summary>When the lock was put on, in game time.</summary>
    public float StartLockTime { get; set; }
    public string ObjectDoorId { get; set; } = "";

    /// <summary>Becomes true only when the door is free. So if the game is saved while the lock falls, the lock falls again after loading.</summary>
    public bool Unlocked { get; set; } = true;

    public void Lock(float restoreTimeLock, bool breakingAfterUse, string objectDoorId)
    {
        (RestoreTimeLock, BreakingAfterUse, ObjectDoorId) = (restoreTimeLock, breakingAfterUse, objectDoorId);
        StartLockTime = Clock.Time;
        Unlocked = false;
    }

    protected override void OnUpdate()
    {
        if (Unlocked || _lettingGo) return;
        if (StartLockTime + RestoreTimeLock - Clock.Time is var left and > 0)
        {
            if (left < Loose && Clock.Time >= _rattlesAt) Rattle();
            return;
        }
        _lettingGo = true;
        AnimatorTween.Create(Object).Trigger(UnlockTrigger, UnlockStateName).Done(() =>
        {
            if (!Alive) return;
            Unlocked = true;
            _doorLockWorldService.UnlockDoor(ObjectDoorId, BreakingAfterUse, DestroyPosition());
            _world.Require().DestroyThing(Object);
        });
    }

    private void Rattle()
    {
        _rattlesAt = Clock.Time + BetweenRattles;
        (Object.Get<Rattle>() ?? Object.Add<Rattle>()).Begin();
        (Object.Get<SoundExtensionComponent>() ?? Object.Add<SoundExtensionComponent>()).PlaySound(RattleSound);
    }

    /// <summary>Where the lock lies after its fall: flat on its back, and not in the doorway.</summary>
    private Position DestroyPosition()
    {
        var place = (Object.InChildren<ObjectsContainer>()?.Transform.Position ?? Transform.Position) + Transform.Forward * Clear;
        var lying = Angles.FromEuler(90, 0, 0);
        return new Position(place.X, place.Y, place.Z, lying.X, lying.Y, lying.Z, lying.W);
    }
}

/// <summary>Puts locks on doors, and takes them off.</summary>
public sealed class DoorLockWorldService : SceneComponent, IWorldServiceInitiable
{
    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    [Inject] private DescriptorCollection<ObjectPrefabDescriptor> _objectPrefabs = null!;
    [Inject] private LocationObjectCreateService _createService = null!;
    [Inject] private ResourceService _resourceService = null!;
    private Template _doorLock = null!;

    private static string PrefabId => WorldObjectType.DOOR_LOCK.GetPrefab();

    public void Init() => _resourceService.LoadPrefab(_objectPrefabs.Require(PrefabId).BundledPath).Done(template => _doorLock = template);

    /// <param name="toolDoorLockController">The lock after the player has dropped it. Its position tells on which side of the door it belongs.</param>
    public void LockDoor(string objectDoorId, ToolDoorLockController toolDoorLockController)
    {
        var world = _world.Require();
        var door = RequireDoor(objectDoorId);
        var place = door.LockContainerAt(toolDoorLockController.Transform.Position)
            ?? throw new InvalidOperationException($"{objectDoorId} has no place for a lock");
        var doorLock = _createService.InitObject(_doorLock, LocationObject.LocationObjectBuilder.Create()
            .SetPrefabId(PrefabId)
            .SetContainer(world.InteractGameObjectsContainer)
            .SetPosition(new Position(place.Transform))
            .SetWorldPosition(true)
            .Build());
        door.Lock();
        doorLock.RequireComponent<DoorLockController>()
            .Lock(toolDoorLockController.RestoreTimeLock, toolDoorLockController.BreakingAfterUse, objectDoorId);
        world.DestroyThing(toolDoorLockController.Object);
    }

    public void UnlockDoor(string objectDoorId, bool breakingAfterUse, Position lockDestroyPosition)
    {
        RequireDoor(objectDoorId).Unlock();
        if (breakingAfterUse) return;
        _createService.CreateObjectByPrefabId(LocationObject.LocationObjectBuilder.Create()
            .SetPrefabId(WorldObjectType.TOOL_DOOR_LOCK.GetPrefab())
            .SetContainer(_world.Require().InteractGameObjectsContainer)
            .SetPosition(lockDestroyPosition)
            .SetWorldPosition(true)
            .Build())
            .Done(fallen =>
            {
                var tool = fallen.RequireComponent<ToolDoorLockController>();
                tool.SetGroundMode();
                tool.DropUnheard();
            });
    }

    private DoorController RequireDoor(string objectDoorId) =>
        _world.Require().GetControllers<DoorController>().Find(door => door.ObjectId == objectDoorId)
        ?? throw new InvalidOperationException($"The house has no door '{objectDoorId}'");
}
