/*
 * Checks the game's real data, texts and templates, and checks that the checkers themselves find
 * mistakes. The sound-data tests read straight from the repository and expect empty lists, so a
 * failure prints what is wrong. FindsMistakes and NamesResourcesThatNobodyMade work in temporary
 * folders instead and leave the real files alone. The repository is found through the path of this
 * source at compile time, so the tests need the source tree in that place.
 */
using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace GameServer.Tests;

public sealed partial class DataTests
{
    /// <summary>
    /// The server's default folder, so the data tested are those a server with default options
    /// would load.
    /// </summary>
    private static readonly string _gameDataFolder = new ServerOptions().GameDataFolder;

    [Fact]
    public void TheGamesDataAreSound() => Assert.Empty(DataCheck.Run(_gameDataFolder).Mistakes);

    [Fact]
    public void EveryTextIsThereInEveryLanguage() =>
        Assert.Empty(TextCheck.Run(Path.Combine(Repository(), "content"), DataCheck.Run(_gameDataFolder).Keys));

    /// <summary>A key without a text would be shown to the player as it stands.</summary>
    [Fact]
    public void EveryKeyThatCodeAndTemplatesNameHasAText()
    {
        var root = Repository();
        // English alone is enough here, since the test above compares the languages with each
        // other.
        var texts = Directory.GetFiles(Path.Combine(root, "content/Embeded/Translations"), "*En.xml")
            .SelectMany(file => XDocument.Load(file).Descendants().Attributes("key")).Select(key => key.Value).ToList();
        var files = Directory.GetFiles(Path.Combine(root, "src"), "*.cs", SearchOption.AllDirectories)
            .Concat(Directory.GetFiles(Path.Combine(root, "content"), "*.xml", SearchOption.AllDirectories));
        // The captured key lacks its quotes and #. Something like "#FFAA00" also matches but is
        // dropped as a colour, and "#tip_" passes if some text's key starts with tip_.
        var missing = from file in files
                      from Match match in Key().Matches(File.ReadAllText(file))
                      let key = match.Groups[1].Value
                      // The beginning of a key that the program completes is enough.
                      where !Colour().IsMatch(key) && !texts.Any(text => text.StartsWith(key))
                      select $"{key} in {Path.GetRelativePath(root, file)}";
        // The same key may stand several times in one file, and one report for it is enough.
        Assert.Empty(missing.Distinct());
    }

    /// <summary>A tool's name hangs on its type, which only its template tells.</summary>
    [Fact]
    public void EveryToolHasAName()
    {
        var advices = XDocument.Load(Path.Combine(_gameDataFolder, "Descriptor/gameAdvices.xml"));
        var tools = Directory.GetFiles(Path.Combine(Repository(), "content/Embeded/World/Tool"), "*.template.xml");
        // Looks in one direction: a tool type without advice fails, while advice for a type that
        // no template uses passes.
        Assert.Empty(tools.SelectMany(Types).Except(advices.Descendants("tool").Attributes("toolType").Select(type => type.Value)));

        static IEnumerable<string> Types(string file) => XDocument.Load(file).Descendants().Attributes("toolType").Select(type => type.Value);
    }

    /// <summary>Each case makes one mistake that would stop the game or leave a player stuck.</summary>
    [Theory]
    [InlineData("levelSettings", "speed=\"1.5\"", "speed=\"1,5x\"", "bad speed")]
    [InlineData("levelSettings", "visionEnabled", "visionEnable", "knows no visionEnable")]
    [InlineData("levelSettings", "value=\"extreme\"", "value=\"extrem\"", "bad difficulty")]
    [InlineData("levelSettings", "id=\"hard\"", "id=\"easy\"", "hard is missing")]
    [InlineData("shop", "id=\"boostTrap\"", "id=\"boostSpeed\"", "boostSpeed comes twice")]
    [InlineData("shop", "type=\"boost\"", "type=\"bost\"", "bad type")]
    [InlineData("boosts", "boostShop", "boostShip", "boostShop is missing")]
    [InlineData("spawnScenario", "prefabId=\"pliers\"", "prefabId=\"hammer\"", "pfPliers is needed but lies nowhere")]
    [InlineData("spawnScenario", "prefabId=\"belt\"", "prefabId=\"bolt\"", "bad prefabId")]
    [InlineData("christmasChallenge", "progress=\"30\"", "progress=\"10\"", "progress must rise")]
    [InlineData("christmasChallenge", "value=\"skinFrost\"", "value=\"wallFrost\"", "wallFrost is no skin")]
    [InlineData("tips", "<tip id=\"tip_1\"", "<!-- first --><tip id=\"tip_1\"", "holds a comment")]
    [InlineData("tips", "tip_1", "tip 1", "bad id")]
    [InlineData("quests", "state=\"unlock\"", "state=\"wireBroken\"", "wireBroken is missing")]
    [InlineData("stun", "</stuns>", "", "stun:")]
    public void FindsMistakes(string file, string text, string wrong, string expected)
    {
        using var folder = new TestFolder();
        // File.Copy creates no folders, so a further subfolder in the game data would have to be
        // created here too.
        Directory.CreateDirectory(folder.File("Descriptor"));
        foreach (var name in Directory.GetFiles(_gameDataFolder, "*", SearchOption.AllDirectories))
            File.Copy(name, folder.File(Path.GetRelativePath(_gameDataFolder, name)));
        var changed = folder.File($"Descriptor/{file}.xml");
        var before = File.ReadAllText(changed);
        // Replaces each occurrence of the text, so one case may spoil several places in the file.
        File.WriteAllText(changed, before.Replace(text, wrong));
        // Guards the case itself: if the data change and the text is no longer found, the test
        // fails here instead of checking an unspoilt copy.
        Assert.NotEqual(before, File.ReadAllText(changed));

        // One change may cause several mistakes, so the expected one need only be among them. Even
        // broken XML, as in the stun case, must be reported in the list and not thrown.
        Assert.Contains(DataCheck.Run(folder.Path).Mistakes, mistake => mistake.Contains(expected));
    }

    [Fact]
    public void NamesResourcesThatNobodyMade()
    {
        using var content = new TestFolder();
        Directory.CreateDirectory(content.File("Embeded/World"));
        File.WriteAllText(content.File("Embeded/World/pfDoor.template.xml"), "");
        // The empty template shows that the file's name decides. World/pfDoo is only the beginning
        // of an existing name and still counts as missing, and the answer comes in alphabetical
        // order, not in the order asked.
        Assert.Equal(["Audio/Creak", "World/pfDoo"], ResourceCheck.Missing(content.Path, ["World/pfDoor", "World/pfDoo", "Audio/Creak"]));
    }

    /// <summary>
    /// The compiler fills in the path of this source, so callers must pass no argument. Two folders
    /// up from tests/server is the root.
    /// </summary>
    private static string Repository([CallerFilePath] string thisFile = "") =>
        Path.GetFullPath(Path.Combine(Path.GetDirectoryName(thisFile)!, "../.."));

    /// <summary>
    /// Needs a letter first, so a colour such as "#00FF00" is never taken for a key.
    /// </summary>
    [GeneratedRegex("\"#([A-Za-z]\\w+)\"")]
    private static partial Regex Key();

    /// <summary>
    /// Hex digits in the lengths 3, 4, 6 or 8, so a key of five such letters is still checked.
    /// </summary>
    [GeneratedRegex("^([0-9A-Fa-f]{3,4}|[0-9A-Fa-f]{6}|[0-9A-Fa-f]{8})$")]
    private static partial Regex Colour();
}
