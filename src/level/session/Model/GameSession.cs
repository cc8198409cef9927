namespace Noxel.Session.Model;

/// <summary>One game, from its start until it is won, lost or left.</summary>
public sealed class GameSession
{
    /// <summary>The lives that are left, without the present one.</summary>
    public int PlayerLivesCount { get; set; }
    public int MaxPlayerLivesCount { get; set; }

    /// <summary>A bonus life becomes a life when the others are used up.</summary>
    public int PlayerBonusLivesCount { get; set; }
    public int MaxPlayerBonusLivesCount { get; set; }

    /// <summary>The player has died on this day, and the next has not begun.</summary>
    public bool DayLost { get; set; }
    public bool NeedTutorial { get; set; }

    /// <summary>The game began with the tutorial. That is stored in saved games, too.</summary>
    public bool BeganTaught { get; set; }

    /// <summary>The player has paid, so no adverts are shown between the days.</summary>
    public bool AllFree { get; set; }
    public SessionSpawnScenario SessionSpawnScenario { get; set; } = new();

    /// <summary>The name of the house's template.</summary>
    public string Prefab { get; set; } = "";
    public LevelDifficulty Level { get; set; }
    public List<LevelOption> Options { get; set; } = [];
    public PlayerSessionModel Player { get; set; } = null!;
    public MonsterSessionModel Monster { get; set; } = null!;
    public bool ShowCutscene { get; set; }
    public bool SaveRating { get; set; }
    public bool LightHouse { get; set; }

    /// <summary>The number of the present day, from 1. Each life is a day.</summary>
    public int DayCount => MaxPlayerLivesCount - PlayerLivesCount;

    /// <summary>The player has woken up after a death before.</summary>
    public bool KnowsMornings => DayCount > 2;

    /// <summary>True on the first day of a game with the tutorial: a player who is still learning to walk can't fall into the hall.</summary>
    public bool RailingHolds => BeganTaught && DayCount < 2;

    public bool IsPlayerAlive() => PlayerLivesCount > 0;

    public bool HasBonusLives() => PlayerBonusLivesCount > 0;

    /// <summary>The player has died for the last time: he can't buy another life either.</summary>
    public bool IsOver() => DayLost && !IsPlayerAlive() && !HasBonusLives();

    public bool IsUsedBonusLives() => PlayerBonusLivesCount != MaxPlayerBonusLivesCount;

    public bool HasOption(LevelOption option) => Options.Contains(option);

    public void SetLives(int lives, int bonusLives)
    {
        MaxPlayerLivesCount = PlayerLivesCount = lives;
        MaxPlayerBonusLivesCount = PlayerBonusLivesCount = bonusLives;
    }

    public void WriteOffLife()
    {
        if (PlayerLivesCount <= 0) throw new ArgumentException("No life is left");
        PlayerLivesCount--;
        DayLost = false;
    }

    public void WriteOffBonusLife()
    {
        if (PlayerBonusLivesCount <= 0) return;
        PlayerBonusLivesCount--;
        PlayerLivesCount++;
    }

    /// <summary>Undoes <see cref="WriteOffBonusLife"/>.</summary>
    public void ReturnBonusLife()
    {
        PlayerBonusLivesCount++;
        PlayerLivesCount--;
    }

    public void ForceDie() => PlayerLivesCount = PlayerBonusLivesCount = 0;

    /// <summary>Gives all lives back, to play the same game again.</summary>
    public void Reset()
    {
        DayLost = false;
        PlayerLivesCount = MaxPlayerLivesCount;
        PlayerBonusLivesCount = MaxPlayerBonusLivesCount;
    }
}

/// <summary>Where things lie: the same seed puts them into the same places.</summary>
public sealed class SessionSpawnScenario
{
    public int SeedNumber { get; set; }
    public string SpawnScenarioId { get; set; } = "";
}

/// <param name="Noize">How loud steps are.</param>
/// <param name="Vision">How far the player's hand reaches, in metres.</param>
public sealed record PlayerSessionModel(
    float Speed, float CrouchFactor, float Height, float CrouchHeight, float Noize, float CrouchNoize, int Vision);

/// <param name="ViewAngle">The whole cone, in degrees.</param>
/// <param name="TrapCount">The number of traps that the monster may set.</param>
/// <param name="CanBeLocked">Whether traps hold the monster and bullets stun it.</param>
public sealed record MonsterSessionModel(
    float Speed, int RotateSpeed, int AttackDistance, int ViewAngle, int ViewDistance, int TrapCount, int HearingPlayer,
    int HearingObject, int StunDuration, int HeartbeatDistance, bool Enabled, bool CanBeLocked, bool VisionEnabled)
{
    public bool CanHearPlayer => HearingPlayer > 0;
}
