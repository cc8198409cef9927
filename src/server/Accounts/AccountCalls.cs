/*
 * Handles the sign-in calls and the linking of outside accounts to users. AddTo enters the
 * handlers in the call table. Except for Login, which takes a password, and Detach, they first let
 * IsProven check the account that the call names, then ask Owner which user has it. Link writes
 * the tie between account and user, and Welcome builds the answer with credentials and a new
 * token.
 */
using System.Globalization;

namespace GameServer;

/// <summary>
/// The numbers are stored in the account table and arrive in calls, from Fake as 0 to Google as 7.
/// Reordering the members would give stored accounts another type.
/// </summary>
internal enum AccountType
{
    Fake,
    Device,
    GooglePlayGames,
    AppleGameCenter,
    Facebook,
    Vk,
    Apple,
    Google,
}

/// <summary>Signing in, and linking further accounts to a user.</summary>
internal sealed class AccountCalls(Secrets secrets, ServerOptions options, Acquaintances acquaintances, DevNetwork? network)
{
    private const int NewUserButtons = 50;

    private enum Result
    {
        Ok,
        Refused,
        NotFound,
        AlreadyRegistered,
    }

    private enum LoginResult
    {
        Ok,
        NotFound,
        WrongPassword,
    }

    public void AddTo(CallTable calls)
    {
        // Shared by the three calls whose handlers don't read call.UserId, because the caller is
        // only about to become known.
        const CallKind signIn = CallKind.Write | CallKind.Free | CallKind.Unsigned;
        calls.Add("auth/register", signIn, Register);
        calls.Add("auth/authenticate", signIn, Authenticate);
        calls.Add("auth/login", signIn, Login);
        calls.Add("auth/attach", CallKind.Write, Attach);
        calls.Add("auth/detach", CallKind.Write, Detach);
        calls.Add("auth/replace", CallKind.Write, Replace);
        // True only if the caller proves the account and it is linked to himself. The unlinking is
        // done by Detach.
        calls.Add("auth/revoke", CallKind.Read, call => IsProven(call) && Owner(call) == call.UserId);
    }

    private object Register(Call call)
    {
        CheckVersion(call);
        if (!IsProven(call))
            return Failure(Result.Refused);
        // An owner of 0 means that no user has this account. Registering it twice would otherwise
        // create a second user and take the account from the first.
        if (Owner(call) != 0)
            return Failure(Result.AlreadyRegistered);
        var user = Users.Add(call.Db, name: null, Country(), NewUserButtons, call.Now);
        Link(call, user);
        return Welcome(call, user);
    }

    private object Authenticate(Call call)
    {
        CheckVersion(call);
        if (!IsProven(call))
            return Failure(Result.Refused);
        // Keeps the owner in user and tests it against 0 in one step.
        return Owner(call) is var user and not 0 ? Welcome(call, user) : Failure(Result.NotFound);
    }

    private object Login(Call call)
    {
        CheckVersion(call);
        var password = call.Text("password");
        // The field is called userId, but it is compared with the login column, not with the id.
        // No match gives 0.
        var user = call.Db.Value<long>("SELECT id FROM user WHERE login = ?1", call.Id("userId"));
        if (user == 0)
            return new { resultCode = LoginResult.NotFound };
        // The expected password is obtained from Secrets by user id, the same way as Credentials
        // does when it sends it to the client.
        if (!Secrets.Same(secrets.Password(user), password))
            return new { resultCode = LoginResult.WrongPassword };
        SetRole(call, user);
        return new
        {
            resultCode = LoginResult.Ok,
            token = Tokens.Issue(call.Db, user, call.Now),
            authUser = Credentials(call, user),
            accountTypes = Kinds(call, user),
        };
    }

    private object Attach(Call call)
    {
        if (!IsProven(call))
            return Failure(Result.Refused);
        var owner = Owner(call);
        // An account that is free or already the caller's is linked. For caller 7, an owner of 0
        // or 7 goes on to Link, while 9 is answered with AlreadyRegistered and oldUserId "9", and
        // nothing is linked. Replace is the call that takes over such an account.
        if (owner != 0 && owner != call.UserId)
        {
            acquaintances.Introduce(call.UserId, owner, call.Now);
            return new { resultCode = Result.AlreadyRegistered, oldUserId = owner.ToString(CultureInfo.InvariantCulture) };
        }
        Link(call, call.UserId);
        return new { resultCode = Result.Ok };
    }

