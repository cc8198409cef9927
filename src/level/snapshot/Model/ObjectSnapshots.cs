/*
 * Holds the records that carry a saved house: plain data, one class for each shape of state that
 * ObjectSnapshotMapper saves. When a game is saved, a row of the mapper creates the record with
 * its own values, and shared code then fills in the id, name, place, parent and state. That is why
 * the members of the base records have setters, while those of the special records can only be set
 * on creation. When a game is resumed, the same row reads the record back. Records point to each
 * other by snapshot id, with an empty string for none.
 */
namespace Noxel.Snapshot.Model.Location.World;

/// <summary>One thing of the house. Moments are stored as the seconds that have passed since then.</summary>
[TransferClass("sn.mdl.obSnp")]
public class ObjectSnapshot
{
    /// <summary>
    /// Compared with the exact runtime class, so inheritance doesn't count: a DoorSnapshot is a
    /// StateSnapshot and still can't be a part. A row of the mapper with part: true needs its
    /// record class in this set, or the setters below drop what it writes.
    /// </summary>
    private static readonly HashSet<Type> _parts =
    [
        typeof(ObjectSnapshot), typeof(StateSnapshot), typeof(ToolSnapshot), typeof(StateInteractObjectSnapshot), typeof(DroppingObjectSnapshot), typeof(RatSnapshot),
    ];

    /// <summary>
    /// The key by which other records name this thing and by which the world finds it again.
    /// </summary>
    [TransferField("snId")] public string SnapshotId { get; set; } = "";
    [TransferField("name")] public string Name { get; set; } = "";
    [TransferField("prfId")] public string PrefabId { get; set; } = "";

    /// <summary>Relative to the thing's parent; for the player and the monster, in the world.</summary>
    [TransferField("pos")] public Vector3 Position { get; set; }
    /// <summary>
    /// In the same frame as Position: world for things that are an ISpawnObject, otherwise local.
    /// </summary>
    [TransferField("rot")] public Quaternion Rotation { get; set; }
    /// <summary>
    /// Used to find a tool's parent only when ParentSnapshotId is empty. Empty itself when the
    /// thing has no parent.
    /// </summary>
    [TransferField("parGmObName")] public string ParentGameObjectName { get; set; } = "";

    /// <summary>The snapshot id of the parent; empty when the parent isn't a thing of the house.</summary>
    [TransferField("parSnpId")] public string ParentSnapshotId { get; set; } = "";

    /// <summary>The thing is part of another thing's template. Only some kinds can be; for the others this stays false, whatever a saved game says.</summary>
    [TransferField("intrObj")] public bool InternalObject { get; set => field = value && CanBePart; }

    /// <summary>The snapshot id of the nearest thing around this one that isn't part of another thing's template.</summary>
    [TransferField("notIntrPrntSnpId")] public string NotInternalParentSnapshotId { get; set => field = CanBePart ? value : ""; } = "";

    /// <summary>
    /// Depends on the class alone, so the two setters that ask it work in whichever order a record
    /// is filled.
    /// </summary>
    private bool CanBePart => _parts.Contains(GetType());
}

/// <summary>
/// A record of this class or a derived one must belong to a StateObjectController, because the
/// mapper casts to it when it reads and forces the state.
/// </summary>
[TransferClass("sn.mdl.stSnp")]
public class StateSnapshot : ObjectSnapshot
{
    /// <summary>
    /// The name of the state, made by GetName and turned back by ObjectStateExtension.ValueOf.
    /// </summary>
    [TransferField("st")] public string State { get; set; } = "";
}

/// <summary>
/// ToolRow fills these switches from the tool's DefaultToolDelegate after the record is created, so
/// the creator of a derived record sets just its own values.
/// </summary>
[TransferClass("sn.mdl.tlSnp")]
public class ToolSnapshot : ObjectSnapshot
{
    [TransferField("phscsEnbld")] public bool PhysicsEnabled { get; set; }
    [TransferField("cldrsEnbld")] public bool CollidersEnabled { get; set; }
    [TransferField("glwEfcEnbld")] public bool GlowEffectEnabled { get; set; }

    /// <summary>The tool can be selected.</summary>
    [TransferField("enbld")] public bool Enabled { get; set; }
    [TransferField("lr")] public int Layer { get; set; }
    /// <summary>
    /// Put back after the other switches and the reset of the animator.
    /// </summary>
    [TransferField("atchd")] public bool Attached { get; set; }
}

[TransferClass("sn.mdl.stIntrcObSnp")]
public sealed class StateInteractObjectSnapshot : StateSnapshot
{
    [TransferField("blckOb")] public bool BlockedObject { get; init; }
    [TransferField("blckTl")] public bool BlockedTool { get; init; }
}

/// <summary>
/// The recorded place is put back whether or not the thing has dropped.
/// </summary>
[TransferClass("sn.mdl.drpObSnp")]
public sealed class DroppingObjectSnapshot : ObjectSnapshot
{
    [TransferField("drpd")] public bool Dropped { get; init; }
}

