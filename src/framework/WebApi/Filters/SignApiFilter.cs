namespace WebApi.Filter;

/// <summary>Signs each call, unless the call ignores protection. The server holds the same key.</summary>
public sealed class SignApiFilter : BaseSignFilter
{
    private readonly string _secret;

    public SignApiFilter(string? secret) => _secret = string.IsNullOrEmpty(secret)
        ? throw new ArgumentException("Request protection is on, but the configuration holds no signing key", nameof(secret))
        : secret;

    public override void Run(ApiRequest request)
    {
        if (!request.IgnoreProtection) SignRequest(request, _secret);
    }
}
