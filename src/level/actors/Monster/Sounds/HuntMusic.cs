namespace Noxel.Monster;

/// <summary>Stops the music when the monster has noticed something, so that the player can listen, until the monster walks its rounds again.</summary>
public sealed class HuntMusic : SceneComponent, IWorldServiceInitiable
{
    private readonly Listening _listening = new();
    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    [Inject] private AudioService _audioService = null!;
    [Inject] private MusicService _musicService = null!;
    private bool _silent;

    public void Init() => _listening.To<MonsterStateEvent>(_world.Require(), MonsterStateEvent.CHANGED, evt => Change(evt.MonsterState));

    protected override void OnDestroyed() => _listening.End();

    private void Change(MonsterState state)
    {
        if (state is MonsterState.IDLE or MonsterState.NONE) return;
        var silent = state != MonsterState.PATROLLING;
        if (silent == _silent) return;
        _silent = silent;
        if (silent) _audioService.FadeAndStopMusic();
        else _musicService.ResumeMusic();
    }
}
