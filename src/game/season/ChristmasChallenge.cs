namespace Noxel.Christmas;

/// <summary>How far the player has come in the season's challenge, as the server knows it.</summary>
public sealed class ChristmasChallenge
{
    public int Level { get; set; }
    public int Progress { get; set; }

    /// <summary>How far the tree has grown, from 1 to 6.</summary>
    public int ChristmasTreeLevel { get; set; }

    /// <summary>The gifts that were taken. An answer may leave them out.</summary>
    public List<ChristmasChallengeLog>? ChristmasChallengeLog { get; set; }

    public bool HasGift(string awardId) => ChristmasChallengeLog?.Exists(gift => gift.AwardId == awardId) ?? false;
}

public sealed class ChristmasChallengeLog
{
    public string AwardId { get; init; } = "";
    public AwardType AwardType { get; init; }
    public int Level { get; init; }
}

/// <summary>How a season ended for the player.</summary>
public sealed class ChristmasResultDto
{
    public int Progress { get; init; }
    public int Level { get; init; }
}

/// <summary>Whether the season has been announced to the player on this device.</summary>
public sealed class ChristmasTreeBanner
{
    public bool ShowedDialog { get; set; }
}

/// <summary>Whether the player has reached a level of the season since he last looked at its dialog.</summary>
public sealed class ChristmasTreeLevelUp
{
    public bool NeedShowDialog { get; set; }
}

public sealed class ChristmasTreeBannerRepository() : DereDud.Repository.LocalPrefsSingleRepository<ChristmasTreeBanner>("christmasBaner")
{
    public ChristmasTreeBanner GetOrCreate()
    {
        if (!Exists()) Set(new ChristmasTreeBanner());
        return Require();
    }
}

public sealed class ChristmasTreeLevelUpRepository() : DereDud.Repository.LocalPrefsSingleRepository<ChristmasTreeLevelUp>("levelUp")
{
    public ChristmasTreeLevelUp GetOrCreate()
    {
        if (!Exists()) Set(new ChristmasTreeLevelUp());
        return Require();
    }
}
