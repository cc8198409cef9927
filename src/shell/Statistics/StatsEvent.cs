/*
 * Fixes the strings that go into StatsService.LogEvent: an event name from StatsEvent, and names
 * from StatsFields as the keys of the parameter dictionary. PirrowEndpoint sends both in one
 * request. A constant can be renamed freely, but a changed value reaches the server as a different
 * event or parameter.
 */
namespace Noxel.Stats;

/// <summary>What players do, by the names under which the game server stores it.</summary>
public static class StatsEvent
{
    public const string TUTORIAL_COMPLETE = "tutorial.complete";
    public const string TUTORIAL_STEP = "tutorial.step";
    public const string QUEST_STEP = "quest.step";
    public const string QUEST_COMPLETE = "quest.complete";
    /// <summary>
    /// For adverts the constant puts the action first and the value puts it last: FAIL_AD is sent
    /// as "ad.fail".
    /// </summary>
    public const string FAIL_AD = "ad.fail";
    public const string REQUEST_AD = "ad.request";
    public const string SHOW_AD = "ad.show";
    public const string NO_AD = "ad.noAd";
    public const string TOOL_TAKE = "tool.take";
    public const string TOOL_DROP = "tool.drop";
    public const string TOOL_USE = "tool.use";
    public const string CRAFT = "craft.crafted";
}

/// <summary>The parameters of events.</summary>
public static class StatsFields
{
    public const string STEP = "step";
    public const string TUTORIAL_ID = "tutorialId";
    public const string TIME = "time";
    public const string LIVES = "lives";
    public const string DIFFICULTY = "difficulty";
    public const string SCENARIO = "scenario";
    /// <summary>
    /// The key sent is "quest", without the word "type" that the constant has.
    /// </summary>
    public const string QUEST_TYPE = "quest";
    public const string CONTAINER_ID = "containerId";
    public const string AD_TYPE = "adType";
    public const string REWARD_ID = "rewardId";
    public const string BONUS_LIFE = "bonusLife";
    public const string TOOL_ID = "toolId";
    public const string TOOL_TYPE = "toolType";
    public const string LANG = "lang";
}
