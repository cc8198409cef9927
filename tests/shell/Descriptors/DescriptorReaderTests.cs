/*
 * Checks DescriptorReader against the server's own descriptor files and against short texts
 * written here. Names joins the keys of the single and collection types, and each key is also the
 * name of an XML file in the server's data folder. The remaining tests pin down defaults, absent
 * values, duplicates and refusals, mostly through Read, which takes a text as a GameDescriptor.
 */
using System.Xml.Linq;
using GameServer;

namespace Noxel.Tests.Shell;

public class DescriptorReaderTests
{
    private static readonly string _gameDataFolder = Path.Combine(new ServerOptions().GameDataFolder, "Descriptor");

    public static TheoryData<string> Names => [.. Descriptors.Singles.Keys, .. Descriptors.Collections.Keys];

    [Theory]
    [MemberData(nameof(Names))]
    public void The_game_can_read_what_its_server_sends(string name)
    {
        var text = File.ReadAllText(Path.Combine(_gameDataFolder, name + ".xml"));
        // The collection's result is keyed, so an id used twice in a file would make its count
        // smaller than the number of elements and fail the test.
        if (Descriptors.Singles.TryGetValue(name, out var record)) Assert.IsType(record, DescriptorReader.ReadSingle(text, record));
        else Assert.Equal(XElement.Parse(text).Elements().Count(), DescriptorReader.ReadCollection(text, Descriptors.Collections[name]).Count);
    }

    [Fact]
    public void A_record_gets_its_attributes_lists_and_children()
    {
        var game = Read("""
            <game defaultLevel="normal" unknown="1">
              <level id="hard" options="oneLife TRAP_KILLS" locked=""><monster speed="2.5" viewAngle="110" enabled="1"/></level>
              <level id="EASY"><condition type="levelCompleted"><param name="difficulty" value="hard"/></condition><other/></level>
              <level id="hard"/>
            </game>
            """);
        // "normal" matches the enum despite its lower case, the unknown attribute does no harm,
        // and the two absent attributes yield PRACTICE and 0.
        Assert.Equal((LevelDifficulty.NORMAL, LevelDifficulty.PRACTICE, 0), (game.DefaultDifficulty, game.FirstRunLevel, game.PlayerLivesCount));
        // Both "hard" levels stay in the list, but the lookups below find the first, which has the
        // options and the monster.
        Assert.Equal([LevelDifficulty.HARD, LevelDifficulty.EASY, LevelDifficulty.HARD], game.CollectLevelDifficulty());
        Assert.Equal([LevelOption.ONE_LIFE, LevelOption.TRAP_KILLS], game.GetLevelOptions(LevelDifficulty.HARD));
        // An empty attribute gives an empty list, while an absent attribute or level gives null.
        Assert.Equal([], game.GetLockedLevelOptions(LevelDifficulty.HARD));
        Assert.Null(game.GetLevelOptions(LevelDifficulty.EASY));
        Assert.Null(game.GetLevelOptions(LevelDifficulty.EXTREME));
        Assert.Throws<KeyNotFoundException>(() => game.RequireLevelDescriptor(LevelDifficulty.EXTREME));
        var monster = game.RequireLevelDescriptor(LevelDifficulty.HARD).MonsterDescriptor!;
        Assert.Equal((2.5f, 110, true, false), (monster.Speed, monster.ViewAngle, monster.Enabled, monster.CanHearPlayer));
        var condition = Assert.Single(game.RequireLevelDescriptor(LevelDifficulty.EASY).Conditions);
        Assert.Equal((ConditionType.LEVEL_COMPLETED, "hard"), (condition.Type, condition.Require("difficulty")));
    }

    /// <summary>
    /// In turn: another root element, a word in place of a number, a misspelt option, and a
    /// document type declaration.
    /// </summary>
    [Theory]
    [InlineData("<player/>")]
    [InlineData("""<game playerLivesCount="many"/>""")]
    [InlineData("""<game><level id="easy" options="oneLive"/></game>""")]
    [InlineData("""<!DOCTYPE game [<!ENTITY a "b">]><game/>""")]
    public void A_wrong_text_is_refused_whole(string text) => Assert.ThrowsAny<Exception>(() => Read(text));

    [Fact]
    public void A_collection_has_its_order_and_may_hold_comments()
    {
        var tips = DescriptorReader.ReadCollection("""
            <any><!-- for beginners --><tip id="a" duration="1"/><tip id="b" duration="2.5"/><tip id="a" duration="3"/></any>
            """, typeof(TipsDescriptor));
        // The repeated "a" keeps its first place but takes the last value: 1, then 3, still ahead
        // of "b".
        Assert.Equal([("a", 3f), ("b", 2.5f)], tips.Select(tip => (tip.Key, ((TipsDescriptor)tip.Value).Time)));
        Assert.Throws<FormatException>(() => DescriptorReader.ReadCollection("<any><tip/></any>", typeof(TipsDescriptor)));
    }

    private static GameDescriptor Read(string text) => (GameDescriptor)DescriptorReader.ReadSingle(text, typeof(GameDescriptor));
}
