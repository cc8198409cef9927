/*
 * Reads the data files of a folder and collects mistakes as texts, so that one run can report
 * many. The work has three stages: the constructor loads the files, CheckElement compares the
 * elements with the tables from DataSchema, and CheckRules tests how records and files fit
 * together. A later stage starts only if the earlier ones found nothing, because it relies on what
 * they have proved. Keys and Resources fill up on the way, while values are being checked.
 */
using System.Globalization;
using System.Text.Json;
using System.Xml;
using System.Xml.Linq;

namespace GameServer;

/// <summary>
/// Finds what would stop the game or leave a player stuck: misspelt names, ids that lead nowhere, missing texts.
/// One bad value in these files stops every game at its start.
/// </summary>
internal sealed class DataCheck
{
    private const string Pack = "@embeded";

    private readonly Dictionary<string, XElement> _files = [];
    /// <summary>
    /// Allowed words by kind. The first column of a schema row is the kind, the rest are its words.
    /// The constructor and GatherIds add further kinds whose words come from the data themselves.
    /// </summary>
    private readonly Dictionary<string, HashSet<string>> _words = DataSchema.Rows(DataSchema.Words).ToDictionary(row => row[0], row => row[1..].ToHashSet());
    /// <summary>
    /// Allowed attributes by "file element", where the file may be "*". An entry has the form
    /// name:kind, and a "!" at the end of the kind makes the attribute compulsory.
    /// </summary>
    private readonly Dictionary<string, string[]> _elements = DataSchema.Rows(DataSchema.Elements).ToDictionary(row => $"{row[0]} {row[1]}", row => row[2..]);
    /// <summary>
    /// Parameters by type of condition, in the same name:kind form as the attributes.
    /// </summary>
    private readonly Dictionary<string, string[]> _conditions = DataSchema.Rows(DataSchema.Conditions).ToDictionary(row => row[0], row => row[1..]);
    private readonly List<string> _mistakes = [];

    private DataCheck(string folder)
    {
        foreach (var name in GameData.Singles.Concat(GameData.Collections))
        {
            try
            {
                _files[name] = XElement.Load(Path.Combine(folder, "Descriptor", name + ".xml"));
            }
            catch (Exception e) when (e is XmlException or IOException)
            {
                // Loading goes on after a bad file, so that one run names all files that can't be
                // read.
                _mistakes.Add($"{name}: {e.Message}");
            }
        }
        try
        {
            var features = JsonDocument.Parse(File.ReadAllText(Path.Combine(folder, "features.json"))).RootElement;
            _words["feature"] = [.. features.GetProperty("featureFlags").EnumerateArray().Select(flag => flag.GetProperty("id").GetString()!)];
            // The result is dropped: the file is loaded only to find out whether it is well-formed
            // XML.
            XElement.Load(Path.Combine(folder, "config.xml"));
            _words["soldProduct"] = [.. XElement.Load(Path.Combine(folder, "storeCatalog.xml")).Elements().Select(product => Text(product, "id"))];
        }
        catch (Exception e) when (e is JsonException or KeyNotFoundException or IOException or XmlException)
        {
            _mistakes.Add($"features.json, config.xml or storeCatalog.xml: {e.Message}");
        }
    }

    public IReadOnlyList<string> Mistakes => _mistakes;

    /// <summary>Keys of texts that the data name, without "#".</summary>
    public HashSet<string> Keys { get; } = [];

    /// <summary>Pictures, sounds, materials and templates that the data name, as paths in the packaged resources.</summary>
    public HashSet<string> Resources { get; } = [];

    public static DataCheck Run(string folder)
    {
        var check = new DataCheck(folder);
        // A file that failed to load has no entry in _files, and GatherIds would throw when it
        // asks for it.
        if (check._mistakes.Count > 0)
            return check;
        // Must come before the elements are checked, since IsValue looks up these ids in _words.
        check.GatherIds();
        foreach (var (name, root) in check._files)
        {
            foreach (var element in root.DescendantsAndSelf())
                check.CheckElement(name, element);
        }
        // The rules parse numbers and follow ids without testing them again, so they need data
        // that passed the element checks.
        if (check._mistakes.Count == 0)
            check.CheckRules();
        return check;
    }

