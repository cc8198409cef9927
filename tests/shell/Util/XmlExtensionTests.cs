/*
 * Checks the extension methods that write typed attributes to an XML element and read them back,
 * and those that map enumeration values to their names in files. The constructor gives the
 * document a root element, and the tests write attributes to it and read them from it in memory.
 * The cases cover round trips, defaults for missing or unusual values, and the errors raised when
 * no default is given.
 */
using System.Xml;
using Vantor.Qor.Client.Util;

namespace Noxel.Tests.Shell.Util;

public class XmlExtensionTests
{
    /// <summary>
    /// The test framework creates a new instance of the class for each test, so attributes written
    /// by one test are not seen by another.
    /// </summary>
    private readonly XmlDocument _document = new();

    public XmlExtensionTests() => _document.NewXmlWithRootItem("record");

    private XmlElement Node => _document.FindFirstXmlElement()!;

    [Fact]
    public void What_was_written_can_be_read()
    {
        Node.AddAttribute("text", "a<b");
        // 1L << 40 is 1,099,511,627,776, too large for an int, so reading it through a narrower
        // type would be noticed.
        Node.AddAttribute("long", 1L << 40);
        Node.AddAttribute("float", 1.5f);
        Node.AddAttribute("yes", true);
        Node.AddAttribute("bytes", new byte[] { 1, 2 });
        Node.AddAttribute("map", new Dictionary<string, string> { ["key"] = "a & b" });
        Node.AddAttribute("option", "ONE_LIFE");
        Assert.Equal(("a<b", 1L << 40, 1.5f, true),
            (Node.GetStringAttribute("text"), Node.GetLongAttribute("long"), Node.GetFloatAttribute("float"), Node.GetBoolAttribute("yes")));
        Assert.Equal([1, 2], Node.GetByteArrayAttribute("bytes"));
        Assert.Equal("a & b", Node.GetDictionaryAttribute("map")["key"]);
        Assert.Equal(LevelOption.ONE_LIFE, Node.GetEnumAttribute<LevelOption>("option"));
    }

    [Fact]
    public void Missing_and_unusual_values_give_defaults_or_errors()
    {
        // A comment node has no attributes at all, and reading one from it still gives the
        // default.
        Assert.Equal("none", _document.CreateComment("text").GetStringAttribute("id", "none"));
        Node.AddAttribute("flag", "True");
        Node.AddAttribute("empty", "");
        // The default is true, so the false result comes from the attribute: "True" with a capital
        // is present but doesn't count as true.
        Assert.False(Node.GetBoolAttribute("flag", true));
        Assert.Equal(7, Node.GetIntAttribute("absent", 7));
        // An empty attribute is treated like a missing one when a default is given; without a
        // default it is an error.
        Assert.Equal(LevelOption.TRAP_KILLS, Node.GetEnumAttribute("empty", LevelOption.TRAP_KILLS));
        Assert.Throws<ArgumentException>(() => Node.GetEnumAttribute<LevelOption>("empty"));
    }

    [Fact]
    public void Enumeration_values_have_names_in_files()
    {
        Assert.Equal(LevelOption.ONE_LIFE, EnumExtension.GetValueFromXmlAttribute<LevelOption>("oneLife"));
        Assert.Equal(LevelOption.ONE_LIFE, EnumExtension.GetValueFromXmlAttribute<LevelOption>("ONE_LIFE"));
        // Both the file name oneLife and the member name ONE_LIFE are accepted, but not a spelling
        // that only resembles them.
        Assert.StartsWith("Not found.", Assert.Throws<ArgumentException>(() => EnumExtension.GetValueFromXmlAttribute<LevelOption>("ONELIFE")).Message);
        // The two names differ: GetName gives the member name in lower case, GetXmlAttributeName
        // the one used in files. The value 6 has no name and gives an empty string instead of an
        // error.
        Assert.Equal(("one_life", "oneLife", ""),
            (EnumExtension.GetName(LevelOption.ONE_LIFE), LevelOption.ONE_LIFE.GetXmlAttributeName(), EnumExtension.GetName((LevelOption)6)));
    }
}
