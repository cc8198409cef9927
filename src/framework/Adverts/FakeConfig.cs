namespace Ad.Model;

/// <summary>What the built-in adverts pretend to have; without a section, everything.</summary>
public sealed class FakeConfig(Configuration? section)
{
    public bool HasPageVideo { get; } = section?.GetBoolean("hasPageVideo", true) ?? true;
    public bool HasRewardVideo { get; } = section?.GetBoolean("hasRewardVideo", true) ?? true;
    public bool RewardRequestSuccess { get; } = section?.GetBoolean("rewardRequestSuccess", true) ?? true;
}
