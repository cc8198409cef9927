using System.Net.Http.Headers;
using System.Security.Authentication;
using System.Text;

namespace Engine;

/// <summary>One web request. It ends in a later frame, even if it fails at once.</summary>
public sealed class WebCall : IPending, IDisposable
{
    private readonly HttpRequestMessage _request;
    private readonly CancellationTokenSource _abort = new();
    private Dictionary<string, string> _answerHeaders = [];
    private bool _sent;

    private WebCall(HttpRequestMessage request) => _request = request;

    /// <summary>0 means no time-out.</summary>
    public int TimeoutSeconds { get; set; }

    public bool Done { get; private set; }

    /// <summary>
    /// There was no answer: no connection, an unknown server name, a time-out or an abort. An answer with an error status
    /// doesn't count as this.
    /// </summary>
    public bool TransportFailed { get; private set; }
    public int Status { get; private set; }
    public string Error { get; private set; } = "";
    public byte[] Bytes { get; private set; } = [];
    public string Text => Encoding.UTF8.GetString(Bytes);

    public static WebCall Get(string url) => new(Request(HttpMethod.Get, url));

    /// <summary>The fields go out as a form in the given order.</summary>
    public static WebCall Post(string url, IEnumerable<KeyValuePair<string, string>> form)
    {
        var body = string.Join('&', form.Select(field => $"{Uri.EscapeDataString(field.Key)}={Uri.EscapeDataString(field.Value)}"));
        var content = new ByteArrayContent(Encoding.UTF8.GetBytes(body));
        content.Headers.ContentType = new MediaTypeHeaderValue("application/x-www-form-urlencoded");
        return new WebCall(Request(HttpMethod.Post, url, content));
    }

    public void Header(string name, string value)
    {
        _request.Headers.Remove(name);
        _request.Headers.TryAddWithoutValidation(name, value);
    }

    public string AnswerHeader(string name) => _answerHeaders.GetValueOrDefault(name.ToLowerInvariant(), "");

    public void Send()
    {
        if (_sent) throw new InvalidOperationException("The call was sent already.");
        _sent = true;
        if (TimeoutSeconds > 0) _abort.CancelAfter(TimeSpan.FromSeconds(TimeoutSeconds));
        var client = Web.Client;
        PendingCalls.Add(Task.Run(() => Carry(client)));
    }

    public void Abort() => _abort.Cancel();

    public void Dispose()
    {
        Abort();
        _request.Dispose();
    }

    /// <summary>With an invalid address the call fails only when it is sent, as it would without a connection.</summary>
    private static HttpRequestMessage Request(HttpMethod method, string url, HttpContent? content = null) =>
        new(method, Uri.TryCreate(url, UriKind.Absolute, out var address) ? address : null) { Content = content };

    private async Task Carry(HttpClient client)
    {
        var (status, error, bytes, headers) = (0, "", Array.Empty<byte>(), new Dictionary<string, string>());
        try
        {
            using var answer = await client.SendAsync(_request, HttpCompletionOption.ResponseHeadersRead, _abort.Token).ConfigureAwait(false);
            foreach (var (name, values) in answer.Headers.Concat(answer.Content.Headers))
                headers[name.ToLowerInvariant()] = string.Join(", ", values);
            bytes = await answer.Content.ReadAsByteArrayAsync(_abort.Token).ConfigureAwait(false);
            status = (int)answer.StatusCode;
            if (status >= 400) error = $"HTTP/1.1 {status} {answer.ReasonPhrase}";
        }
        catch (Exception failure)
        {
            (status, bytes, error) = (0, [], Describe(failure));
        }
        MainQueue.Post(() =>
        {
            (Status, Error, Bytes, _answerHeaders) = (status, error, bytes, headers);
            TransportFailed = status == 0;
            Done = true;
        });
    }

    /// <summary>Callers compare these texts to tell the errors apart, so they must not change.</summary>
    private static string Describe(Exception failure) => failure switch
    {
        OperationCanceledException => "Request timeout",
        HttpRequestException { InnerException: AuthenticationException } => "SSL CA certificate error",
        HttpRequestException { HttpRequestError: HttpRequestError.ResponseEnded } => "Received no data in response",
        HttpRequestException { HttpRequestError: HttpRequestError.NameResolutionError } => "Cannot resolve destination host",
        HttpRequestException { HttpRequestError: HttpRequestError.ConnectionError } => "Cannot connect to destination host",
        HttpRequestException or IOException => "Failed to receive data",
        _ => failure.Message,
    };
}
