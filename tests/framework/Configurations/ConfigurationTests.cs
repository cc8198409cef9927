/*
 * Checks how XML becomes a tree of values that is read by dotted paths such as "c.d". Load parses
 * a text and fills a new Configuration, and _config is one small tree built anew for each test.
 * The tests read it, convert its texts, override it with a second tree and write it back to XML.
 */
using System.Xml;

namespace Framework.Tests.Configurations;

public class ConfigurationTests
{
    private readonly Configuration _config = Load("""<config><!-- note --><a x="1"/><b>2</b><b>3</b><c><d>4</d></c><e/></config>""");

    [Fact]
    public void Elements_and_attributes_become_a_tree()
    {
        Assert.Equal("1", _config.GetConfiguration("a")!.GetString("x"));
        Assert.Equal(["2", "3"], _config.GetList<string>("b"));
        Assert.Equal("4", _config.GetString("c.d"));
        Assert.Equal("", _config.GetString("e"));
        // The empty path gives the joined text of the elements, 2, 3 and 4; the attribute's 1 is
        // not part of it.
        Assert.Equal("234", _config.GetString(""));
        Assert.Equal(["", "a", "b", "c", "e"], _config.GetNames());
    }

    [Fact]
    public void What_is_missing_or_of_another_kind_gives_the_default()
    {
        // "b" occurs twice and is therefore a list, which is no single number, so the default 9 is
        // returned.
        Assert.Equal(9, _config.GetInt("b", 9));
        Assert.Equal("none", _config.GetString("c.z.y", "none"));
        Assert.Equal("none", _config.GetString("z.y", "none"));
        Assert.Null(_config.GetValue("b.x"));
        Assert.Null(_config.GetValue("c..d"));
        Assert.Empty(_config.GetList("z"));
        // A name that occurs once still gives a list, here with one entry.
        Assert.IsType<Configuration>(Assert.Single(_config.GetList("c")));
        Assert.Throws<InvalidCastException>(() => _config.GetList<Configuration>("b"));
    }

    [Fact]
    public void Texts_are_converted_strictly_and_without_regard_to_the_device_language()
    {
        // "big" exceeds the int maximum of 2147483647 but fits a long, and 1e40 exceeds the float
        // maximum of about 3.4e38. Spaces around a value are ignored, and the comma in "1,000.5"
        // separates thousands.
        var config = Load("<config><yes> TRUE </yes><one>1</one><big>99999999999</big><f>1.5e2</f><g>1,000.5</g><n> -7 </n><huge>1e40</huge></config>");
        Assert.True(config.GetBoolean("yes"));
        Assert.Throws<FormatException>(() => config.GetBoolean("one"));
        Assert.Throws<OverflowException>(() => config.GetInt("big"));
        Assert.Throws<OverflowException>(() => config.GetFloat("huge"));
        Assert.Equal(99999999999, config.GetLong("big"));
        Assert.Equal((150f, 1000.5f, -7), (config.GetFloat("f"), config.GetFloat("g"), config.GetInt("n")));
    }

    [Fact]
    public void Bad_documents_are_refused()
    {
        Assert.Throws<NullReferenceException>(() => Load("<other/>"));
        // Two child elements of one name form a list, but an attribute and a child of the same
        // name clash.
        Assert.Throws<ArgumentException>(() => Load("""<config><a x="1"><x>2</x></a></config>"""));
        Assert.Throws<XmlException>(() => Load("""<!DOCTYPE config [<!ENTITY e "x">]><config>&e;</config>"""));
    }

    [Fact]
    public void Overriding_replaces_whole_values_and_copies_them()
    {
        var change = Load("<config><c><e>5</e></c><new>6</new></config>");
        _config.Override(change);
        // "c" is replaced as a whole and not merged, so its old "d" is gone while "a" stays.
        Assert.Null(_config.GetString("c.d"));
        Assert.Equal("5", _config.GetString("c.e"));
        Assert.Equal("6", _config.GetString("new"));
        Assert.Equal("1", _config.GetString("a.x"));
        change.GetConfiguration("c")!.SetValue("e", 7);
        Assert.Equal("5", _config.GetString("c.e"));
    }

    [Fact]
    public void A_written_tree_reads_the_same()
    {
        _config.SetValue("n", null);
        // The attribute x is written as a child element and the note is lost. Null and empty
        // values look alike in the result.
        Assert.Equal("<config><a><x>1</x></a><b>2</b><b>3</b><c><d>4</d></c><e></e><n></n></config>", _config.ToString());
        Assert.Equal("4", Load(_config.ToString()).GetString("c.d"));
    }

    private static Configuration Load(string xml)
    {
        var config = new Configuration();
        config.LoadXml(XmlUtils.Parse(xml));
        return config;
    }
}
