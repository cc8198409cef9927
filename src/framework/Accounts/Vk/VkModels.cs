using Newtonsoft.Json.Linq;

namespace Kessor.Auth.Driver.Model;

public interface IVkResponse : ISocialResponse;

public sealed class VkUser : SocialUser, IVkResponse
{
    public override void FromResponse(JObject map)
    {
        var user = map["response"] is JArray people ? people.OfType<JObject>().FirstOrDefault() ?? [] : map;
        Id = user.RequireId();
        FirstName = user["first_name"].Text();
        LastName = user["last_name"].Text();
        GenderString = GenderConverter.FromSocial(user["sex"].Text());
        BirthdayString = user["bdate"].Text();
        City = user.SelectToken("city.title").Text();
        Country = user.SelectToken("country.title").Text();
        MobilePhone = user["mobile_phone"].Text();
        HomePhone = user["home_phone"].Text();
        Picture = user["photo_big"].Text();
        Email = "";
    }
}

public sealed class VkFriends : SocialFriends, IVkResponse
{
    public override void FromResponse(JObject map)
    {
        foreach (var person in map.SelectToken("response.items")?.Children<JObject>() ?? [])
        {
            var friend = new VkUser();
            friend.FromResponse(person);
            Friends.Add(friend);
        }
    }
}

public sealed class VkGroups : SocialGroups, IVkResponse
{
    public override void FromResponse(JObject map) => Groups.AddRange((map.SelectToken("response.items")?.Children() ?? []).Select(group => group.Text()));
}
