/*
 * Assembles the session object that a game runs on, from one of two sources. New games go through
 * DoBuild, which combines the chosen settings with the player's and the level's descriptors and
 * draws a spawn scenario. Saved games are copied from their snapshot without drawing anything or
 * reading the descriptors, so later changes to those don't alter a game in progress. The first
 * game and the test game are new games with fixed settings.
 */
namespace Noxel.Session;

/// <summary>Makes the session of a new game.</summary>
public sealed class SessionBuilder
{
    /// <summary>
    /// Upper bound for drawn seeds, itself excluded: they run from 0 to 9,999,999.
    /// </summary>
    public const int MAX_COUNT_SEED = 10_000_000;

    [Inject] private GameDescriptor _gameDescriptor = null!;
    [Inject] private PlayerDescriptor _playerDescriptor = null!;
    [Inject] private SelfInfo _selfInfo = null!;
    [Inject] private SpawnScenarioService _spawnScenarioService = null!;

    public GameSession Build(GameSettings settings) => DoBuild(settings, SpawnScenarios.COMMON);

    /// <summary>The first game of a player, who has chosen nothing yet.</summary>
    public GameSession BuildFirstSession() =>
        Build(new GameSettings { LevelDifficulty = _gameDescriptor.FirstRunLevel, NeedTutorial = true });

    /// <summary>
    /// Differs from a normal practice game in its list of scenarios.
    /// </summary>
    public GameSession BuildTestSession() =>
        DoBuild(new GameSettings { LevelDifficulty = LevelDifficulty.PRACTICE }, SpawnScenarios.TEST);

    /// <summary>Restores a session as it was saved. Only the player's purchases are read anew.</summary>
    public GameSession BuildSnapshotSession(GameSessionSnapshot snapshot)
    {
        var (scenario, player, monster) = (snapshot.SessionSpawnScenarioSnapshot, snapshot.PlayerSessionSnapshot, snapshot.MonsterSessionSnapshot);
        // The four life counts are copied one by one, because a saved game may have fewer lives
        // left than its maximum. Whether the tutorial is needed follows from a saved step being
        // present, while BeganTaught is saved by itself. CanBeLocked comes from the monster's
        // snapshot and isn't worked out from the options again. A new field of the session that
        // must survive saving has to be added here as well as in DoBuild.
        return new GameSession
        {
            Prefab = snapshot.Prefab,
            SessionSpawnScenario = new SessionSpawnScenario { SeedNumber = scenario.SeedNumber, SpawnScenarioId = scenario.SpawnScenarioId },
            Level = snapshot.Level,
            Options = [.. snapshot.Options],
            LightHouse = snapshot.LightHouse,
            SaveRating = snapshot.SaveRating,
            ShowCutscene = snapshot.ShowCutscene,
            PlayerLivesCount = snapshot.PlayerLivesCount,
            MaxPlayerLivesCount = snapshot.MaxPlayerLivesCount,
            PlayerBonusLivesCount = snapshot.PlayerBonusLivesCount,
            MaxPlayerBonusLivesCount = snapshot.MaxPlayerBonusLivesCount,
            DayLost = snapshot.DayLost,
            NeedTutorial = snapshot.TutorialStep != null,
            BeganTaught = snapshot.BeganTaught,
            AllFree = _selfInfo.VipActive,
            Player = new PlayerSessionModel(
                player.Speed, player.CrouchFactor, player.Height, player.CrouchHeight, player.Noize, player.CrouchNoize, player.Vision),
            Monster = new MonsterSessionModel(
                monster.Speed, monster.RotateSpeed, monster.AttackDistance, monster.ViewAngle, monster.ViewDistance, monster.TrapCount,
                monster.HearingPlayer, monster.HearingObject, monster.StunDuration, monster.HeartbeatDistance,
                monster.Enabled, monster.CanBeLocked, monster.VisionEnabled),
        };
    }

    private GameSession DoBuild(GameSettings settings, IReadOnlyList<string> scenarios)
    {
        var level = settings.LevelDifficulty;
        // Practice games neither save a rating nor show cutscenes.
        var serious = level != LevelDifficulty.PRACTICE;
        var session = new GameSession
        {
            Prefab = LevelPrefabs.LEVEL_PREFAB,
            SessionSpawnScenario = BuildSpawnScenario(scenarios, level),
            Level = level,
            Options = settings.Options,
            NeedTutorial = settings.NeedTutorial,
            BeganTaught = settings.NeedTutorial,
            LightHouse = settings.LightLevel,
            SaveRating = serious,
            ShowCutscene = serious,
            AllFree = _selfInfo.VipActive,
            Player = BuildPlayer(),
            Monster = BuildMonster(_gameDescriptor.RequireLevelDescriptor(level), canBeLocked: !settings.HasOption(LevelOption.CANT_STUN_MONSTER)),
        };
        // One life means no bonus lives either, whatever the descriptor grants.
        if (settings.HasOption(LevelOption.ONE_LIFE)) session.SetLives(1, 0);
        else session.SetLives(_gameDescriptor.PlayerLivesCount, _gameDescriptor.PlayerBonusLivesCount);
        return session;
    }

    private SessionSpawnScenario BuildSpawnScenario(IReadOnlyList<string> scenarios, LevelDifficulty level)
    {
        // With three scenarios the index is 0, 1 or 2. The list must not be empty.
        var id = scenarios[Rng.Below(scenarios.Count)];
        // A stored scenario brings its own seed along with its id. Only when there is none for
        // this id and level is a new seed drawn, and the id drawn above is kept.
        return _spawnScenarioService.FetchSpawnScenario(id, level) is { } stored
            ? new SessionSpawnScenario { SeedNumber = stored.SeedNumber, SpawnScenarioId = stored.ScenarioId }
            : new SessionSpawnScenario { SeedNumber = Rng.Below(MAX_COUNT_SEED), SpawnScenarioId = id };
    }

    private PlayerSessionModel BuildPlayer()
    {
        var player = _playerDescriptor;
        // The values are passed by position, in the same order as in BuildSnapshotSession. Two
        // neighbours of the same type could be swapped without the compiler noticing.
        return new PlayerSessionModel(player.Speed, player.CrouchFactor, player.Height, player.CrouchHeight, player.Noize, player.CrouchNoize, player.Vision);
    }

    private static MonsterSessionModel BuildMonster(LevelDescriptor level, bool canBeLocked)
    {
        // A level without a monster stops the build here, so no half-filled session is returned.
        var monster = level.MonsterDescriptor ?? throw new InvalidOperationException($"Level {level.LevelDifficulty} has no monster");
        // Everything comes from the level's descriptor except canBeLocked, which the caller
        // derives from the option CANT_STUN_MONSTER.
        return new MonsterSessionModel(
            monster.Speed, monster.RotateSpeed, monster.AttackDistance, monster.ViewAngle, monster.ViewDistance, monster.TrapCount,
            monster.HearingPlayer, monster.HearingObject, monster.StunDuration, monster.HeartbeatDistance,
            monster.Enabled, canBeLocked, monster.VisionEnabled);
    }
}
