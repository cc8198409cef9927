/*
 * Checks how a scrollback breaks added lines into rows of a set width, and how it forgets old ones
 * when many are added.
 */
namespace Noxel.Tests.Game.Console;

public sealed class ScrollbackTests
{
    private readonly Scrollback _scrollback = new() { Columns = 20 };

    private IEnumerable<string> Rows => _scrollback.Rows.Select(row => row.Text);

    [Fact]
    public void Long_lines_are_broken_to_fit_and_again_when_the_window_changes()
    {
        _scrollback.Add(new ConsoleLine("one two three four five\n\nsix", LineKind.Error));
        _scrollback.Add(new ConsoleLine(new string('x', 30), LineKind.Said));
        // With 20 columns "five" would end at column 23, so it moves to a row of its own, indented
        // by four spaces.
        Assert.Equal(["one two three four", "    five", "", "six", new string('x', 20), "    " + new string('x', 10)], Rows);
        Assert.Equal(LineKind.Error, _scrollback.Rows[1].Kind);
        _scrollback.Columns = 40;
        // The indents are gone as well, so the rows are made anew from the whole lines.
        Assert.Equal(["one two three four five", "", "six", new string('x', 30)], Rows);
    }

    [Fact]
    public void Old_lines_make_room_for_new_ones()
    {
        for (var i = 0; i < 3 * Scrollback.MostLines; i++) _scrollback.Add(new ConsoleLine(i.ToString(), LineKind.Said));
        // The range lets the scrollback drop many old rows at once.
        Assert.InRange(_scrollback.Rows.Count, Scrollback.MostLines / 2, Scrollback.MostLines);
        Assert.Equal((3 * Scrollback.MostLines - 1).ToString(), _scrollback.Rows[^1].Text);
    }
}
