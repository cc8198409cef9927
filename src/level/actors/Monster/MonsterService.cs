namespace Noxel.Monster;

/// <summary>Gives the monster its brain, and switches it on and off.</summary>
public sealed class MonsterService : SceneComponent, IWorldServiceInitiable
{
    private readonly Listening _listening = new();
    [Inject] private IoCProvider<NoxelWorld> _noxelWorld = null!;
    [Inject] private SessionRepository _sessionRepo = null!;
    [Inject] private SpawnService _spawnService = null!;
    [Inject] private SnapshotSpawnService _snapshotSpawnService = null!;
    [Inject] private IoCProvider<TutorialService> _tutorialService = null!;
    private IMonsterBrain? _currentMonsterBrain;
    private MonsterController? _monsterController;

    public MonsterController MonsterController => _monsterController = _monsterController.OrNull() ?? _noxelWorld.Require().Monster;

    /// <summary>False while a house is still being filled.</summary>
    public bool HasMonster => _currentMonsterBrain != null;

    public bool MonsterEnabled
    {
        get => MonsterController.Object.Active;
        set => MonsterController.Object.Active = value;
    }

    public void Init()
    {
        _listening.To<SpawnEvent>(_spawnService, SpawnEvent.ITERATION_SPAWN_FINISHED, _ => _currentMonsterBrain!.Restart());
        _listening.To<SpawnEvent>(_spawnService, SpawnEvent.FINISHED, _ => InitMonster());
        _listening.To<SnapshotEvent>(_snapshotSpawnService, SnapshotEvent.OBJECTS_CREATED, _ => InitMonster());
        _listening.To<TutorialEvent>(_tutorialService.Require(), TutorialEvent.FINISHED, _ => SwitchOffUnwanted());
    }

    /// <summary>For a game that was left in the middle of a hunt: the monster comes to where it last noticed the player.</summary>
    public void ResumeHunt(Vector3 lead) => (_currentMonsterBrain as MonsterGameBrain)?.ResumeHunt(lead);

    public IMonsterBrain ChangeBrain(MonsterBrainType type)
    {
        if (_currentMonsterBrain is { } before) before.Active = false;
        var body = MonsterController.Object;
        IMonsterBrain brain = type == MonsterBrainType.GAME_BRAIN
            ? body.GetOrCreateComponent<MonsterGameBrain>()
            : body.GetOrCreateComponent<MonsterTutorialBrain>();
        _currentMonsterBrain = brain;
        brain.Restart();
        brain.Active = true;
        return brain;
    }

    public void InitMonster()
    {
        ChangeBrain(MonsterBrainType.GAME_BRAIN);
        // The tutorial shows the monster even on levels without one.
        if (!_sessionRepo.Require().NeedTutorial) SwitchOffUnwanted();
    }

    protected override void OnDestroyed() => _listening.End();

    private void SwitchOffUnwanted()
    {
        if (!_sessionRepo.Require().Monster.Enabled) MonsterEnabled = false;
    }
}
