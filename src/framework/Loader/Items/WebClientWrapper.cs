namespace ZelkCommons.Loader.Item;

/// <summary>One download into a stream. Its events come on threads of its own; after disposal there are none.</summary>
internal sealed class WebClientWrapper(int timeoutMillis) : IDisposable
{
    private readonly HttpClient _client = Web.Client;
    private readonly CancellationTokenSource _cancel = new();

    /// <summary>Tells how many bytes have been received, and how many are expected if the server says so.</summary>
    public event Action<long, long?>? ProgressChanged;

    /// <summary>Raised at the end, with the error if the download failed.</summary>
    public event Action<Exception?>? Completed;

    public void DownloadAsync(string url, Stream target) => Task.Run(async () =>
    {
        Exception? failure = null;
        try
        {
            await Download(url, target);
        }
        catch (Exception error)
        {
            failure = error;
        }
        if (!_cancel.IsCancellationRequested) Completed?.Invoke(failure);
    });

    public void Dispose() => _cancel.Cancel();

    private async Task Download(string url, Stream target)
    {
        await using var _ = target;
        using var silence = CancellationTokenSource.CreateLinkedTokenSource(_cancel.Token);
        try
        {
            silence.CancelAfter(timeoutMillis);
            using var answer = await _client.GetAsync(url, HttpCompletionOption.ResponseHeadersRead, silence.Token);
            answer.EnsureSuccessStatusCode();
            await using var source = await answer.Content.ReadAsStreamAsync(silence.Token);
            var buffer = new byte[65536];
            var received = 0L;
            while (await source.ReadAsync(buffer, silence.Token) is var count and > 0)
            {
                silence.CancelAfter(timeoutMillis);
                await target.WriteAsync(buffer.AsMemory(0, count), silence.Token);
                received += count;
                ProgressChanged?.Invoke(received, answer.Content.Headers.ContentLength);
            }
        }
        catch (OperationCanceledException error) when (!_cancel.IsCancellationRequested)
        {
            throw new TimeoutException($"Nothing received for {timeoutMillis} ms", error);
        }
    }
}
