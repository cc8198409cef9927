using System.Text.RegularExpressions;

namespace Noxel.Core.BadWord.Service;

/// <summary>A named list of regular expressions, one in each line.</summary>
internal sealed class WordList
{
    private static readonly TimeSpan _longestSearch = TimeSpan.FromMilliseconds(100);

    private readonly Regex _words;

    /// <param name="plain">The lines are words as they stand, not regular expressions.</param>
    public WordList(string name, string lines, bool plain = false)
    {
        Name = name;
        var words = lines.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)
            .Select(line => $"(?:{(plain ? Regex.Escape(line) : line)})").DefaultIfEmpty("(?!)");
        _words = new Regex(string.Join('|', words), RegexOptions.IgnoreCase | RegexOptions.CultureInvariant, _longestSearch);
    }

    public string Name { get; }

    /// <summary>Where the list's words occur in the text. A text that takes too long to search counts as bad from start to end.</summary>
    public List<Range> Find(string text)
    {
        try
        {
            return [.. _words.Matches(text).Select(match => match.Index..(match.Index + match.Length))];
        }
        catch (RegexMatchTimeoutException)
        {
            return [Range.All];
        }
    }
}