    private void GatherIds()
    {
        _words["prefab"] = Ids("objectPrefab", "prefab");
        _words["product"] = Ids("billingProducts", "billingProduct");
        _words["item"] = Ids("shop", "shopItem");
        // Skins and decor share one shop file, so their ids are told apart by the type attribute.
        foreach (var type in new[] { "skin", "decor" })
            _words[type] = [.. _files["shop"].Descendants("shopItem").Where(i => Text(i, "type") == type).Select(i => Text(i, "id"))];
        var templates = _files["objectPrefab"].Elements().Select(prefab => Text(prefab, "path").Split('/'));
        // Only paths of exactly three parts that begin with World/Tool count, and the last part
        // becomes the tool's word. World/Tool/X gives X, while World/X gives nothing.
        _words["tool"] = [.. templates.Where(path => path is ["World", "Tool", _]).Select(path => path[^1])];
    }

    private void CheckElement(string file, XElement element)
    {
        var where = $"{file}: <{element.Name}{(element.Attribute("id") is { } id ? $" id=\"{id.Value}\"" : "")}>";
        // An entry for this very file wins over the "*" entry, which serves elements that look the
        // same in several files.
        var known = _elements.GetValueOrDefault($"{file} {element.Name}") ?? _elements.GetValueOrDefault($"* {element.Name}");
        if (known == null)
        {
            _mistakes.Add($"{where} is unknown here");
            return;
        }
        // The game would read a comment between the records of a collection as a record, too.
        if (element.Nodes().Any(node => node is not XElement))
            _mistakes.Add($"{where} holds a comment or text");
        CheckValues(where, known, element.Attributes().ToDictionary(a => a.Name.LocalName, a => a.Value));
        // A condition keeps its values in param children, so these are turned into names and
        // values and checked like attributes. An unknown type is skipped here, as there is no list
        // to compare with.
        if (element.Name == "condition" && _conditions.TryGetValue(Text(element, "type"), out var parameters))
            CheckValues(where, parameters, element.Elements("param").ToDictionary(p => Text(p, "name"), p => Text(p, "value")));
    }

    private void CheckValues(string where, string[] known, Dictionary<string, string> values)
    {
        // An entry such as "id:text!" becomes the name id with the kind "text!". The mark stays on
        // for the next check and is cut off before IsValue.
        var kinds = known.Select(entry => entry.Split(':')).ToDictionary(entry => entry[0], entry => entry[1]);
        foreach (var missing in kinds.Where(kind => kind.Value.EndsWith('!') && !values.ContainsKey(kind.Key)))
            _mistakes.Add($"{where} lacks {missing.Key}");
        foreach (var (name, value) in values)
        {
            // The schema lists only the first of numbered names: includedDecor1 may hold what includedDecor0 may.
            var kind = kinds.GetValueOrDefault(name) ?? kinds.GetValueOrDefault(name.TrimEnd([.. "0123456789"]) + "0");
            // The exact name is tried first. After that includedDecor12 loses its digits and gets
            // a 0, so it takes the kind of includedDecor0.
            if (kind == null)
                _mistakes.Add($"{where} knows no {name}");
            else if (!IsValue(kind.TrimEnd('!'), value))
                _mistakes.Add($"{where} has a bad {name}: \"{value}\"");
        }
    }

    /// <summary>
    /// Decides by kind whether a value is right. A kind ending in "*" is a list parted by spaces
    /// and one ending in "," a list parted by commas; every part must be a word of the kind before
    /// the mark. Whatever matches no other arm is a plain kind of _words, so a kind missing there
    /// throws. The key and resource arms also record what they see.
    /// </summary>
    private bool IsValue(string kind, string value) => kind switch
    {
        "text" => value.Length > 0,
        "flag" => value is "true" or "false",
        "whole" => int.TryParse(value, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out _),
        "number" => IsNumber(value),
        "point" => value.Split(' ') is { Length: 3 } numbers && numbers.All(IsNumber),
        "key" => IsKey(value),
        // An empty text is a pause between two subtitles.
        "#key" => value.Length == 0 || (value[0] == '#' && IsKey(value[1..])),
        "resource" => IsResource(value),
        "packed" => value.EndsWith(Pack, StringComparison.Ordinal) && IsResource(value[..^Pack.Length]),
        _ when kind.EndsWith('*') => value.Split(' ').All(_words[kind[..^1]].Contains),
        _ when kind.EndsWith(',') => value.Split(',').All(_words[kind[..^1]].Contains),
        "condition" => _conditions.ContainsKey(value),
        _ => _words[kind].Contains(value),
    };

    /// <summary>
    /// Notes the key in Keys before testing it, so a malformed key is listed there as well. A valid
    /// one has at least one character and consists of ASCII letters, digits and underscores.
    /// </summary>
    private bool IsKey(string key)
    {
        Keys.Add(key);
        return key.Length > 0 && key.All(c => char.IsAsciiLetterOrDigit(c) || c == '_');
    }

    /// <summary>
    /// Notes the path before testing it. An "@" is refused because IsValue has already cut the
    /// pack's suffix off a "packed" value, so none may be left.
    /// </summary>
    private bool IsResource(string path)
    {
        Resources.Add(path);
        return path.Length > 0 && !path.Contains('@');
    }

    /// <summary>
    /// The invariant culture keeps the point as decimal sign, whatever the machine's settings are.
    /// </summary>
    private static bool IsNumber(string text) => float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out _);

    private void CheckRules()
    {
        CheckLevels();
        CheckShop();
        CheckGifts();
        CheckWorld();
        foreach (var (file, element, attribute) in new[]
        {
            ("shop", "shopItem", "id"), ("billingProducts", "billingProduct", "storeProductId"), ("quests", "quest", "id"),
            ("tutorial", "tutorialStep", "id"), ("christmasChallenge", "award", "awardId"), ("dailyGift", "award", "awardId"),
            ("gameAdvices", "tool", "toolType"), ("craft", "craftItem", "id"), ("objectPrefab", "prefab", "id"),
            ("stateObject", "stateObject", "id"), ("boosts", "boost", "id"), ("spawnScenario", "spawnScenario", "id"),
        })
        {
            // Descendants finds the records at any depth, so the same id in two different groups
            // of a file counts as a repetition too.
            foreach (var twice in _files[file].Descendants(element).GroupBy(e => Text(e, attribute)).Where(group => group.Count() > 1))
                _mistakes.Add($"{file}: {attribute} {twice.Key} comes twice");
        }
        // An entry is known by its objectId or, if that is missing or empty, by its objectType. An
        // entry for a single object and one for its type can therefore stand side by side.
        var objects = _files["gameAdvices"].Elements("object").GroupBy(o => Text(o, "objectId") is { Length: > 0 } id ? id : Text(o, "objectType"));
        foreach (var twice in objects.Where(group => group.Count() > 1))
            _mistakes.Add($"gameAdvices: {twice.Key} comes twice");
    }

    private void CheckLevels()
    {
        // Both files need a record for each word of the kind "level".
        foreach (var file in new[] { "levelSettings", "sessionAd" })
            MustHave(file, _files[file].Elements().Select(l => Text(l, "id")), _words["level"]);
        var game = _files["levelSettings"];
        // A condition on the level named by firstRunLevel counts as a lock, so that level must
        // have none.
        if (game.Elements("level").Any(l => Text(l, "id") == Text(game, "firstRunLevel") && l.Elements("condition").Any()))
            _mistakes.Add("levelSettings: the first level is locked");
        if (game.Elements("level").Any(level => level.Element("monster") == null))
            _mistakes.Add("levelSettings: a level has no monster");
        MustHave("rating: levelFactor", _files["rating"].Elements("levelFactor").Select(f => Text(f, "id")), ["1", "2", "3", "4", "5"]);
    }

    private void CheckShop()
    {
        // A lookup gives an empty sequence for a type without items, where a dictionary would
        // throw.
        var items = _files["shop"].Descendants("shopItem").ToLookup(i => Text(i, "type"), i => Text(i, "id"));
        MustHave("shop", _files["shop"].Elements().Select(c => Text(c, "name")), ["boost", "skin"]);
        // Each boost sold in the shop needs a record that says what it does, and boostShop is
        // needed besides.
        MustHave("boosts", _files["boosts"].Elements().Select(b => Text(b, "id")), [.. items["boost"], "boostShop"]);
        MustHave("room", _files["room"].Elements().Select(d => Text(d, "decorId")), items["decor"]);
        // Each skin of the shop must be named by a monsterSkin condition in the spawn scenarios.
        MustHave("spawnScenario: monsters", Conditions("spawnScenario", "monsterSkin"), items["skin"]);
        // Tools handed out by boosts are named in param elements, so the check of attributes alone
        // doesn't prove that their prefabs exist.
        var boostTools = _files["boosts"].Descendants("param").Where(p => Text(p, "name") == "tool");
        MustHave("objectPrefab", _words["prefab"], boostTools.Select(p => Text(p, "value")));
        MustHave("billingProducts", _words["product"], ["vip"]);
        MustHave("ad", _files["ad"].Elements().Select(a => Text(a, "adRewardType")), ["money"]);
    }

    private void CheckGifts()
    {
        var awards = _files["christmasChallenge"].Descendants("award").Concat(_files["dailyGift"].Descendants("award"));
        foreach (var award in awards)
        {
            // The type decides what the value means: a positive amount, the id of a skin or, for
            // all other types, the id of a decor. An amount of 0 is a mistake.
            var isRight = Text(award, "type") switch
            {
                "money" or "christmasTreeLevel" => int.TryParse(Text(award, "value"), out var amount) && amount > 0,
                "skin" => _words["skin"].Contains(Text(award, "value")),
                _ => _words["decor"].Contains(Text(award, "value")),
            };
            if (!isRight)
                _mistakes.Add($"{award.Parent!.Name} {Text(award.Parent, "id")}: award {Text(award, "value")} is no {Text(award, "type")}");
        }
        // Element returns the first award in document order, so the order of the awards within a
        // day matters. A day without awards fails as well.
        if (_files["dailyGift"].Elements().Any(day => day.Element("award") is not { } gift || Text(gift, "type") != "money"))
            _mistakes.Add("dailyGift: the first award of each day must be money");
        MustRise("dailyGift", "id", consecutive: true);
        MustRise("christmasChallenge", "id", consecutive: true);
        // Progress may leave gaps but may not repeat or fall: 10, 25, 30 passes and 10, 10
        // doesn't.
        MustRise("christmasChallenge", "progress", consecutive: false);
    }

    private void CheckWorld()
    {
        MustHave("stun", _files["stun"].Elements().Select(s => Text(s, "id")), ["bullet", "playerTrap"]);
        MustHave("objectPrefab", _words["prefab"], ["monsterTrap", "playerTrap", "boostTrap", "toolDoorLock", "doorLock"]);
        MustHave("spawnScenario", _files["spawnScenario"].Elements().Select(s => Text(s, "id")), ["scenario1", "test"]);
        MustHave("tutorial", _files["tutorial"].Elements().Select(t => Text(t, "id")), ["startTutorial"]);
        // Looks at each section of each scenario by itself, so a player prefab in one section
        // doesn't make up for its absence in another.
        foreach (var section in _files["spawnScenario"].Elements().Elements())
            MustHave($"spawnScenario {Text(section.Parent!, "id")}: {section.Name}", section.Elements().Select(s => Text(s, "prefabId")), ["player", "monster"]);

        CheckQuests();
    }

    /// <summary>Quests, hints and recipes may only ask for tools that lie in the house and for things that can happen.</summary>
    private void CheckQuests()
    {
        var hints = _files["suggestRules"].Descendants("suggestStep").ToList();
        var scenario = _files["spawnScenario"].Elements().First(s => Text(s, "id") == "scenario1");
        var spawned = scenario.Descendants("spawnDescriptor").Select(s => Text(s, "prefabId")).ToHashSet();
        // Hints and recipes name a tool by the last part of its template's path, while spawn
        // records name a prefab id. This lookup leads from one to the other, and several prefabs
        // may share a template.
        var prefabs = _files["objectPrefab"].Elements().ToLookup(p => Text(p, "path").Split('/')[^1], p => Text(p, "id"));
        var needed = hints.Select(s => Text(s, "toolId")).Concat(_files["craft"].Descendants("ingredient").Select(i => Text(i, "id")));
        // One spawned prefab of the tool is enough. Steps without a toolId give an empty text and
        // are passed over, and Distinct reports a tool once even if many steps need it.
        foreach (var tool in needed.Where(tool => tool.Length > 0 && !prefabs[tool].Any(spawned.Contains)).Distinct())
            _mistakes.Add($"spawnScenario: {tool} is needed but lies nowhere");

        // A state counts as reachable if some transaction leads to it; the path to that
        // transaction isn't followed. Steps that wait for no state are left out.
        var reachable = _files["stateObject"].Descendants("transaction").Select(t => Text(t, "to"));
        var awaited = _files["quests"].Descendants("questStep").Concat(hints).Select(s => Text(s, "state")).Where(s => s.Length > 0);
        MustHave("stateObject: states", reachable, awaited);

        var main = _files["quests"].Elements().Where(q => Text(q, "main") == "true").ToList();
        // Two rules share one message: each main quest must be mainDoor or pump, and at least one
        // must have the difficulty "practice". All is true for an empty list, so having no main
        // quest is reported too.
        if (main.Any(q => Text(q, "id") is not ("mainDoor" or "pump")) || main.All(q => Text(q, "difficulty") != "practice"))
            _mistakes.Add("quests: every level needs a way out, and only the door and the pump have an ending");
        if (hints.Count == 0)
            _mistakes.Add("suggestRules: there is no hint at all");
    }

    /// <summary>
    /// Adds one mistake for each needed name that isn't there. Except works on sets, so a name
    /// needed twice is reported once, and surplus names in the data do no harm.
    /// </summary>
    private void MustHave(string what, IEnumerable<string> there, IEnumerable<string> needed)
    {
        foreach (var missing in needed.Except(there))
            _mistakes.Add($"{what}: {missing} is missing");
    }

    /// <summary>
    /// Compares each number with the next in document order. For 1, 2, 4 the pair 2 and 4 fails if
    /// consecutive is asked for and passes otherwise. Fewer than two records make no pair and pass.
    /// Parse throws on anything but a whole number, so the attribute must have been checked before.
    /// </summary>
    private void MustRise(string file, string attribute, bool consecutive)
    {
        var numbers = _files[file].Elements().Select(e => int.Parse(Text(e, attribute), CultureInfo.InvariantCulture)).ToList();
        if (numbers.Zip(numbers.Skip(1)).Any(pair => consecutive ? pair.Second != pair.First + 1 : pair.Second <= pair.First))
            _mistakes.Add($"{file}: {attribute} must rise{(consecutive ? " by one" : "")}");
    }

    private HashSet<string> Ids(string file, string element) => [.. _files[file].Descendants(element).Select(e => Text(e, "id"))];

    /// <summary>
    /// Collects the values of all parameters of the conditions of one type, whatever the parameters
    /// are called.
    /// </summary>
    private IEnumerable<string> Conditions(string file, string type) =>
        _files[file].Descendants("condition").Where(c => Text(c, "type") == type).SelectMany(c => c.Elements("param")).Select(p => Text(p, "value"));

    /// <summary>
    /// A missing attribute reads as an empty text, so callers can compare without a null test but
    /// can't tell missing from empty.
    /// </summary>
    private static string Text(XElement element, string attribute) => element.Attribute(attribute)?.Value ?? "";
}
