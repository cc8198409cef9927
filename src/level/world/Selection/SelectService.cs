namespace Noxel.Location;

/// <summary>Holds the thing that the player looks at, if it is within his reach.</summary>
public sealed class SelectService : GameEventDispatcher
{
    [Inject] private IoCProvider<PlayerService> _playerService = null!;
    private ISelectable? _selected;

    /// <summary>The thing that was set last, and whether the player could select anything at that time.</summary>
    private (ISelectable? Thing, bool Enabled) _seen = (null, true);

    /// <summary>Set every frame. While the player can't select anything, a change only deselects the old thing.</summary>
    public ISelectable? Selected
    {
        get => _selected;
        set
        {
            var enabled = _playerService.Require().SelectionEnabled;
            if (ReferenceEquals(value, _seen.Thing) && enabled == _seen.Enabled) return;
            _seen = (value, enabled);
            if (ReferenceEquals(value, _selected) && value is not { Selected: false }) return;
            if (_selected is { } old)
            {
                old.OrNull()?.Deselect();
                Dispatch(new SelectEvent(SelectEvent.DESELECTED, old));
            }
            if (!enabled) return;
            _selected = value;
            if (value == null) return;
            value.Select();
            Dispatch(new SelectEvent(SelectEvent.SELECTED, value));
        }
    }

    public T? GetSelectedComponent<T>() where T : class =>
        _selected.OrNull()?.Target is { Active: true } target ? target.Get<T>() : null;
}
