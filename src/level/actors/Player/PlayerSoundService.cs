namespace Noxel.Player;

/// <summary>What the player hears of his own body: breath when the monster is near, his heart while it hunts him.</summary>
public sealed class PlayerSoundService : SceneComponent, IWorldServiceInitiable
{
    /// <summary>Seconds between two searches for the monster's way, which are slow. Nobody hears that the breath quickens a little later.</summary>
    private const float BreathInterval = 0.1f;

    /// <summary>Volume of the breath when the monster has only just come near. It rises to 1 as the monster comes closer.</summary>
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

    /// <summary>False keeps breath and heart silent.</summary>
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
        // Behind cutscenes and results the house is switched off, and the monster with it.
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

    /// <summary>Asks whether the sound plays instead of remembering it, since other code may stop all sounds.</summary>
    private void Play(Sound sound, bool on)
    {
        if (on == IsPlaying(sound)) return;
        if (on) _soundService.PlaySound(sound);
        else _soundService.StopSound(sound);
    }

    /// <summary>Metres along the monster's way to the player, or straight ahead where no way leads. Infinite when there is nothing to fear.</summary>
    private float Distance(Vector3 player, Vector3 monster)
    {
        // No way is shorter than the straight line, so a distant monster needs no search for one.
        var straight = Vector3.Distance(player, monster);
        if (straight >= _monster!.HeartbeatDistance) return float.PositiveInfinity;
        if (!SoundsEnabled || _currentMonsterState is MonsterState.ATTACKING or MonsterState.ATTACKED or MonsterState.VICTORY or MonsterState.STUNNED)
            return float.PositiveInfinity;
        if (!Nav.Path(player, monster, _monster.NavFilter, _path)) return float.PositiveInfinity;
        if (_path.Status == PathStatus.Complete) return _path.Length();
        return NoxelWorld.IsDifferentFloor(player, monster) ? float.PositiveInfinity : straight;
    }
}
