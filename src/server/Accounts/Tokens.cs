/*
 * Issues session tokens and finds the user behind one. The client gets the random text once and
 * the table keeps its SHA-256, so Owner has to hash what it is sent before it can look for a row.
 */
using System.Security.Cryptography;
using System.Text;

namespace GameServer;

/// <summary>Session tokens. Only their hashes are stored.</summary>
internal static class Tokens
{
    public const int LifetimeSeconds = 86400;

    private const int GraceSeconds = 300;
    private const string Scheme = "Bearer ";

    public static object Issue(Db db, long userId, long now)
    {
        var payload = Secrets.RandomText(32);
        db.Change("INSERT INTO token VALUES (?1, ?2, ?3)", Hash(payload), userId, now + LifetimeSeconds);
        return new { payload, expireTimeSec = LifetimeSeconds };
    }

    public static long Owner(Db db, string? authorization, long now)
    {
        if (authorization == null || !authorization.StartsWith(Scheme, StringComparison.Ordinal))
            throw new Refusal(ErrorCode.TokenUnknown, "sign in first");
        var (user, expires) = db.Find("SELECT user_id, expires FROM token WHERE hash = ?1",
            row => (row.GetInt64(0), row.GetInt64(1)), Hash(authorization[Scheme.Length..]));
        // User 0 is what the lookup leaves when no row has this hash.
        if (user == 0)
            throw new Refusal(ErrorCode.TokenUnknown, "sign in again");
        // A token issued at 1000 expires at 87400 and is still accepted up to and including 87700.
        return now <= expires + GraceSeconds ? user : throw new Refusal(ErrorCode.TokenExpired, "the session has ended");
    }

    private static byte[] Hash(string payload) => SHA256.HashData(Encoding.UTF8.GetBytes(payload));
}
