/*
 * Names the keys of the parameter dictionary that StatsService.LogEvent passes on to the server,
 * so a changed value changes what is sent.
 */
namespace Noxel.Stats;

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
    /// Sent as "quest", unlike TOOL_TYPE, whose value keeps the word "type".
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
