namespace Noxel.Tutorial;

/// <summary>
/// What the tutorial has locked or switched in the level. The player's locks are counted, so the tutorial takes at most one of each
/// kind and gives back no more than it took.
/// </summary>
public sealed class TutorialHold
{
    private readonly Dictionary<SceneObject, bool> _switched = [];
    [Inject] private PlayerService _playerService = null!;
    private bool _movementLocked;
    private bool _rotationLocked;

    public bool MovementLocked
    {
        get => _movementLocked;
        set
        {
            if (_movementLocked == value) return;
            _movementLocked = value;
            if (_playerService.Player.OrNull() != null) _playerService.MovementLocked = value;
        }
    }

    public bool RotationLocked
    {
        get => _rotationLocked;
        set
        {
            if (_rotationLocked == value) return;
            _rotationLocked = value;
            if (_playerService.Player.OrNull() != null) _playerService.RotationLocked = value;
        }
    }

    public void ReleasePlayer() => MovementLocked = RotationLocked = false;

    public void Switch(SceneObject obj, bool active)
    {
        _switched.TryAdd(obj, obj.Active);
        obj.Active = active;
    }

    /// <summary>Puts the objects back to how they were before the first <see cref="Switch"/>.</summary>
    public void RestoreObjects()
    {
        foreach (var (obj, active) in _switched) obj.Active = active;
        _switched.Clear();
    }
}
