using System.Globalization;

namespace GameServer;

/// <summary>
/// Imitates a social network, so that linking accounts can be tried without a real one. Some of its people play this game already.
/// Anybody may sign in as any of them.
/// </summary>
internal sealed class DevNetwork(GameData data, Secrets secrets)
{
    private const int TokenSeconds = 60 * 86400;
    private const int Normal = 2;

    /// <summary>All are friends of each other, except for the lonely one.</summary>
    private static readonly Person[] _people =
    [
        new("1001", "Nora", "Field", "female", new Player("Nora", "GB", 740, Days: 2, Seconds: 1310)),
        new("1002", "Tomas", "Reed", "male", new Player("Tomas", "CZ", 95, Days: 4, Seconds: 1725)),
        new("1003", "Ilya", "Frost", "male", new Player("Илья", "KZ", 310, Days: 3, Seconds: 1490)),
        new("1004", "Lena", "Moor", "female", new Player(null, "FI", 120, Days: 0, Seconds: 0)),
        new("1005", "Vera", "Stone", "female"),
        new("1006", "Maximilian", "Hillington", "male", Lonely: true),
    ];

    private sealed record Person(string Id, string FirstName, string LastName, string Gender, Player? Player = null, bool Lonely = false);

    /// <summary>What a person has reached in this game. With 0 days he has not escaped from the house yet.</summary>
    private sealed record Player(string? Name, string Country, int Buttons, int Days, int Seconds);

    public void AddTo(CallTable calls)
    {
        const CallKind open = CallKind.Read | CallKind.Free | CallKind.Unsigned;
        calls.Add("network/people", open, _ => _people.Select(person => new { id = person.Id, name = $"{person.FirstName} {person.LastName}" }));
        calls.Add("network/login", open, call => Issue(Find(call.Id("personId")), call.Now));
        calls.Add("network/refresh", open, call => Issue(Owner(call), call.Now));
        calls.Add("network/me", open, call => Describe(Owner(call)));
        calls.Add("network/friends", open, call => new { data = Friends(call, Owner(call)).Select(Describe) });
    }

    /// <summary>Whether the token was given to this person and has not expired.</summary>
    public bool Proves(string personId, string token, long now) => OwnerId(token, now) == personId;

    /// <summary>Makes users for the people who play this game. Only once, so that a tester's changes to these users last.</summary>
    public bool Settle(Db db, long now)
    {
        if (db.Change("INSERT OR IGNORE INTO meta VALUES ('devNetwork', '1')") == 0)
            return false;
        foreach (var person in _people)
        {
            if (person.Player is not { } player)
                continue;
            var user = Users.Add(db, player.Name, player.Country, player.Buttons, now);
            db.Change("INSERT INTO account VALUES (?1, ?2, ?3)", AccountType.Facebook, person.Id, user);
            if (player.Days == 0)
                continue;
            var rating = RatingCalls.Score(data.Rating, Normal, player.Seconds, player.Days, 0, []);
            db.Change("INSERT INTO rating VALUES (?1, ?2, ?3, ?4, ?5, 0, '', '', ?6, ?7)",
                user, Normal, rating, player.Days, player.Seconds, player.Country, now);
        }
        return true;
    }

    private static Person Find(string? id) => Array.Find(_people, person => person.Id == id) ?? throw Call.Bad("token", "belongs to nobody");

    private static object Describe(Person person) => new
    {
        id = person.Id,
        first_name = person.FirstName,
        last_name = person.LastName,
        gender = person.Gender,
    };

    /// <summary>The person's friends, but only those who play this game.</summary>
    private static IEnumerable<Person> Friends(Call call, Person me)
    {
        if (me.Lonely)
            return [];
        var playing = call.Db.List("SELECT account_id FROM account WHERE type = ?1", row => row.GetString(0), AccountType.Facebook);
        return _people.Where(person => person != me && !person.Lonely && playing.Contains(person.Id));
    }

    private object Issue(Person person, long now)
    {
        var expires = now + TokenSeconds;
        return new { userId = person.Id, token = $"{person.Id}.{expires}.{Seal(person.Id, expires)}", expires };
    }

    private Person Owner(Call call) => Find(OwnerId(call.Text("token"), call.Now));

    private string? OwnerId(string token, long now) =>
        token.Split('.') is [var id, var end, var seal]
        && long.TryParse(end, NumberStyles.None, CultureInfo.InvariantCulture, out var expires)
        && Secrets.Same(Seal(id, expires), seal) && now < expires
            ? id
            : null;

    private string Seal(string personId, long expires) => secrets.Seal($"network {personId} {expires}");
}
