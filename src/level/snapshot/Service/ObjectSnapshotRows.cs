/*
 * Fills the mapper's table when the mapper is constructed: each row pairs a function that creates
 * a record with an action that puts its values back. On saving, the creator runs first, and
 * Describe then adds name, place, parent and state. On resuming, Row sets the name and forces the
 * state before the row's own action runs, so that action has the last word. Several actions look
 * up other things by snapshot id, so those must be in the world already. Tools, rats, dropping
 * things, the player and the monster get their place back here; the other rows leave it alone.
 */
namespace Noxel.Snapshot.Service;

/// <summary>What is saved of each kind of thing beyond its name, place and state.</summary>
public sealed partial class ObjectSnapshotMapper
{
    /// <summary>
    /// The constructor only stores functions that use these fields. They are read when a row runs,
    /// so they needn't be set while the constructor is at work.
    /// </summary>
    [Inject] private IoCProvider<PlayerService> _playerService = null!;
    [Inject] private IoCProvider<NoteService> _noteService = null!;
    [Inject] private IoCProvider<PinService> _pinService = null!;
    /// <summary>
    /// Read when a stunned monster is restored, to find the longest duration.
    /// </summary>
    [Inject] private DescriptorCollection<StunDescriptor> _stuns = null!;

    /// <summary>
    /// A controller class may have one row only: Row uses Dictionary.Add, which throws on a second
    /// row for the same class. That also holds for the classes that features add.
    /// </summary>
    public ObjectSnapshotMapper()
    {
        Row<PlayerController, PlayerSnapshot>(CreatePlayer, ApplyPlayer);
        Row<MonsterController, MonsterSnapshot>(
            monster => new MonsterSnapshot
            {
                LockRotationCounter = monster.LockRotationCounter,
                LockMovementsCounter = monster.LockMovementsCounter,
                Stunned = monster.Stunned,
                ExpiredStartStunnedTime = Since(monster.StunStartTime),
                Hunts = monster.Hunts,
                Lead = monster is { Hunts: true, Lead: { } lead } ? lead : default,
            },
            ApplyMonster);
        AddStateRows();
        AddDoorRows();
        AddTrapRows();
        AddToolRows();
        AddPlaceRows();
        // Takes in what AddTool and AddThing have gathered so far. A feature must call them before
        // the mapper is constructed, as a later call doesn't reach a mapper that already exists.
        foreach (var add in _added.Values) add(this);
    }

    /// <summary>Game time starts anew with each run, so a moment is saved as the seconds that have passed since then.</summary>
    private static float Since(float time) => Clock.Time - time;

    /// <summary>
    /// The reverse of Since. Something that happened at 100 and is saved at 130 is stored as 30;
    /// resumed when the clock shows 5, it gets the moment -25. Negative moments are therefore
    /// normal, and Since(-25) gives 30 again.
    /// </summary>
    private static float TimeBefore(float seconds) => Clock.Time - seconds;

