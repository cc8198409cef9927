/*
 * Adds up the points of a won game from its duration, days, options and finished quests, and
 * scales them by difficulty.
 */
namespace Noxel.Rating;

/// <summary>Calculates the score of a won game.</summary>
public sealed class CalculateRatingService
{
    [Inject] private IoCProvider<RatingDescriptor> _ratingDescriptor = null!;
    [Inject] private IoCProvider<QuestManager> _questManager = null!;
    [Inject] private SessionTimeService _sessionTimeService = null!;

    public RatingModel CalculateRating(GameSession session)
    {
        var values = _ratingDescriptor.Require();
        var duration = _sessionTimeService.SessionDuration;
        var quests = _questManager.Require().GetCompletedQuests();
        var questRating = quests.Sum(quest => values.GetQuestBonus(quest.QuestType));
        // With a MeanTime of 1800 and a duration of 1500 the time gives 300 points; from 1800 on
        // it gives 0, never less.
        var sum = values.DefaultBonus + Math.Max(0, values.MeanTime - duration) + questRating
            + session.Options.Sum(values.GetOptionBonus) + values.DieBonus * session.DayCount;
        // The factor scales the whole sum, and a fraction is rounded up: 1.5 * 1451 = 2176.5 gives
        // 2177.
        return new RatingModel(duration, session.DayCount, session.Level, [.. quests.Where(quest => !quest.Main).Select(quest => quest.QuestType)],
            session.Options, (int)MathF.Ceiling(values.GetDifficultyBonus(session.Level) * sum), questRating);
    }
}
