/*
 * Collects the places in a text that break the enabled checks, as ranges of character positions.
 * Contains asks whether there is one, and Replace covers them all; both rely on Find, which joins
 * the hits of the word lists with the runs of capitals and punctuation.
 */
namespace Noxel.Core.BadWord.Service;

/// <summary>Finds what has no place in a player's name, and can cover it up.</summary>
internal sealed class BadWordFilter
{
    private const string Leet = "013457@$!+";
    /// <summary>
    /// Paired with Leet by position, so both strings must keep the same length: '3' is read as 'e',
    /// '$' as 's'.
    /// </summary>
    private const string Letters = "oieastasit";

    public List<WordList> Words { get; } = [];
    public List<WordList> Domains { get; } = [];

    /// <summary>Digits and signs that stand for letters count as those letters.</summary>
    public bool ReplaceLeet { get; init; }

    public char Cover { get; init; } = '*';

    /// <summary>The longest allowed run of capitals.</summary>
    public int MostCapitals { get; init; }

    public int MostPunctuation { get; init; }

    /// <summary>
    /// The search is lazy, so it stops at the first hit.
    /// </summary>
    public bool Contains(string text, BadWordChecks checks) => Find(text, checks).Any();

    public string Replace(string text, BadWordChecks checks)
    {
        var covered = text.ToCharArray();
        // Find reads the untouched text, not the covered copy, so overlapping places don't disturb
        // each other.
        foreach (var place in Find(text, checks)) covered.AsSpan(place).Fill(Cover);
        return new string(covered);
    }

    /// <summary>
    /// Swaps one character for one, "h3ll0" to "hello", so ranges found in the result also fit the
    /// original text.
    /// </summary>
    private static string ReadLeet(string text) =>
        string.Concat(text.Select(c => Leet.IndexOf(c) is var at and >= 0 ? Letters[at] : c));

    private static IEnumerable<Range> Runs(string text, Func<char, bool> counts, int most)
    {
        for (var start = 0; start < text.Length; start++)
        {
            var end = start;
            while (end < text.Length && counts(text[end])) end++;
            // With most = 2, "ABCd" yields 0..3, while "ABc" yields nothing.
            if (end - start > most) yield return start..end;
            start = end;
        }
    }

    private IEnumerable<Range> Find(string text, BadWordChecks checks)
    {
        IEnumerable<Range> found = [];
        if (checks.HasFlag(BadWordChecks.BadWords))
        {
            found = Words.SelectMany(list => list.Find(text));
            if (ReplaceLeet) found = found.Concat(Words.SelectMany(list => list.Find(ReadLeet(text))));
        }
        if (checks.HasFlag(BadWordChecks.Domains)) found = found.Concat(Domains.SelectMany(list => list.Find(text)));
        if (checks.HasFlag(BadWordChecks.Capitals)) found = found.Concat(Runs(text, char.IsUpper, MostCapitals));
        if (checks.HasFlag(BadWordChecks.Punctuation)) found = found.Concat(Runs(text, char.IsPunctuation, MostPunctuation));
        return found;
    }
}
