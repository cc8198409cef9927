namespace WebApi.Filter;

/// <summary>Gives each call an id that it keeps over all resends, so that the server can tell a repeat from a second call.</summary>
public sealed class CallIdFilter : IApiRequestFilter
{
    public const string HEADER = "X-Call-Id";

    public void Run(ApiRequest request)
    {
        if (!request.Headers.ContainsKey(HEADER)) request.AddHeader(HEADER, Guid.NewGuid().ToString());
    }
}
