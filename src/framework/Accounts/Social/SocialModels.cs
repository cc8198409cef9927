using Newtonsoft.Json.Linq;

namespace Kessor.Auth.Driver.Model;

/// <summary>An answer of a social network, filled from its JSON.</summary>
public interface ISocialResponse
{
    void FromResponse(JObject map);
}

/// <summary>A person in a social network. What the network doesn't tell is null or empty.</summary>
public class SocialUser : ISocialResponse
{
    public string? Id { get; set; }
    public string? FirstName { get; set; }
    public string? LastName { get; set; }
    public string? Email { get; set; }

    /// <summary>The address of the picture.</summary>
    public string? Picture { get; set; }

    /// <summary>The address of the profile.</summary>
    public string? Link { get; set; }
    public string? GenderString { get; set; }
    public string? BirthdayString { get; set; }
    public string? City { get; set; }
    public string? Country { get; set; }
    public string? HomePhone { get; set; }
    public string? MobilePhone { get; set; }

    public virtual void FromResponse(JObject map)
    {
    }

    /// <summary>The values by the names under which they are sent to the game server.</summary>
    public OrderedDictionary<string, string?> ToMap() => new()
    {
        ["socialId"] = Id,
        ["firstName"] = FirstName,
        ["lastName"] = LastName,
        ["gender"] = GenderString,
        ["birthday"] = BirthdayString,
        ["city"] = City,
        ["country"] = Country,
        ["email"] = Email,
        ["picture"] = Picture,
        ["link"] = Link,
        ["homePhone"] = HomePhone,
        ["mobilePhone"] = MobilePhone,
    };

    public override string ToString() => string.Join(", ", ToMap().Select(entry => $"{entry.Key}={entry.Value}"));
}

public class SocialFriends : ISocialResponse
{
    public List<SocialUser> Friends { get; } = [];

    public virtual void FromResponse(JObject map)
    {
    }

    public override string ToString() => $"SocialFriends[{string.Concat(Friends)}]";
}

public class SocialGroups : ISocialResponse
{
    public List<string> Groups { get; } = [];

    public virtual void FromResponse(JObject map)
    {
    }

    public override string ToString() => $"SocialGroups[{string.Concat(Groups)}]";
}

/// <summary>Translates each network's word or number for a gender into the game's own.</summary>
public static class GenderConverter
{
    public const string MALE_GENDER_STRING = "male";
    public const string FEMALE_GENDER_STRING = "female";
    public const string UNKNOWN_GENDER_STRING = "unknown";

    public static string FromSocial(string text) => text switch
    {
        "male" or "2" => MALE_GENDER_STRING,
        "female" or "1" => FEMALE_GENDER_STRING,
        _ => UNKNOWN_GENDER_STRING,
    };
}

internal static class SocialJson
{
    /// <summary>The value as text, even if it is a number; empty when it is missing.</summary>
    public static string Text(this JToken? value) => value is JValue { Value: not null } ? value.ToString() : "";

    public static string RequireId(this JObject map) =>
        map["id"].Text() is { Length: > 0 } id ? id : throw new InvalidDataException("The network sent a person without id");
}
