namespace WebApi.Filter;

public abstract class BaseSignFilter : IApiRequestFilter
{
    private const string Header = "tsign";

    // The server sorts the same way. The comparison must not depend on the device's language.
    private static readonly Comparer<string> _byName = Comparer<string>.Create((a, b) =>
        StringComparer.OrdinalIgnoreCase.Compare(a, b) is var order and not 0 ? order : StringComparer.Ordinal.Compare(b, a));

    public abstract void Run(ApiRequest request);

    /// <summary>Signs the fields as they are sent.</summary>
    protected static void SignRequest(ApiRequest request, string secret)
    {
        var fields = request.PrepareParameters().OrderBy(field => field.Key, _byName).Select(field => $"{field.Key}={field.Value}");
        request.AddHeader(Header, HashUtils.MakeMd5(string.Concat(fields) + secret));
    }
}
