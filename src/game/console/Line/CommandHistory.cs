namespace Noxel.Console;

/// <summary>The lines that were typed before.</summary>
public sealed class CommandHistory
{
    private readonly List<string> _lines = [];
    private string _unfinished = "";
    private int _at;

    public void Add(string line)
    {
        if (_lines.Count == 0 || _lines[^1] != line) _lines.Add(line);
        _at = _lines.Count;
    }

    /// <summary>The next older (-1) or newer (1) line. After the newest comes the unfinished line that was being typed.</summary>
    public string Move(int step, string typed)
    {
        if (_at == _lines.Count) _unfinished = typed;
        _at = Math.Clamp(_at + step, 0, _lines.Count);
        return _at == _lines.Count ? _unfinished : _lines[_at];
    }
}
