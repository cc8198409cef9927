namespace Noxel.Condition;

/// <summary>The season is on, its first and last second included.</summary>
public class ChristmasChecker : ConditionChecker
{
    [Inject] private ChristmasChallengeDescriptor _challenge = null!;
    [Inject] private ServerTimeService _serverTimeService = null!;

    protected override bool IsAllowed(string? objectId) =>
        _challenge.Active && _serverTimeService.CurrentServerTime is var now && _challenge.StartDate <= now && now <= _challenge.EndDate;
}

public sealed class NotChristmasChecker : ChristmasChecker
{
    protected override bool IsAllowed(string? objectId) => !base.IsAllowed(objectId);
}

/// <summary>The player can still reach a level of the season, or there is no season.</summary>
public sealed class ChristmasChallengeNotCompletedChecker : ConditionChecker
{
    [Inject] private ChristmasChallengeService _challengeService = null!;

    protected override bool IsAllowed(string? objectId) => !_challengeService.IsChallengeCompleted();
}
