namespace Noxel.Console;

/// <summary>The console's lines, broken into rows that fit the window. When there are too many, the oldest are dropped.</summary>
public sealed class Scrollback
{
    public const int MostLines = 10_000;

    /// <summary>Before the second and further rows of a long line.</summary>
    private const string Indent = "    ";

    private readonly List<ConsoleLine> _lines = [];
    private readonly List<ConsoleLine> _rows = [];
    private int _columns = 80;

    public IReadOnlyList<ConsoleLine> Rows => _rows;

    /// <summary>How many letters fit into a row.</summary>
    public int Columns
    {
        get => _columns;
        set
        {
            value = Math.Max(value, 2 * Indent.Length);
            if (value == _columns) return;
            _columns = value;
            BreakAll();
        }
    }

    public void Add(ConsoleLine line)
    {
        _lines.Add(line);
        Break(line);
        if (_lines.Count <= MostLines) return;
        // Drops many at once, since all remaining lines have to be broken into rows again.
        _lines.RemoveRange(0, MostLines / 10);
        BreakAll();
    }

    private void BreakAll()
    {
        _rows.Clear();
        foreach (var line in _lines) Break(line);
    }

    private void Break(ConsoleLine line)
    {
        foreach (var part in line.Text.ReplaceLineEndings("\n").Replace("\t", Indent).Split('\n'))
        {
            var row = part.TrimEnd();
            while (row.Length > _columns)
            {
                // Break the line at its last blank, unless that leaves most of the row empty.
                var end = row.LastIndexOf(' ', _columns);
                if (end < _columns / 2) end = _columns;
                _rows.Add(line with { Text = row[..end] });
                row = Indent + row[end..].TrimStart();
            }
            _rows.Add(line with { Text = row });
        }
    }
}
