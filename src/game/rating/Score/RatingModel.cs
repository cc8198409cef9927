namespace Noxel.Rating;

/// <summary>The result of a won game.</summary>
/// <param name="GameTime">In seconds.</param>
/// <param name="AdditionalQuests">The finished quests that were not needed to escape.</param>
/// <param name="QuestRating">The part of the rating that all quests gave.</param>
public sealed record RatingModel(
    int GameTime, int GameDays, LevelDifficulty Difficulty, List<QuestType> AdditionalQuests, List<LevelOption> LevelOptions, int Rating, int QuestRating)
{
    public string AdditionalQuestsAsString => string.Join(',', AdditionalQuests.Select(quest => quest.GetName()));
    public string LevelOptionsAsString => string.Join(',', LevelOptions.Select(option => option.GetName()));
}
