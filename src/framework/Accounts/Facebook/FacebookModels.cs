/*
 * Fills the social models from JSON answers. A user needs an id, while the other fields are looked
 * up without demanding that they exist, and a friend list builds one FacebookUser for each object
 * under "data".
 */
using Newtonsoft.Json.Linq;

namespace Kessor.Auth.Driver.Model;

public sealed class FacebookUser : SocialUser
{
    public override void FromResponse(JObject map)
    {
        Id = map.RequireId();
        FirstName = map["first_name"].Text();
        LastName = map["last_name"].Text();
        GenderString = GenderConverter.FromSocial(map["gender"].Text());
        Link = map["link"].Text();
        BirthdayString = map["birthday"].Text();
        Email = map["email"].Text();
        Picture = map.SelectToken("picture.data.url").Text();
    }
}

public sealed class FacebookFriends : SocialFriends
{
    public override void FromResponse(JObject map)
    {
        // Without "data" the loop runs zero times. Friends isn't cleared first, so a second call
        // on the same object appends.
        foreach (var person in map["data"]?.Children<JObject>() ?? [])
        {
            var friend = new FacebookUser();
            friend.FromResponse(person);
            Friends.Add(friend);
        }
    }
}
