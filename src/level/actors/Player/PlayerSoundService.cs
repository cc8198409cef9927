namespace Noxel.Player;

/// <summary>What the player hears of his own body: breath when the monster is near, his heart while it hunts him.</summary>
public sealed class PlayerSoundService : SceneComponent, IWorldServiceInitiable
{
    /// <summary>Nobody hears whether his breath quickens a tenth of a second later, and to look for the monster's way is dear.</summary>
    private const float BreathInterval = 0.1f;

    /// <summary>How loud it is where the monster only just comes near, beside that of one who could touch it.</summary>
    private const float FaintestBreath = 0.3f;

    private readonly Listening _listening = new();
    private readonly NavPath _path = new();
    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    [Inject] private SoundService _soundService = null!;
    [Inject] private SafePlaceWorldService _safePlaceWorldService = null!;
    private NoxelWorld? _house;
    private MonsterController? _monster;
    private MonsterState _currentMonsterState;
    private float _nextBreath;

    /// <summary>Off: the body is silent.</summary>
    public bool SoundsEnabled { get; set; } = true;

    public void Init()
    {
        _house = _world.Require();
        _listening.To<PlayerEvent>(_house, PlayerEvent.DIED, _ => _soundService.StopAllSounds());
        _listening.To<MonsterStateEvent>(_house, MonsterStateEvent.CHANGED, OnMonsterStateChanged);
    }

    protected override void OnUpdate()
    {
        if (_house.OrNull() is not { Player: { } player } house) return;
        _monster = _monster.OrNull() ?? house.FindComponent<MonsterController>();
        // The house is off behind scenes and results, and the monster in it.
        if (player.Dead || _monster is not { Object.ActiveInScene: true })
        {
            Play(Sounds.BREATH, false);
            Play(Sounds.HEART_ATTACK, false);
        }
        else if (Clock.Time >= _nextBreath)
        {
            _nextBreath = Clock.Time + BreathInterval;
            var distance = Distance(_safePlaceWorldService.PlayerDoorstep, _monster.Transform.Position) / _monster.HeartbeatDistance;
            Play(Sounds.BREATH, distance < 1);
            if (distance < 1) _soundService.SetVolume(Sounds.BREATH, 1 - (1 - FaintestBreath) * distance);
        }
    }

    protected override void OnDestroyed() => _listening.End();

    private void OnMonsterStateChanged(MonsterStateEvent evt)
    {
        _currentMonsterState = evt.MonsterState;
        var hunts = evt.MonsterState is MonsterState.CHASING_PLAYER
            || (IsPlaying(Sounds.HEART_ATTACK) && evt.MonsterState is MonsterState.PURSUE or MonsterState.SEARCH_SAFE_PLACE);
        if (!hunts || SoundsEnabled) Play(Sounds.HEART_ATTACK, hunts);
    }

    private bool IsPlaying(Sound sound) => _soundService.IsClipPlaying(sound.SoundName);

    /// <summary>Others stop all sounds, too, so only the sound itself knows whether it plays.</summary>
    private void Play(Sound sound, bool on)
    {
        if (on == IsPlaying(sound)) return;
        if (on) _soundService.PlaySound(sound);
        else _soundService.StopSound(sound);
    }

    /// <summary>By the monster's way, or straight ahead where no way leads. Endless when there is nothing to fear.</summary>
    private float Distance(Vector3 player, Vector3 monster)
    {
        // No way is shorter than the straight line, and to look for one each frame is dear.
        var straight = Vector3.Distance(player, monster);
        if (straight >= _monster!.HeartbeatDistance) return float.PositiveInfinity;
        if (!SoundsEnabled || _currentMonsterState is MonsterState.ATTACKING or MonsterState.ATTACKED or MonsterState.VICTORY or MonsterState.STUNNED)
            return float.PositiveInfinity;
        if (!Nav.Path(player, monster, _monster.NavFilter, _path)) return float.PositiveInfinity;
        if (_path.Status == PathStatus.Complete) return _path.Length();
        return NoxelWorld.IsDifferentFloor(player, monster) ? float.PositiveInfinity : straight;
    }
}