[TransferClass("sn.mdl.rtSnp")]
public sealed class RatSnapshot : ObjectSnapshot
{
    /// <summary>
    /// When true, the mapper also calls OnRatEat on the restored rat.
    /// </summary>
    [TransferField("atFrmDsh")] public bool AteFromDish { get; init; }
}

[TransferClass("sn.mdl.plSnp")]
public sealed class PlayerSnapshot : ObjectSnapshot
{
    /// <summary>
    /// The locks at the time of saving, less one if an animation or a dialog held the player.
    /// </summary>
    [TransferField("mvLcCnt")] public int MovementLockCount { get; init; }
    [TransferField("rotLcCnt")] public int RotationLockCount { get; init; }
    [TransferField("slctEnbl")] public bool SelectionEnabled { get; init; }
    /// <summary>
    /// Also decides the selection when the game is resumed: it is on exactly when this is false.
    /// </summary>
    [TransferField("hddnInSfPlc")] public bool HiddenInSafePlace { get; init; }
    [TransferField("md")] public string Mode { get; init; } = "";
    [TransferField("cmrLclPos")] public Vector3 CameraLocalPosition { get; init; }
    [TransferField("cmrLclRot")] public Quaternion CameraLocalRotation { get; init; }

    /// <summary>Always empty: the pockets say what is in the hand.</summary>
    [TransferField("tlSnpId")] public string ToolSnapshotId { get; init; } = "";
    [TransferField("flshAct")] public bool FlashlightActivated { get; init; }
    /// <summary>
    /// Empty when the player has no flashlight or the flashlight has no model.
    /// </summary>
    [TransferField("flshMdSnpId")] public string FlashlightModelSnapshotId { get; init; } = "";
}

[TransferClass("sn.mdl.mnSnp")]
public sealed class MonsterSnapshot : ObjectSnapshot
{
    /// <summary>
    /// Added to the monster's counter after it is placed again, not written over it. The same goes
    /// for LockMovementsCounter.
    /// </summary>
    [TransferField("lckRtCntr")] public int LockRotationCounter { get; init; }
    [TransferField("lckMvtCntr")] public int LockMovementsCounter { get; init; }
    [TransferField("stnd")] public bool Stunned { get; init; }
    [TransferField("exprStrtStnTm")] public float ExpiredStartStunnedTime { get; init; }
    /// <summary>
    /// When false, Lead holds just its default and is passed on as null, so that the zero vector
    /// isn't taken for a place.
    /// </summary>
    [TransferField("hnts")] public bool Hunts { get; init; }

    /// <summary>Where the monster last noticed the player whom it hunts.</summary>
    [TransferField("ld")] public Vector3 Lead { get; init; }
}

/// <summary>
/// The three flags are written after the state has been forced, so they have the last word.
/// </summary>
[TransferClass("sn.mdl.drSnp")]
public sealed class DoorSnapshot : StateSnapshot
{
    [TransferField("opnd")] public bool Opened { get; init; }
    [TransferField("blckd")] public bool Blocked { get; init; }
    [TransferField("cllgBxAct")] public bool CullingBoxActive { get; init; }
}

[TransferClass("sn.mdl.drLckSnp")]
public sealed class DoorLockSnapshot : ObjectSnapshot
{
    /// <summary>
    /// Seconds since the lock was started, turned back into a moment of the new run's clock.
    /// </summary>
    [TransferField("expdStrLckTm")] public float ExpiredStartLockTime { get; init; }
    [TransferField("rstrTmLck")] public float RestoreTimeLock { get; init; }
    [TransferField("brkAftUs")] public bool BreakingAfterUse { get; init; }
    [TransferField("unlck")] public bool Unlocked { get; init; }
    [TransferField("obDrId")] public string ObjectDoorId { get; init; } = "";
}

[TransferClass("sn.mdl.escpDrSnp")]
public sealed class EscapeDoorSnapshot : StateSnapshot
{
    /// <summary>
    /// Restored last, once the bars and BlockedByTool have their saved values.
    /// </summary>
    [TransferField("opnd")] public bool Opened { get; init; }
    [TransferField("blckByTl")] public bool BlockedByTool { get; init; }

    /// <summary>For each thing that bars the door, by its snapshot id, whether it is gone.</summary>
    [TransferField("actSts")] public Dictionary<string, bool> ActivationStatuses { get; init => field = value ?? []; } = [];
}

[TransferClass("sn.mdl.plrTrpSnp")]
public sealed class PlayerTrapSnapshot : StateSnapshot
{
    [TransferField("actvd")] public bool Activated { get; init; }
}

[TransferClass("sn.mdl.trpSnp")]
public sealed class TrapSnapshot : StateSnapshot
{
    /// <summary>
    /// Empty when the trap holds nobody, or a victim that isn't an IWorldObject.
    /// </summary>
    [TransferField("vctmSnpId")] public string VictimSnapshotId { get; init; } = "";
    [TransferField("crntNmClk")] public float CurrentNumberClick { get; init; }
    [TransferField("actvd")] public bool Activated { get; init; }
    [TransferField("unlkPrgrs")] public float UnlockProgress { get; init; }
}