    /// <summary>
    /// The state itself is read and forced by the shared code, so these rows deal only with what a
    /// thing has besides it.
    /// </summary>
    private void AddStateRows()
    {
        // The one row that keeps the name from the new house: the saved name is recorded but not
        // written back.
        Row<StateObjectController, StateSnapshot>(_ => new StateSnapshot(), (_, _) => { }, part: true, keepsName: true);
        // Each class needs a row of its own even where the rows are alike, since the lookup goes
        // by the exact class and doesn't fall back on a base class.
        SelectableRow<SelectableStateObjectController>();
        SelectableRow<DefaultToolInteractController>();
        SelectableRow<MultiToolInteractController>();
        SelectableRow<ButtonController>();
        SelectableRow<NoteController>();
        Row<StateInteractObjectController, StateInteractObjectSnapshot>(
            thing => new StateInteractObjectSnapshot { BlockedObject = thing.BlockedObject, BlockedTool = thing.BlockedTool },
            (thing, saved) =>
            {
                (thing.BlockedObject, thing.BlockedTool) = (saved.BlockedObject, saved.BlockedTool);
                // Comes last, when the state and both flags have their saved values.
                thing.TryDisableSelectDelegate();
            },
            part: true);
        // The moment is written after the state has been forced, so it stands even if the change
        // of state sets ChangeTime. The bell's row relies on the same order.
        Row<TriggerStateObjectObjectController, TriggerStateObjectSnapshot>(
            thing => new TriggerStateObjectSnapshot { ExpiredChangeTime = Since(thing.ChangeTime) },
            (thing, saved) => thing.ChangeTime = TimeBefore(saved.ExpiredChangeTime));
        Row<BellController, BellSnapshot>(
            bell => new BellSnapshot { ExpiredStartRingTime = Since(bell.StartRingTime) },
            (bell, saved) => bell.StartRingTime = TimeBefore(saved.ExpiredStartRingTime));
        DistanceRow<DistanceStateObjectController>();
        DistanceRow<JumpingClownController>();
        DistanceRow<TrackingHeadController>();
        Row<PinCodeController, PinCodeSnapshot>(
            code => new PinCodeSnapshot { PinCode = code.PinCode, CodeTextEnabled = code.CodeTextEnabled },
            (code, saved) => (code.PinCode, code.CodeTextEnabled) = (saved.PinCode, saved.CodeTextEnabled));
        Row<PinLockerController, PinCodeLockerSnapshot>(
            locker => new PinCodeLockerSnapshot { PinCode = locker.PinCode, PinCodeInstalled = locker.PinCodeInstalled },
            (locker, saved) =>
            {
                // The flag is lowered before the code changes and gets its saved value afterwards,
                // so the code is never replaced while the locker counts as having one installed.
                locker.PinCodeInstalled = false;
                locker.PinCode = saved.PinCode;
                locker.PinCodeInstalled = saved.PinCodeInstalled;
            });
        // Empty spots are skipped, so a place with three spots and one ingredient gives a list of
        // one id.
        Row<CraftController, CraftSnapshot>(
            place => new CraftSnapshot
            {
                Crafted = place.Crafted,
                CraftIngredientSnapshotId = [.. place.Ingredients.Where(spot => !spot.IsEmpty()).Select(spot => spot.IngredientObject!.Target.Get<IWorldObject>()!.SnapshotId)],
            },
            ApplyCraft);
    }

    /// <summary>
    /// For things with nothing to save beyond the state. The delegate is called after the state has
    /// been forced.
    /// </summary>
    private void SelectableRow<T>() where T : SelectableStateObjectController =>
        Row<T, StateSnapshot>(_ => new StateSnapshot(), (thing, _) => thing.TryDisableSelectDelegate(), part: true);

    /// <summary>
    /// Restoring builds a new list, so later changes to the thing's distances don't reach the
    /// record.
    /// </summary>
    private void DistanceRow<T>() where T : DistanceStateObjectController => Row<T, DistanceStateObjectSnapshot>(
        thing => new DistanceStateObjectSnapshot { InteractDistances = thing.InteractDistances },
        (thing, saved) => thing.InteractDistances = [.. saved.InteractDistances]);

    private void AddDoorRows()
    {
        Row<DoorController, DoorSnapshot>(
            door => new DoorSnapshot { Opened = door.Opened, Blocked = door.Blocked, CullingBoxActive = door.CullingBoxActive },
            (door, saved) => (door.Opened, door.Blocked, door.CullingBoxActive) = (saved.Opened, saved.Blocked, saved.CullingBoxActive));
        Row<DoorLockController, DoorLockSnapshot>(
            doorLock => new DoorLockSnapshot
            {
                ExpiredStartLockTime = Since(doorLock.StartLockTime),
                RestoreTimeLock = doorLock.RestoreTimeLock,
                BreakingAfterUse = doorLock.BreakingAfterUse,
                Unlocked = doorLock.Unlocked,
                ObjectDoorId = doorLock.ObjectDoorId,
            },
            (doorLock, saved) =>
            {
                // Lock comes before the two values below, so whatever it sets for a fresh lock
                // gives way to the saved ones. A lock started 20 seconds before the save then
                // counts as started 20 seconds ago.
                doorLock.Lock(saved.RestoreTimeLock, saved.BreakingAfterUse, saved.ObjectDoorId);
                (doorLock.StartLockTime, doorLock.Unlocked) = (TimeBefore(saved.ExpiredStartLockTime), saved.Unlocked);
            });
        // The door keys its bars by object, the record by snapshot id. Bars without an
        // IWorldObject have no id and are left out.
        Row<EscapeDoorController, EscapeDoorSnapshot>(
            door => new EscapeDoorSnapshot
            {
                Opened = door.Opened,
                BlockedByTool = door.BlockedByTool,
                ActivationStatuses = door.ActivationStatuses.Where(bar => bar.Key.Get<IWorldObject>() != null)
                    .ToDictionary(bar => bar.Key.Get<IWorldObject>()!.SnapshotId, bar => bar.Value),
            },
            (door, saved) =>
            {
                door.BlockedByTool = saved.BlockedByTool;
                // The keys are copied first, so the loop doesn't walk the dictionary that it
                // writes to. A bar that the record doesn't name keeps its status from the new
                // house, and a saved id without a bar is passed over.
                foreach (var bar in door.ActivationStatuses.Keys.ToArray())
                    if (bar.Get<IWorldObject>() is { } thing && saved.ActivationStatuses.TryGetValue(thing.SnapshotId, out var gone))
                        door.ActivationStatuses[bar] = gone;
                // Set last, when the bars and the block by a tool are as they were saved.
                door.Opened = saved.Opened;
            });
        Row<StairsController, StairsSnapshot>(
            stairs => new StairsSnapshot { TargetLocked = stairs.TargetLocked },
            (_, saved) =>
            {
                // Nothing is put back on the stairs themselves; a player who was locked to them
                // gets the camera reset.
                if (saved.TargetLocked) _playerService.Require().ResetCamera();
            });
        Row<RamshackleFloorController, RamshackleFloorSnapshot>(
            floor => new RamshackleFloorSnapshot { FloorBroken = floor.FloorBroken, FloorFixed = floor.FloorFixed, TargetLocked = floor.TargetLocked },
            (floor, saved) => (floor.FloorBroken, floor.FloorFixed) = (saved.FloorBroken, saved.FloorFixed));
    }

