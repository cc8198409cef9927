/*
 * Answers the calls for a player's own profile, for somebody else's and for a change of name. Both
 * lookups end in Profile, but only user/me shows the VIP time, and user/get first asks
 * Acquaintances whether the caller may see that user.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace GameServer;

internal sealed partial class UserCalls(Acquaintances acquaintances, SeasonCalls season)
{
    public void AddTo(CallTable calls)
    {
        // A write, although it answers with a profile, because Me also hands over gifts.
        calls.Add("user/me", CallKind.Write, Me);
        calls.Add("user/get", CallKind.Read, Get);
        calls.Add("user/changeName", CallKind.Write, ChangeName);
    }

    /// <summary>The game loads the profile before the player's belongings, so the gifts of past seasons are added here.</summary>
    private object Me(Call call)
    {
        season.HandOver(call.Db, call.UserId, call.Now);
        return Profile(call, call.UserId, withVip: true);
    }

    private object Get(Call call)
    {
        // NumberStyles.None takes digits only, so "-5", "+5" and " 5" are refused.
        if (!long.TryParse(call.Id("userId"), NumberStyles.None, CultureInfo.InvariantCulture, out var asked))
            throw Call.Bad("userId", "is no id");
        return acquaintances.MayAsk(call.UserId, asked, call.Now)
            ? Profile(call, asked, withVip: false)
            : throw new Refusal(ErrorCode.NotAllowed, "that is somebody else");
    }

    /// <summary>
    /// A name that breaks the rules gets the answer false, not a refusal. "Ann 7" passes; "___", "
    /// Ann" and "Al" don't.
    /// </summary>
    private static object ChangeName(Call call)
    {
        var name = call.Text("name");
        if (name.Length is < 3 or > 16 || !Name().IsMatch(name))
            return false;
        call.Db.Change("UPDATE user SET name = ?2 WHERE id = ?1", call.UserId, name);
        return true;
    }

    /// <summary>
    /// A user without ratings gets 0, because MAX over no rows is NULL. VIP time that has run out
    /// is shown as null, like none at all.
    /// </summary>
    private static object Profile(Call call, long id, bool withVip) => call.Db.Find(
        "SELECT name, role, country, buttons, vip_until, (SELECT MAX(rating) FROM rating WHERE user_id = id) FROM user WHERE id = ?1",
        row => new
        {
            user = new { id, name = row.IsDBNull(0) ? null : row.GetString(0), role = row.GetInt32(1), country = row.GetString(2) },
            vipInfo = withVip && row.GetInt64(4) > call.Now ? new { finishTime = row.GetInt64(4) } : null,
            rating = new { rating = row.IsDBNull(5) ? 0 : row.GetInt32(5) },
            money = new { buttons = row.GetInt32(3) },
        }, id) ?? throw new Refusal(ErrorCode.NoSuchRecord, "there is no such user");

    /// <summary>Letters, digits and underscores, blanks only inside, and not only underscores and blanks.</summary>
    [GeneratedRegex(@"\A(?![_ ]+\z)\w[\w ]+\w\z")]
    private static partial Regex Name();
}