[TransferClass("sn.mdl.sfPlcSnp")]
public sealed class SafePlaceSnapshot : ObjectSnapshot
{
    /// <summary>
    /// Empty when nobody hides here. The restored place then has no player.
    /// </summary>
    [TransferField("plSnpId")] public string PlayerSnapshotId { get; init; } = "";
    [TransferField("lrMsk")] public int LayerMask { get; init; }
}

[TransferClass("sn.mdl.trgStObSnp")]
public sealed class TriggerStateObjectSnapshot : StateSnapshot
{
    [TransferField("exprdChngTm")] public float ExpiredChangeTime { get; init; }
}

[TransferClass("sn.mdl.flslghtSnp")]
public sealed class FlashlightSnapshot : ObjectSnapshot
{
    [TransferField("actd")] public bool Activated { get; init; }
}

/// <summary>
/// Missing from the classes that can be parts, so InternalObject stays false for a weapon.
/// </summary>
[TransferClass("sn.mdl.wpnSnp")]
public sealed class WeaponSnapshot : ToolSnapshot
{
    [TransferField("crntAmCnt")] public int CurrentAmmoCount { get; init; }
}

/// <summary>
/// Not a ToolSnapshot, so it has no physics, collider or layer switches.
/// </summary>
[TransferClass("sn.mdl.amBxSnp")]
public class AmmoBoxSnapshot : ObjectSnapshot
{
    [TransferField("crntAmCnt")] public int CurrentAmmoCount { get; init; }
}

[TransferClass("sn.mdl.snglAmBxSnp")]
public sealed class SingleAmmoBoxSnapshot : AmmoBoxSnapshot
{
    /// <summary>
    /// Declared here because this record doesn't inherit the flag of the same name from
    /// ToolSnapshot.
    /// </summary>
    [TransferField("enbld")] public bool Enabled { get; init; }
}

[TransferClass("sn.mdl.bllSnp")]
public sealed class BellSnapshot : StateSnapshot
{
    [TransferField("exprdStrRngTm")] public float ExpiredStartRingTime { get; init; }
}

[TransferClass("sn.mdl.crfSnp")]
public sealed class CraftSnapshot : StateSnapshot
{
    [TransferField("crfd")] public bool Crafted { get; init; }
    /// <summary>
    /// The tools in the filled spots only. Which spot each one lay in isn't recorded; ApplyCraft
    /// finds one by the tool's ToolId.
    /// </summary>
    [TransferField("crfIgrSnpId")] public List<string> CraftIngredientSnapshotId { get; init => field = SavedList.Of(value); } = [];
}

[TransferClass("sn.mdl.pnCdSnp")]
public sealed class PinCodeSnapshot : StateSnapshot
{
    [TransferField("pnCd")] public string PinCode { get; init; } = "";
    [TransferField("txtMshPrEnbld")] public bool CodeTextEnabled { get; init; }
}

[TransferClass("sn.mdl.pnCdLckSnp")]
public sealed class PinCodeLockerSnapshot : StateSnapshot
{
    [TransferField("pnCd")] public string PinCode { get; init; } = "";
    /// <summary>
    /// Written back after PinCode, never before it.
    /// </summary>
    [TransferField("pnCdInstld")] public bool PinCodeInstalled { get; init; }
}

[TransferClass("sn.mdl.dstStObSnp")]
public sealed class DistanceStateObjectSnapshot : StateSnapshot
{
    [TransferField("intDsts")] public List<float> InteractDistances { get; init => field = SavedList.Of(value); } = [];
}

[TransferClass("sn.mdl.rmsklFlrSnp")]
public sealed class RamshackleFloorSnapshot : StateSnapshot
{
    [TransferField("flrBrkn")] public bool FloorBroken { get; init; }
    [TransferField("flrFxd")] public bool FloorFixed { get; init; }
    [TransferField("trgLckd")] public bool TargetLocked { get; init; }
}

[TransferClass("sn.mdl.strsSnp")]
public sealed class StairsSnapshot : StateSnapshot
{
    /// <summary>
    /// Isn't written back to the stairs; when true, the player's camera is reset instead.
    /// </summary>
    [TransferField("trgLckd")] public bool TargetLocked { get; init; }
}

[TransferClass("sn.mdl.offMshSnp")]
public sealed class OffMeshSnapshot : ObjectSnapshot
{
    [TransferField("trgLckd")] public bool TargetLocked { get; init; }
}

[TransferClass("sn.mdl.plObstclSnp")]
public sealed class PlayerObstacleSnapshot : ObjectSnapshot
{
    [TransferField("cnWlk")] public bool CanWalk { get; init; }
}

[TransferClass("sn.mdl.wllprSnp")]
public sealed class WallpaperSnapshot : ObjectSnapshot
{
    /// <summary>
    /// Handed to ChangeWallpaper as it is.
    /// </summary>
    [TransferField("crntMtPth")] public string CurrentMaterialPath { get; init; } = "";
}