    private void AddTrapRows()
    {
        Row<PlayerTrapController, PlayerTrapSnapshot>(
            trap => new PlayerTrapSnapshot { Activated = trap.Activated },
            (trap, saved) => trap.Activated = saved.Activated);
        Row<TrapController, TrapSnapshot>(
            trap => new TrapSnapshot
            {
                VictimSnapshotId = (trap.Victim as IWorldObject)?.SnapshotId ?? "",
                CurrentNumberClick = trap.CurrentNumberClick,
                Activated = trap.Activated,
                UnlockProgress = trap.UnlockProgress,
            },
            (trap, saved) =>
            {
                // Assigned in both cases, so a trap saved without a victim ends up with none,
                // whatever it held before.
                trap.Victim = saved.VictimSnapshotId.Length > 0 ? World.GetObjectBySnapshotId<ILocked>(saved.VictimSnapshotId) : null;
                (trap.CurrentNumberClick, trap.Activated, trap.UnlockProgress) = (saved.CurrentNumberClick, saved.Activated, saved.UnlockProgress);
            });
        Row<SafePlaceController, SafePlaceSnapshot>(
            place => new SafePlaceSnapshot { PlayerSnapshotId = place.Player?.SnapshotId ?? "", LayerMask = place.LayerMask },
            (place, saved) =>
            {
                // Restored even if the player can't be found below.
                place.LayerMask = saved.LayerMask;
                // Three outcomes: an empty id clears the player, an id that is found sets the
                // player, and an id that isn't found is logged and leaves the place as it was.
                var player = saved.PlayerSnapshotId.Length > 0 ? World.GetObjectBySnapshotId<PlayerController>(saved.PlayerSnapshotId) : null;
                if (player == null && saved.PlayerSnapshotId.Length > 0) _logger.Error($"Not found player for safePlace by SnapshotId:= {saved.PlayerSnapshotId}");
                else place.Player = player;
            });
        Row<RatController, RatSnapshot>(
            rat => new RatSnapshot { AteFromDish = rat.AteFromDish },
            (rat, saved) =>
            {
                // Idle turns the rat back to how it was first placed, so it is called before PutBack. A rat that has eaten lies by its dish.
                rat.Idle().Done();
                // The agent is off while the place is written, so that it can't steer the rat
                // meanwhile. Afterwards it gets back the value that it had after Idle.
                var walks = rat.NavMeshAgentEnabled;
                rat.NavMeshAgentEnabled = false;
                PutBack(rat, saved);
                rat.NavMeshAgentEnabled = walks;
                rat.AteFromDish = saved.AteFromDish;
                if (saved.AteFromDish) rat.OnRatEat();
                // Runs the brain once at the end, when the place and AteFromDish are already
                // restored.
                rat.Object.RequireComponent<RatBrain>().Tick();
            },
            part: true);
    }

