namespace Noxel.Tests.Game.Start;

/// <summary>Stands between the game and its server. A test can break the connection for some calls.</summary>
public sealed class Outage : DelegatingHandler
{
    public Outage() : base(new SocketsHttpHandler())
    {
    }

    /// <summary>A part of the addresses whose calls fail. Null when all calls work.</summary>
    public string? At { get; set; }

    /// <summary>Those calls don't fail at once, but get no answer until they time out.</summary>
    public bool Silent { get; set; }

    /// <summary>What those calls get in place of the server's answer.</summary>
    public string? Answer { get; set; }

    /// <summary>Changes the server's answers to those calls.</summary>
    public Func<string, string>? Rewritten { get; set; }

    /// <summary>The server gets those calls and does what they say, but its answers never arrive.</summary>
    public bool AnswersLost { get; set; }

    /// <summary>The calls so far.</summary>
    public List<string> Calls { get; } = [];

    protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
    {
        var path = request.RequestUri!.AbsolutePath;
        lock (Calls) Calls.Add(path);
        if (At == null || !path.Contains(At)) return await base.SendAsync(request, cancellationToken);
        if (Rewritten != null)
        {
            using var answer = await base.SendAsync(request, cancellationToken);
            return new HttpResponseMessage { Content = new StringContent(Rewritten(await answer.Content.ReadAsStringAsync(cancellationToken))) };
        }
        if (AnswersLost) (await base.SendAsync(request, cancellationToken)).Dispose();
        if (Answer != null) return new HttpResponseMessage { Content = new StringContent(Answer) };
        if (Silent) await Task.Delay(Timeout.Infinite, cancellationToken);
        throw new HttpRequestException("Nobody is there");
    }
}
