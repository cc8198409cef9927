/*
 * Checks how ConditionService judges the conditions on the state of the game. Each test builds
 * descriptors from a short text with Condition and hands them to the service.
 * GetDenyConditionTypes returns the types of the conditions that aren't met, and CheckConditions
 * is used for those that can't be judged at all.
 */
using Noxel.Condition;
using Noxel.Condition.Descriptor;
using Noxel.Descriptor;
using Noxel.Tests.World;

namespace Noxel.Tests.Session;

public class ConditionTests() : LevelFixture("")
{
    /// <summary>
    /// Semicolons part the parameters, while a comma belongs to the value: "difficulty=easy,
    /// normal" is one parameter that names two levels.
    /// </summary>
    [Theory]
    [InlineData(ConditionType.LEVEL_DIFFICULTY, "difficulty=easy, normal", true)]
    [InlineData(ConditionType.LEVEL_DIFFICULTY, "difficulty=hard", false)]
    [InlineData(ConditionType.LEVEL_OPTION, "option=oneLife;enabled=True", true)]
    [InlineData(ConditionType.LEVEL_OPTION, "option=trapKills;enabled=true", false)]
    [InlineData(ConditionType.LEVEL_OPTION, "option=trapKills;enabled=false", true)]
    [InlineData(ConditionType.TUTORIAL, "enabled=true", true)]
    [InlineData(ConditionType.QUEST, "type=darkBook;complete=false", true)]
    [InlineData(ConditionType.QUEST, "type=darkBook;complete=true", false)]
    [InlineData(ConditionType.LEVEL_COMPLETED, "difficulty=extreme", false)]
    [InlineData(ConditionType.PLATFORM, "deniedPlatforms=ios, android", true)]
    [InlineData(ConditionType.PLATFORM, "deniedPlatforms=windows", false)]
    [InlineData(ConditionType.CHRISTMAS_CHALLENGE, "", false)]
    [InlineData(ConditionType.NOT_CHRISTMAS_CHALLENGE, "", true)]
    public void Conditions_ask_the_game(ConditionType type, string parameters, bool allowed)
    {
        // The rows rely on this state. ONE_LIFE is set and trapKills isn't, so trapKills passes
        // only with enabled=false.
        Session.Options.Add(LevelOption.ONE_LIFE);
        (Session.NeedTutorial, Session.PlayerLivesCount, Session.MaxPlayerLivesCount) = (true, 4, 5);
        // A condition that is met adds nothing to the list, so an empty list means that all is
        // allowed.
        Assert.Equal(allowed ? [] : [type], Get<ConditionService>().GetDenyConditionTypes([Condition(type, parameters)], null));
    }

    [Fact]
    public void All_reasons_are_told_in_order_and_a_condition_that_makes_no_sense_is_an_error()
    {
        var conditions = Get<ConditionService>();
        var (level, platform) = (Condition(ConditionType.LEVEL_DIFFICULTY, "difficulty=hard"), Condition(ConditionType.PLATFORM, "deniedPlatforms=windows"));
        // The same platform condition given twice is told twice: the result follows the input one
        // by one and isn't made unique.
        Assert.Equal([ConditionType.LEVEL_DIFFICULTY, ConditionType.PLATFORM, ConditionType.PLATFORM], conditions.GetDenyConditionTypes([level, platform, platform], null));
        Assert.ThrowsAny<Exception>(() => conditions.CheckConditions([Condition(ConditionType.NONE, "")], null));
        // A missing parameter throws and doesn't count as a refusal, so a mistake in the data
        // can't pass for a locked item.
        Assert.Equal("Value with name =enabled not exist.",
            Assert.Throws<ArgumentException>(() => conditions.CheckConditions([Condition(ConditionType.TUTORIAL, "")], null)).Message);
    }

    /// <summary>
    /// Empty entries are removed so that "" gives no parameters. Otherwise it would yield one part
    /// without a value, and pair[1] would be out of range. Each entry that remains needs an equals
    /// sign.
    /// </summary>
    private static ConditionDescriptor Condition(ConditionType type, string parameters) => new()
    {
        Type = type,
        ConditionParameters = [.. parameters.Split(';', StringSplitOptions.RemoveEmptyEntries).Select(text => text.Split('='))
            .Select(pair => new ConditionParameter { ParameterName = pair[0], ParameterValue = pair[1] })],
    };
}
