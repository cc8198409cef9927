/*
 * Collects every mistake as a line of text instead of stopping at the first. Run reads the list of
 * languages from LocalConfig.xml, loads the files of each into one table of keys and forms, and
 * then compares these tables with the files on disk, with the keys asked for and with the main
 * language. The comparisons come last because they need all the tables filled.
 */
using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace GameServer;

/// <summary>Compares the translation files with each other and with the keys that the game's data name.</summary>
internal static partial class TextCheck
{
    /// <summary>
    /// Written with a capital like the codes that Run makes; LocalConfig.xml must list this
    /// language, or the lookup of its texts throws.
    /// </summary>
    private const string Main = "En";

    private static readonly string[] _files = ["Ui", "Level", "ToolAdvices", "ObjectAdvices"];

    public static List<string> Run(string contentFolder, IEnumerable<string> keys)
    {
        var folder = Path.Combine(contentFolder, "Embeded", "Translations");
        // The first letter is raised to fit the file names: "en" becomes "En", which leads to
        // langUiEn.xml.
        var languages = XElement.Load(Path.Combine(contentFolder, "Configs", "LocalConfig.xml")).Descendants("lang")
            .Select(lang => (string)lang.Attribute("id")!).Select(id => char.ToUpperInvariant(id[0]) + id[1..]).ToList();
        var mistakes = new List<string>();
        var texts = new Dictionary<string, Dictionary<string, string[]>>();
        foreach (var language in languages)
        {
            // Added before any file is read, so a language whose files are missing still takes
            // part in the comparison and has its keys reported.
            texts[language] = [];
            foreach (var path in _files.Select(file => Path.Combine(folder, $"lang{file}{language}.xml")))
            {
                if (!File.Exists(path))
                {
                    mistakes.Add($"{Path.GetFileName(path)} is missing");
                    continue;
                }
                var file = XElement.Load(path, LoadOptions.PreserveWhitespace);
                // Only sections named after the language in lower case are read; others in the
                // same file are passed over.
                foreach (var entry in file.Elements("lang").Where(l => (string?)l.Attribute("name") == language.ToLowerInvariant()).Elements())
                {
                    var key = (string)entry.Attribute("key")!;
                    // A message has one text, and any other entry has as many as it has form
                    // elements, perhaps none.
                    var forms = entry.Name == "message" ? [entry.Value] : entry.Elements("form").Select(form => form.Value).ToArray();
                    // The files of a language share one table, so a key may not recur even in
                    // another file. The first text stays.
                    if (!texts[language].TryAdd(key, forms))
                        mistakes.Add($"{language}: {key} comes twice");
                    if (forms.Length == 0 || forms.Any(string.IsNullOrWhiteSpace))
                        mistakes.Add($"{language}: {key} is empty");
                    if (entry.Name == "plural" && forms.Length != PluralForms(language))
                        mistakes.Add($"{language}: {key} needs {PluralForms(language)} forms");
                }
            }
        }

        var loaded = languages.SelectMany(language => _files.Select(file => $"lang{file}{language}.xml"));
        mistakes.AddRange(Directory.GetFiles(folder).Select(Path.GetFileName).Except(loaded).Select(file => $"{file} is never loaded"));

        var main = texts[Main];
        mistakes.AddRange(keys.Where(key => !main.ContainsKey(key)).Select(key => $"{Main}: {key} has no text"));
        // The main language is compared with itself as well, which finds nothing.
        foreach (var (language, others) in texts)
        {
            mistakes.AddRange(main.Keys.Except(others.Keys).Select(key => $"{language}: {key} is missing"));
            mistakes.AddRange(others.Keys.Except(main.Keys).Select(key => $"{language}: {key} is unknown in {Main}"));
            // Blanks are compared as sets over all forms together, so order and repetition don't
            // matter: ":count: of :total:" agrees with ":total:, :count:".
            mistakes.AddRange(others.Where(text => main.TryGetValue(text.Key, out var forms) && !Blanks(forms).SetEquals(Blanks(text.Value)))
                .Select(text => $"{language}: {text.Key} has other :blanks: than in {Main}"));
        }
        return mistakes;
    }

    /// <summary>
    /// Counts the form elements that a plural entry must have; a language not named here needs two.
    /// </summary>
    private static int PluralForms(string language) => language switch
    {
        "Ru" or "Cz" or "Pl" or "Lv" => 3,
        "Tr" => 1,
        _ => 2,
    };

    private static HashSet<string> Blanks(string[] forms) => [.. forms.SelectMany(form => Blank().Matches(form)).Select(match => match.Value)];

    /// <summary>
    /// Only letters may stand between the colons, so a time such as 12:30:45 is not taken for a
    /// blank.
    /// </summary>
    [GeneratedRegex(":[a-zA-Z]+:")]
    private static partial Regex Blank();
}
