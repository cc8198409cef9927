namespace Engine;

/// <summary>Components in the order in which they became active. One that joins during a pass takes part from the next pass on.</summary>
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
        // A callback that steps the frame itself must not upset the pass it runs in.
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
