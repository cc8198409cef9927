/*
 * Holds the session's part of a saved game: lives, level, options, seed, values of player and
 * monster, played time and tutorial progress. GameSnapshot refers to one GameSessionSnapshot,
 * which in turn holds the three smaller classes. Values are set only while an object is made, so a
 * finished snapshot isn't assigned anew. The rule in GameSnapshot about names and order holds for
 * these classes too.
 */
namespace Noxel.Snapshot.Model.GameSession;

[TransferClass("sn.mdl.gmSesSnp")]
public sealed class GameSessionSnapshot
{
    [TransferField("plLvCnt")] public int PlayerLivesCount { get; init; }
    [TransferField("mPlLvCnt")] public int MaxPlayerLivesCount { get; init; }
    [TransferField("plBnLvCnt")] public int PlayerBonusLivesCount { get; init; }
    [TransferField("mPlBnLvCnt")] public int MaxPlayerBonusLivesCount { get; init; }
    /// <summary>
    /// Has no real default, like the player and monster parts below: whoever makes a snapshot must
    /// set it, or readers get null in spite of the type.
    /// </summary>
    [TransferField("sesSpwScSnp")] public SessionSpawnScenarioSnapshot SessionSpawnScenarioSnapshot { get; init; } = null!;
    [TransferField("prf")] public string Prefab { get; init; } = "";
    [TransferField("lvl")] public LevelDifficulty Level { get; init; }
    /// <summary>
    /// SavedList.Of turns null into an empty list and drops null items, so readers need no check
    /// for either. The copy also keeps later changes to the session's list out of the snapshot.
    /// </summary>
    [TransferField("opns")] public List<LevelOption> Options { get; init => field = SavedList.Of(value); } = [];
    [TransferField("plSesSnp")] public PlayerSessionSnapshot PlayerSessionSnapshot { get; init; } = null!;
    [TransferField("mnSesSnp")] public MonsterSessionSnapshot MonsterSessionSnapshot { get; init; } = null!;
    [TransferField("shwCuts")] public bool ShowCutscene { get; init; }
    [TransferField("svRat")] public bool SaveRating { get; init; }
    [TransferField("lghtHs")] public bool LightHouse { get; init; }

    /// <summary>Seconds of play.</summary>
    [TransferField("sesDur")] public int SessionDuration { get; init; }
    /// <summary>
    /// The current day's share, also in whole seconds: SessionTimeService cuts 75.9 to 75, and its
    /// Restore takes both numbers.
    /// </summary>
    [TransferField("itrDur")] public int IterationDuration { get; init; }

    /// <summary>The player has died, and the next day has not begun.</summary>
    [TransferField("dyLst")] public bool DayLost { get; init; }
    [TransferField("bgnTght")] public bool BeganTaught { get; init; }

    /// <summary>The tutorial's step with which the game resumes; null after the tutorial.</summary>
    [TransferField("ttrStp")] public string? TutorialStep { get; init; }
    /// <summary>
    /// Copied and cleaned in the same way as Options.
    /// </summary>
    [TransferField("ttrDds")] public List<TutorialDeed> TutorialDeeds { get; init => field = SavedList.Of(value); } = [];
}

/// <summary>
/// Seed and id belong together: SpawnService.InitScenario starts its random numbers from the one
/// and looks up the things to place by the other.
/// </summary>
[TransferClass("sn.mdl.sesSpwScSnp")]
public sealed class SessionSpawnScenarioSnapshot
{
    [TransferField("sdNmbr")] public int SeedNumber { get; init; }
    [TransferField("spwScnId")] public string SpawnScenarioId { get; init; } = "";
}

/// <summary>
/// Transfer names are distinct within a class but may recur in another: "spd" is used here and in
/// MonsterSessionSnapshot.
/// </summary>
[TransferClass("sn.mdl.plSesSnp")]
public sealed class PlayerSessionSnapshot
{
    [TransferField("spd")] public float Speed { get; init; }
    [TransferField("crchFct")] public float CrouchFactor { get; init; }
    [TransferField("hght")] public float Height { get; init; }
    [TransferField("crchHght")] public float CrouchHeight { get; init; }
    [TransferField("nz")] public float Noize { get; init; }
    [TransferField("crNz")] public float CrouchNoize { get; init; }
    [TransferField("vsn")] public int Vision { get; init; }
}

/// <summary>
/// Speed alone can hold a fraction. The other numbers are whole, so 2.5 would fit Speed but not
/// RotateSpeed, and changing a type would change the stored form.
/// </summary>
[TransferClass("sn.mdl.mnSesSnp")]
public sealed class MonsterSessionSnapshot
{
    [TransferField("spd")] public float Speed { get; init; }
    [TransferField("rotSpd")] public int RotateSpeed { get; init; }
    [TransferField("atckDist")] public int AttackDistance { get; init; }
    [TransferField("vwAgl")] public int ViewAngle { get; init; }
    [TransferField("vwDst")] public int ViewDistance { get; init; }
    [TransferField("trpCnt")] public int TrapCount { get; init; }
    [TransferField("hrgPl")] public int HearingPlayer { get; init; }
    [TransferField("hrgOb")] public int HearingObject { get; init; }
    [TransferField("stnDrt")] public int StunDuration { get; init; }
    [TransferField("hrtbDstn")] public int HeartbeatDistance { get; init; }
    [TransferField("cnBeLck")] public bool CanBeLocked { get; init; }
    [TransferField("enbl")] public bool Enabled { get; init; }
    [TransferField("vsnEnbl")] public bool VisionEnabled { get; init; }
}