    private void AddToolRows()
    {
        PlainToolRow<DefaultToolObjectController>();
        PlainToolRow<ToolDoorLockController>();
        ToolRow<WeaponController, WeaponSnapshot>(
            weapon => new WeaponSnapshot { CurrentAmmoCount = weapon.CurrentAmmoCount },
            (weapon, saved) => weapon.CurrentAmmoCount = saved.CurrentAmmoCount);
        // This row and the next two use Row instead of ToolRow: their records aren't
        // ToolSnapshots, and their place isn't put back here.
        Row<AmmoBoxController, AmmoBoxSnapshot>(
            box => new AmmoBoxSnapshot { CurrentAmmoCount = box.CurrentAmmoCount },
            (box, saved) => box.CurrentAmmoCount = saved.CurrentAmmoCount);
        Row<SingleAmmoController, SingleAmmoBoxSnapshot>(
            round => new SingleAmmoBoxSnapshot { CurrentAmmoCount = round.CurrentAmmoCount, Enabled = round.Enabled },
            (round, saved) => (round.CurrentAmmoCount, round.Enabled) = (saved.CurrentAmmoCount, saved.Enabled));
        Row<FlashlightTakeController, FlashlightSnapshot>(
            light => new FlashlightSnapshot { Activated = light.Activated },
            (light, saved) => light.Activated = saved.Activated);
    }

    /// <summary>
    /// Also serves the tools that features register through AddTool. Such tools can be parts of
    /// other things, so the record keeps that too.
    /// </summary>
    private void PlainToolRow<T>() where T : DefaultToolObjectController => ToolRow<T, ToolSnapshot>(_ => new ToolSnapshot(), (_, _) => { }, part: true);

    /// <summary>
    /// Wraps a tool's own functions with what tools share: the switches of the DefaultToolDelegate,
    /// which each tool must have, and the place where it was left.
    /// </summary>
    private void ToolRow<TController, TRecord>(Func<TController, TRecord> create, Action<TController, TRecord> apply, bool part = false)
        where TController : DefaultToolObjectController where TRecord : ToolSnapshot => Row<TController, TRecord>(
        tool =>
        {
            var (record, state) = (create(tool), tool.Object.RequireComponent<DefaultToolDelegate>());
            (record.PhysicsEnabled, record.CollidersEnabled, record.GlowEffectEnabled) = (state.PhysicsEnabled, state.CollidersEnabled, state.GlowEffectEnabled);
            (record.Enabled, record.Layer, record.Attached) = (state.SelectEnabled, state.Layer, state.Attached);
            return record;
        },
        (tool, saved) =>
        {
            // The tool is moved before its physics and colliders get their saved values. If the
            // parent isn't found, the tool stays where it is, but the switches and the tool's own
            // values are still restored.
            CorrectPosition(tool, saved);
            var state = tool.Object.RequireComponent<DefaultToolDelegate>();
            (state.PhysicsEnabled, state.CollidersEnabled, state.GlowEffectEnabled) = (saved.PhysicsEnabled, saved.CollidersEnabled, saved.GlowEffectEnabled);
            (state.SelectEnabled, state.Layer) = (saved.Enabled, saved.Layer);
            state.ResetAnimator();
            // Follows the reset of the animator, so the reset can't undo it.
            state.Attached = saved.Attached;
            apply(tool, saved);
        },
        part);

    private void AddPlaceRows()
    {
        // An empty action still has an effect: Row writes the saved name back before it.
        Row<CalendarController, ObjectSnapshot>(_ => new ObjectSnapshot(), (_, _) => { });
        Row<DecorController, ObjectSnapshot>(_ => new ObjectSnapshot(), (_, _) => { }, part: true);
        Row<WallpaperController, WallpaperSnapshot>(
            wall => new WallpaperSnapshot { CurrentMaterialPath = wall.CurrentMaterialPath },
            (wall, saved) => wall.ChangeWallpaper(saved.CurrentMaterialPath));
        Row<SpawnController, ObjectSnapshot>(_ => new ObjectSnapshot(), (_, _) => { }, part: true);
        Row<DroppingObjectController, DroppingObjectSnapshot>(
            thing => new DroppingObjectSnapshot { Dropped = thing.Dropped },
            (thing, saved) =>
            {
                thing.Dropped = saved.Dropped;
                // Follows Dropped, so the recorded place wins over any move that setting Dropped
                // may cause.
                PutBack(thing, saved);
            },
            part: true);
        // The edge's lock on the player is counted anew once all things are restored.
        Row<OffMeshController, OffMeshSnapshot>(edge => new OffMeshSnapshot { TargetLocked = edge.TargetLocked }, (_, _) => { });
        Row<PlayerObstacleController, PlayerObstacleSnapshot>(
            place => new PlayerObstacleSnapshot { CanWalk = place.CanWalk },
            (place, saved) => place.CanWalk = saved.CanWalk);
    }

