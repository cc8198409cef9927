namespace Noxel.Stats;

/// <summary>What players do, by the names that the game server files it under.</summary>
public static class StatsEvent
{
    public const string TUTORIAL_COMPLETE = "tutorial.complete";
    public const string TUTORIAL_STEP = "tutorial.step";
    public const string QUEST_STEP = "quest.step";
    public const string QUEST_COMPLETE = "quest.complete";
    public const string FAIL_AD = "ad.fail";
    public const string REQUEST_AD = "ad.request";
    public const string SHOW_AD = "ad.show";
    public const string NO_AD = "ad.noAd";
    public const string TOOL_TAKE = "tool.take";
    public const string TOOL_DROP = "tool.drop";
    public const string TOOL_USE = "tool.use";
    public const string CRAFT = "craft.crafted";
}
