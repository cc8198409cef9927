/*
 * Checks the bad-word service against a real XML file in the test's data folder. Configure writes
 * the four switches, has the service load them and then adds one word list and one domain list;
 * after that a test asks Contains or ReplaceAll. The service and Words.xml are shared by the steps
 * of a test, so the file has to be written before the service reads it.
 */
using Framework.Tests;

namespace Noxel.Tests.Accounts;

public class BadWordTests : HostFixture
{
    private readonly BadWordService _service = new();

    /// <summary>Holds one file; each test writes its own text into it.</summary>
    protected override string ContentFolder
    {
        get
        {
            Directory.CreateDirectory(Path.Combine(DataFolder, "Configs"));
            // Needs the folder created just above. Reading the property again empties a
            // configuration written earlier.
            Write("");
            return DataFolder;
        }
    }

    /// <summary>
    /// The limits are 3 capitals and 2 marks: "MYNAME" has six capitals, "MyName" two, "why?!?!"
    /// four marks. "R0TT3N" also has four capitals, so it doesn't prove the leet rule by itself.
    /// </summary>
    [Theory]
    [InlineData("Rosebud", false)]
    [InlineData("a rotten egg", true)]
    [InlineData("R0TT3N", true)]
    [InlineData("come to house.com", true)]
    [InlineData("MYNAME", true)]
    [InlineData("MyName", false)]
    [InlineData("why?!?!", true)]
    public void Names_are_checked_for_all_that_is_switched_on(string name, bool refused)
    {
        Configure("true", "true", "true", "true");
        Assert.Equal(refused, _service.Contains(name));
    }

    [Fact]
    public void A_check_that_is_switched_off_refuses_nothing()
    {
        Configure("false", "true", "false", "false");
        Assert.False(_service.Contains("rotten ROTTEN ?!?!?!"));
        Assert.True(_service.Contains("house.com"));
    }

    [Fact]
    public void Bad_parts_can_be_covered()
    {
        Configure("true", "true", "false", "false");
        Assert.Equal("a ###### egg, ######", _service.ReplaceAll("a rotten egg, r0tten"));
    }

    [Fact]
    public void A_text_that_takes_too_long_to_check_is_refused()
    {
        Configure("true", "true", "true", "true");
        // Nested repeats backtrack exponentially on 60 letters followed by "!". One mark is below
        // the limit and there are no capitals, so the refusal comes from the overlong check.
        _service.AddLTRSource("slow", new TextAsset("slow", "(a+)+$"));
        Assert.True(_service.Contains(new string('a', 60) + "!"));
    }

    [Theory]
    [InlineData("<config><managers><badWordManager active='true'/></managers></config>", "The section 'capsManager' is missing")]
    [InlineData("<config>", "read bad word config error! Path=")]
    public void A_broken_configuration_fails_with_a_clear_message(string config, string message)
    {
        Write(config);
        Assert.Contains(message, Assert.Throws<InvalidDataException>(() => _service.Configure("Configs/Words")).Message);
        Assert.Equal("Not found bad word config! Path=Configs/None",
            Assert.Throws<FileNotFoundException>(() => _service.Configure("Configs/None")).Message);
    }

    private void Configure(string words, string domains, string capitals, string punctuation)
    {
        Write($"""
            <config replaceChar="#"><managers>
              <badWordManager active="{words}" replaceLeet="true"/>
              <domainManager><active>{domains}</active></domainManager>
              <capsManager active="{capitals}"><charsCount>3</charsCount></capsManager>
              <puncManager active="{punctuation}" charsCount="2"/>
            </managers></config>
            """);
        _service.Configure("Configs/Words");
        // The blank line must not become a pattern, as an empty one would match "Rosebud" too.
        _service.AddLTRSource("words", new TextAsset("words", "rotten\n\ngr[ae]y\n"));
        _service.AddDomainSource("domains", new TextAsset("domains", @"\w\.com"));
    }

    private void Write(string config) => File.WriteAllText(Path.Combine(DataFolder, "Configs", "Words.xml"), config);
}
