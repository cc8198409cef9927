namespace Engine;

/// <summary>Calls its components in the order in which they became active. A component that joins during a pass is first called in the next one.</summary>
internal sealed class CallList(Action<SceneComponent> call, bool once = false)
{
    private readonly List<(SceneComponent Component, int Turn)> _entries = [];
    private int _shrinkAt = 64;
    private bool _passing;

    public bool Empty => _entries.Count == 0;

    public void Join(SceneComponent component)
    {
        if (!_passing && _entries.Count >= _shrinkAt)
        {
            Shrink();
            _shrinkAt = Math.Max(64, _entries.Count * 2);
        }
        _entries.Add((component, component.Turn));
    }

    public void Pass()
    {
        // A callback may itself run a frame. That frame must not disturb the pass that called it.
        if (_passing) return;
        _passing = true;
        var count = _entries.Count;
        var kept = 0;
        for (var i = 0; i < count; i++)
        {
            var (component, turn) = _entries[i];
            if (component.Turn != turn || !component.Told) continue;
            if (once || component.Started)
            {
                call(component);
            }
            if (!once) _entries[kept++] = (component, turn);
        }
        _entries.RemoveRange(kept, count - kept);
        _passing = false;
    }

    public void Clear() => _entries.Clear();

    private void Shrink() => _entries.RemoveAll(entry => entry.Component.Turn != entry.Turn || !entry.Component.Told);
}
