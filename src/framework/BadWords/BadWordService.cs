/*
 * Keeps the current filter and the set of enabled checks, and passes each name to the filter with
 * those checks. Configure reads both from an XML asset, and the Add methods then fill the filter's
 * lists. The order is fixed, because configuring creates an empty filter and sets how later word
 * lists are read.
 */
namespace Noxel.Core.BadWord.Service;

/// <summary>Checks the names that players type. The word lists are added after the configuration.</summary>
public sealed class BadWordService
{
    private BadWordFilter _filter = new();
    /// <summary>
    /// Until Configure runs, all checks are on and the filter's limits are 0, so a single capital
    /// is already a hit.
    /// </summary>
    private BadWordChecks _checks = BadWordChecks.BadWords | BadWordChecks.Domains | BadWordChecks.Capitals | BadWordChecks.Punctuation;
    private bool _plainWords;

    public void Configure(string configPath)
    {
        // A missing asset is reported outside the try, so it keeps its own exception type;
        // failures in parsing or in the settings become InvalidDataException.
        var text = Assets.Get<TextAsset>(configPath)?.Text
            ?? throw new FileNotFoundException("Not found bad word config! Path=" + configPath);
        try
        {
            Configure(XmlUtils.Parse(text.StripBOM()));
        }
        catch (Exception error)
        {
            throw new InvalidDataException("read bad word config error! Path=" + error, error);
        }
    }

    /// <summary>
    /// Left-to-right and right-to-left lists end up in the same collection and are searched alike.
    /// </summary>
    public void AddLTRSource(string fileName, TextAsset regexpFile) => AddWords(fileName, regexpFile);

    public void AddRTLSource(string fileName, TextAsset regexpFile) => AddWords(fileName, regexpFile);

    /// <summary>
    /// Domain lists are kept apart, so that they have their own switch, and simpleCheck isn't
    /// passed to them.
    /// </summary>
    public void AddDomainSource(string fileName, TextAsset regexpFile) => _filter.Domains.Add(new WordList(fileName, regexpFile.Text));

    public bool Contains(string text) => _filter.Contains(text, _checks);

    public string ReplaceAll(string text) => _filter.Replace(text, _checks);

    private void Configure(System.Xml.XmlDocument document)
    {
        var config = new Configuration();
        config.LoadXml(document);
        // All four sections are fetched before a field changes, so a missing one leaves the
        // previous settings in force.
        var words = Section(config, "badWordManager");
        var capitals = Section(config, "capsManager");
        var domains = Section(config, "domainManager");
        var punctuation = Section(config, "puncManager");

        // Affects only word lists added from now on, as each list gets the flag when it is
        // created.
        _plainWords = words.GetBoolean("simpleCheck");
        _checks = Switch(words, BadWordChecks.BadWords) | Switch(capitals, BadWordChecks.Capitals)
            | Switch(domains, BadWordChecks.Domains) | Switch(punctuation, BadWordChecks.Punctuation);
        // Starts without lists, so those added earlier are gone. Only the first character of
        // replaceChar is used: "#-" covers with '#'.
        _filter = new BadWordFilter
        {
            ReplaceLeet = words.GetBoolean("replaceLeet"),
            Cover = config.GetString("replaceChar") is { Length: > 0 } cover ? cover[0] : '*',
            MostCapitals = capitals.GetInt("charsCount"),
            MostPunctuation = punctuation.GetInt("charsCount"),
        };
    }

    private static Configuration Section(Configuration config, string name) => config.GetConfiguration("managers." + name)
        ?? throw new InvalidDataException($"The section '{name}' is missing");

    /// <summary>
    /// Yields a single flag or None, so the four results can be joined with | into one set.
    /// </summary>
    private static BadWordChecks Switch(Configuration section, BadWordChecks check) =>
        section.GetBoolean("active") ? check : BadWordChecks.None;

    private void AddWords(string fileName, TextAsset lines) => _filter.Words.Add(new WordList(fileName, lines.Text, _plainWords));
}