    /// <summary>
    /// At most one lock is taken off, even if an animation plays while a dialog is open. With 2
    /// movement locks, one of them from an open note, 1 is saved.
    /// </summary>
    private PlayerSnapshot CreatePlayer(PlayerController player)
    {
        // Dialogs and scenes aren't saved, so their locks on the player aren't either.
        var passing = player.AnimationPlaying || _noteService.Require().DialogOpened || _pinService.Require().DialogOpened ? 1 : 0;
        // May be null. The record then says that the light is off and has no model.
        var light = player.Object.Get<FlashlightController>();
        return new PlayerSnapshot
        {
            MovementLockCount = player.MovementLockCount - passing,
            RotationLockCount = player.RotationLockCount - passing,
            SelectionEnabled = player.SelectionEnabled,
            HiddenInSafePlace = player.HiddenInSafePlace,
            Mode = player.Mode.GetName(),
            CameraLocalPosition = player.CameraLocalPosition,
            CameraLocalRotation = player.CameraLocalRotation,
            FlashlightActivated = light is { On: true },
            FlashlightModelSnapshotId = light?.FlashlightModel?.SnapshotId ?? "",
        };
    }

    /// <summary>
    /// Restores the player itself first and the flashlight last, because a player without one
    /// leaves the method early.
    /// </summary>
    private void ApplyPlayer(PlayerController player, PlayerSnapshot saved)
    {
        player.HiddenInSafePlace = saved.HiddenInSafePlace;
        // A game that was saved during a scene has the selection switched off, and nothing would switch it on again.
        player.SelectionEnabled = !saved.HiddenInSafePlace;
        player.Mode = PlayerModeExtensions.ValueOf(saved.Mode);
        player.SetPosition(PlaceOf(saved));
        (player.CameraLocalPosition, player.CameraLocalRotation) = (saved.CameraLocalPosition, saved.CameraLocalRotation);
        // Needs the camera's saved rotation, which is set just above.
        player.ApplyCameraRotation();
        player.AvailableLocking = true;
        // Whatever must be restored for a player without a flashlight has to stand above this
        // line.
        if (player.Object.Get<FlashlightController>() is not { } light) return;
        light.On = saved.FlashlightActivated;
        // An empty id takes the model away. An id that isn't found is logged, and the light keeps
        // the model that it has. An id that is found must belong to a FlashlightModel, or the cast
        // throws.
        if (saved.FlashlightModelSnapshotId.Length == 0) light.FlashlightModel = null;
        else if (World.GetObjectBySnapshotId<PrefabModel>(saved.FlashlightModelSnapshotId) is { } model) light.Activate((FlashlightModel)model);
        else _logger.Error($"Not found flashlight for player by SnapshotId:= {saved.FlashlightModelSnapshotId}");
    }

    private void ApplyMonster(MonsterController monster, MonsterSnapshot saved)
    {
        // Held if stunned or if any movement lock was saved: a count of 2 without a stun is
        // enough. A monster that wasn't hunting gets null for its lead.
        monster.SpawnAgain(PlaceOf(saved), held: saved.Stunned || saved.LockMovementsCounter > 0, saved.Hunts ? saved.Lead : null);
        // Added, not assigned, so locks taken during SpawnAgain stay: 1 held then and 2 saved make
        // 3.
        monster.LockMovementsCounter += saved.LockMovementsCounter;
        monster.LockRotationCounter += saved.LockRotationCounter;
        (monster.StunStartTime, monster.Stunned) = (TimeBefore(saved.ExpiredStartStunnedTime), saved.Stunned);
        // What has stunned the monster isn't saved. In the player's favour, it was the longest stun.
        if (saved.Stunned) monster.StunDuration = _stuns.Max(stun => stun.Duration);
    }

    /// <summary>
    /// Lays the saved tools into the spots again. They must be in the world before this runs, as
    /// they are looked up by id.
    /// </summary>
    private void ApplyCraft(CraftController place, CraftSnapshot saved)
    {
        place.Crafted = saved.Crafted;
        foreach (var id in saved.CraftIngredientSnapshotId)
        {
            if (World.GetObjectBySnapshotId<IToolController>(id) is not { } tool)
            {
                _logger.Error($"Not found toolController for craft by SnapshotId:= {id}");
                // One missing tool doesn't keep the others from being laid back.
                continue;
            }
            // Takes the first empty spot for this kind of tool. Two tools with the same ToolId go
            // into two spots in the order of the list, since the first spot is no longer empty at
            // the second turn. A tool without a free spot isn't laid into any.
            if (place.Ingredients.Find(spot => spot.ToolId == tool.ToolId && spot.IsEmpty()) is { } free) free.IngredientObject = tool;
        }
    }
}
