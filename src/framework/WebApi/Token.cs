namespace WebApi;

/// <summary>Proves to the server, with each call, which user the client is signed in as.</summary>
public sealed class Token(string payload, int expireSec)
{
    public const int REFRESH_SEC_DIFF = 60;

    public string Payload { get; } = payload;

    /// <summary>In seconds since 1970.</summary>
    public long ExpiresIn { get; } = NowUnixTime() + expireSec;

    /// <summary>True already in the last minute, so that the token doesn't expire during a call.</summary>
    public bool Expired => ExpiresIn - NowUnixTime() < REFRESH_SEC_DIFF;

    public static long NowUnixTime() => (long)(Clock.UtcNow - DateTime.UnixEpoch).TotalSeconds;
}

/// <summary>Gets a new token from the server, without needing one itself.</summary>
public interface IApiTokenResolver
{
    IPromise<Token> Resolve();
}
