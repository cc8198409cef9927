/*
 * Answers the calls for feature flags, server time and game data. The data go out as XML texts
 * keyed by file name, mostly as GameData holds them. Two of them can be rewritten for each
 * request: the season gets its current dates, and the adverts get a short cooldown unless adverts
 * are off. Time and Load refuse an outdated game before they answer.
 */
using System.Globalization;
using System.Text.Json.Nodes;
using System.Xml.Linq;

namespace GameServer;

/// <summary>What every game loads when it starts.</summary>
internal sealed class DataCalls(GameData data, SeasonCalendar seasons, ServerOptions options, ServerLog log)
{
    private const string SeasonDescriptor = "christmasChallenge";
    private const string AdvertDescriptor = "sessionAd";
    private const int TrialAdvertSeconds = 60;

    public void AddTo(CallTable calls)
    {
        calls.Add("feature/load", CallKind.Read, _ => Features());
        calls.Add("time/time", CallKind.Free, Time);
        calls.Add("descriptor/load", CallKind.Read, Load);
        calls.Add("pushNotification/saveToken", CallKind.Read, _ => null);
    }

    /// <summary>Features that need an outside service are on if this server imitates the service.</summary>
    private JsonNode Features()
    {
        // Parsed anew for each call, so switching a flag on changes only this answer and not the
        // loaded data.
        var features = JsonNode.Parse(data.Features.GetRawText())!;
        if (options.DevAccounts)
            SwitchOn("topFriends");
        if (options.Adverts != AdvertMode.Off)
            SwitchOn("rewardResurrect");
        return features;

        // Single throws unless exactly one flag has this id, so features.json must keep both ids
        // that are switched on here.
        void SwitchOn(string id) => features["featureFlags"]!.AsArray().Single(flag => (string?)flag!["id"] == id)!["enabled"] = true;
    }

    private object Time(Call call)
    {
        Versions.Check(call, options.MinVersion);
        return call.Now;
    }

    private object Load(Call call)
    {
        Versions.Check(call, options.MinVersion);
        return new
        {
            encrypted = false,
            collectionsData = Texts(call, "collectionsAsString", GameData.Collections),
            descriptorsData = Texts(call, "descriptorsAsString", GameData.Singles),
        };
    }

    private Dictionary<string, string> Texts(Call call, string field, string[] known)
    {
        // Intersect drops unknown names and also repeated ones, so ToDictionary can't meet the
        // same key twice.
        var asked = call.Text(field).Split(',', StringSplitOptions.RemoveEmptyEntries);
        var texts = asked.Intersect(known).ToDictionary(name => name, name => name switch
        {
            SeasonDescriptor => WithDates(call),
            AdvertDescriptor when options.Adverts != AdvertMode.Off => WithAdvertsSoon(),
            _ => data.Texts[name],
        });
        if (texts.Count < asked.Length)
            log.Note($"{asked.Length - texts.Count} of the names in {field} are unknown");
        return texts;
    }

    /// <summary>A tester shouldn't have to play for ten minutes before the first advert comes.</summary>
    private string WithAdvertsSoon()
    {
        // Works on a copy, because the root belongs to the loaded data and must keep its own
        // cooldowns.
        var adverts = new XElement(data.Root(AdvertDescriptor));
        foreach (var level in adverts.Elements())
            level.SetAttributeValue("cooldown", TrialAdvertSeconds);
        return adverts.ToString(SaveOptions.DisableFormatting);
    }

    private string WithDates(Call call)
    {
        var season = seasons.Latest(call.Db, call.Now);
        var descriptor = new XElement(data.Root(SeasonDescriptor));
        // Without a season both dates are 0 and active is "false", so the attributes are there in
        // either case.
        descriptor.SetAttributeValue("startDate", (season?.Start ?? 0).ToString(CultureInfo.InvariantCulture));
        descriptor.SetAttributeValue("endDate", (season?.End ?? 0).ToString(CultureInfo.InvariantCulture));
        descriptor.SetAttributeValue("active", season != null ? "true" : "false");
        return descriptor.ToString(SaveOptions.DisableFormatting);
    }
}
