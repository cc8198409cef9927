using System.Text.RegularExpressions;

namespace Noxel.Core.BadWord.Service;

/// <summary>A named list of regular expressions, one in each line.</summary>
internal sealed class WordList
{
    private static readonly TimeSpan _longestSearch = TimeSpan.FromMilliseconds(100);

    private readonly Regex _words;

    /// <summary>Plain lines are words as they stand.</summary>
    public WordList(string name, string lines, bool plain = false)
    {
        Name = name;
        var words = lines.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)
            .Select(line => $"(?:{(plain ? Regex.Escape(line) : line)})").DefaultIfEmpty("(?!)");
        _words = new Regex(string.Join('|', words), RegexOptions.IgnoreCase | RegexOptions.CultureInvariant, _longestSearch);
    }

    public string Name { get; }

    /// <summary>The places in the text. One that takes too long to search is bad as a whole.</summary>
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
