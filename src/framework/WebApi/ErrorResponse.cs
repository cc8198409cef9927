using Newtonsoft.Json;

namespace WebApi;

/// <summary>What the server says went wrong.</summary>
public sealed class ErrorResponse
{
    [JsonProperty("c")] public int Code { get; set; }

    /// <summary>The server's text, or the whole body of an answer that isn't JSON.</summary>
    [JsonProperty("m")] public string? Message { get; set; }

    /// <summary>False for a failure outside the API, such as a proxy's or a crash page.</summary>
    [JsonIgnore] public bool FromApi => Code > 0;
}

public static class ErrorCodes
{
    public const int EXPIRED_TOKEN = 3;
    public const int INVALID_TOKEN = 10;
    public const int DUPLICATE = 11;

    private const int Refused = 2;

    /// <summary>Refusals, expired tokens and duplicates belong to normal play, and aren't logged as errors.</summary>
    public static bool IsErrorLoggable(int code) => code is not (Refused or EXPIRED_TOKEN or INVALID_TOKEN or DUPLICATE);
}
