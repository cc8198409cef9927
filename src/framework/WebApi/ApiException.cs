namespace WebApi;

public sealed class ApiException : Exception
{
    public ApiException(string message) : base(message)
    {
    }

    public ApiException(string message, bool fromNetwork) : base(message) => FromNetwork = fromNetwork;

    public ApiException(ErrorResponse response, int statusCode) : base(FormatMessage(response, statusCode))
    {
        Response = response;
        StatusCode = statusCode;
    }

    /// <summary>Present when the server answered with an error.</summary>
    public ErrorResponse? Response { get; }
    public int StatusCode { get; }

    /// <summary>Whether no answer came, or a repeated call never got a result.</summary>
    public bool FromNetwork { get; }

    /// <summary>The call was not sent, since the client holds no token.</summary>
    public bool NotAuthorized { get; set; }

    private static string FormatMessage(ErrorResponse response, int statusCode) =>
        $"status: {statusCode}, code: {response.Code}, message: {response.Message}";
}