    /// <summary>Refuses to unlink a user's last account: without one he could never sign in again.</summary>
    private static object Detach(Call call)
    {
        var kind = Kind(call);
        var linked = Kinds(call, call.UserId);
        // An earlier call has unlinked this account already. Its answer may have been lost, so report success again.
        if (!linked.Contains((long)kind))
            return true;
        // The count is tested first, so the last account never reaches the DELETE. With types 1
        // and 4 linked, detaching 4 deletes a row and gives true; detaching 1 after that finds a
        // count of 1 and gives false.
        return linked.Count > 1 && call.Db.Change("DELETE FROM account WHERE user_id = ?1 AND type = ?2", call.UserId, kind) > 0;
    }

    private object Replace(Call call)
    {
        if (!IsProven(call))
            return Failure(Result.Refused);
        // Replace only moves an account that some user already has. A free one is refused here and
        // has to go through Attach or Register.
        if (Owner(call) == 0)
            return Failure(Result.NotFound);
        Link(call, call.UserId);
        return Welcome(call, call.UserId);
    }

    /// <summary>This server can't ask outside providers about their accounts. It knows only devices and the people of its imitated network.</summary>
    private bool IsProven(Call call)
    {
        var id = call.Id("accountId");
        // Types without an arm are refused, and so is Facebook when there is no imitated network.
        // Fake accounts depend on the server's option alone, whatever their id.
        return Kind(call) switch
        {
            AccountType.Device => secrets.ProvesDevice(id, call.Text("deviceToken")),
            AccountType.Facebook when network != null => network.Proves(id, call.Text("token"), call.Now),
            AccountType.Fake => options.DevAccounts,
            _ => false,
        };
    }

    /// <summary>
    /// The upper bound names the last member, so a type added after Google stays out of range until
    /// the bound is moved.
    /// </summary>
    private static AccountType Kind(Call call) => (AccountType)call.Int("accountType", 0, (int)AccountType.Google);

    private static long Owner(Call call) =>
        call.Db.Value<long>("SELECT user_id FROM account WHERE type = ?1 AND account_id = ?2", Kind(call), call.Id("accountId"));

    private static void Link(Call call, long user)
    {
        // Leaves a user at most one account of each type: if user 5 has device A and links device
        // B, A's row goes first. The second statement then writes B's row, replacing one that
        // clashes with it.
        call.Db.Change("DELETE FROM account WHERE user_id = ?1 AND type = ?2", user, Kind(call));
        call.Db.Change("INSERT OR REPLACE INTO account VALUES (?1, ?2, ?3)", Kind(call), call.Id("accountId"), user);
    }

    private static List<long> Kinds(Call call, long user) =>
        call.Db.List("SELECT type FROM account WHERE user_id = ?1 ORDER BY type", row => row.GetInt64(0), user);

    private object Welcome(Call call, long user)
    {
        SetRole(call, user);
        return new
        {
            resultCode = Result.Ok,
            authUser = Credentials(call, user),
            accountTypes = Kinds(call, user),
            tokenInfo = Tokens.Issue(call.Db, user, call.Now),
        };
    }

    private object Credentials(Call call, long user) => new
    {
        id = user.ToString(CultureInfo.InvariantCulture),
        login = call.Db.Value<string>("SELECT login FROM user WHERE id = ?1", user),
        password = secrets.Password(user),
    };

    /// <summary>
    /// Follows the server's option at each sign-in: everyone gets the admin role while it is on and
    /// goes back to 0 while it is off. The last condition spares a write when the role is already
    /// right.
    /// </summary>
    private void SetRole(Call call, long user) =>
        call.Db.Change("UPDATE user SET role = ?2 WHERE id = ?1 AND role <> ?2", user, options.Admin ? ConsoleCalls.AdminRole : 0);

    private void CheckVersion(Call call) => Versions.Check(call, options.MinVersion);

    private static object Failure(Result result) => new { resultCode = result };

    private static string Country()
    {
        // "IV" stands for no country: the system has no region set.
        var region = RegionInfo.CurrentRegion.TwoLetterISORegionName;
        // This is the region of the server's own system, not the player's. Only two capital
        // letters pass: "DE" is kept, while a numeric region such as "001" becomes an empty
        // string.
        return region.Length == 2 && region != "IV" && region.All(char.IsAsciiLetterUpper) ? region : "";
    }
}
