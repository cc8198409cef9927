/*
 * Turns what happens to adverts into statistics events, as extension methods of StatsService. Page
 * and rewarded adverts share the request and show events, so every event carries the advert type
 * to tell them apart.
 */
namespace Noxel.Advert;

/// <summary>The events that adverts report.</summary>
internal static class AdStats
{
    private const string Page = "page";
    private const string Reward = "reward";

    public static void PageRequested(this StatsService stats) => stats.LogEvent(StatsEvent.REQUEST_AD, OfPage());

    public static void PageShown(this StatsService stats) => stats.LogEvent(StatsEvent.SHOW_AD, OfPage());

    public static void PageFailed(this StatsService stats, string language) => stats.LogEvent(StatsEvent.FAIL_AD, OfPage(language));

    /// <summary>
    /// Means that the provider had nothing to show, while FAIL_AD above means that showing was
    /// tried and failed.
    /// </summary>
    public static void PageMissing(this StatsService stats, string language) => stats.LogEvent(StatsEvent.NO_AD, OfPage(language));

    public static void RewardRequested(this StatsService stats) => stats.LogEvent(StatsEvent.REQUEST_AD, OfReward());

    /// <summary>
    /// Adds the id to the common reward fields: "suggestAd" gives a SHOW_AD event with type
    /// "reward" and that id.
    /// </summary>
    public static void RewardPaid(this StatsService stats, string adId) =>
        stats.LogEvent(StatsEvent.SHOW_AD, new Dictionary<string, object>(OfReward()) { [StatsFields.REWARD_ID] = adId });

    private static Dictionary<string, object> OfPage() => new() { [StatsFields.AD_TYPE] = Page };

    private static Dictionary<string, object> OfPage(string language) => new() { [StatsFields.AD_TYPE] = Page, [StatsFields.LANG] = language };

    private static Dictionary<string, object> OfReward() => new() { [StatsFields.AD_TYPE] = Reward };
}
