using Newtonsoft.Json;

namespace WebApi;

/// <summary>What the server says went wrong.</summary>
public sealed class ErrorResponse
{
    [JsonProperty("c")] public int Code { get; set; }

    /// <summary>The server's text, or the whole body of an answer that is no JSON.</summary>
    [JsonProperty("m")] public string? Message { get; set; }

    /// <summary>False for a failure outside the API, such as a proxy's or a crash page.</summary>
    [JsonIgnore] public bool FromApi => Code > 0;
}
