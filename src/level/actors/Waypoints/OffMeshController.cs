namespace Noxel.Player;

/// <summary>An edge over which the player falls to death, or jumps down.</summary>
public sealed class OffMeshController : WorldObjectController<OffMeshModel>
{
    [InjectComponent] private SoundExtensionComponent _soundExtensionComponent = null!;
    [Inject] private PlayerService _playerService = null!;
    private bool _targetLocked, _built;
    private float _openSince;

    /// <summary>True while the player falls over this edge and can't move.</summary>
    public bool TargetLocked => _targetLocked;

    public override void Init(OffMeshModel model)
    {
        base.Init(model);
        this.InjectComponents();
        _built = true;
    }

    protected override void OnEnabled()
    {
        _openSince = Clock.Time;
        if (_built) _soundExtensionComponent.PlaySound(Model.OpenSound);
    }

    protected override void OnTriggerEnter(Collider other)
    {
        // A player who stands where an edge opens doesn't fall; he must step over it.
        if (Clock.Time < _openSince + 0.1f) return;
        // A player who is being killed already would die of the fall once more, the next morning.
        if (other.Object.Get<PlayerController>() is not { Dead: false, AnimationPlaying: false } player) return;
        if (Model.OffMeshType == OffMeshType.JUMP_OFF) JumpOff();
        else Fall(player);
    }

    private void JumpOff()
    {
        _playerService.Carry(ref _targetLocked, true);
        _playerService.JumpOff(Model.Target).Done(() => _playerService.Carry(ref _targetLocked, false));
    }

    private void Fall(PlayerController player)
    {
        _soundExtensionComponent.PlaySound(Model.Sound);
        _playerService.Carry(ref _targetLocked, true);
        _playerService.HideGameInterface();
        _playerService.FallDown(Model.Target.Transform.Position).Done(() =>
        {
            _playerService.Carry(ref _targetLocked, false);
            player.Die();
        });
    }
}
