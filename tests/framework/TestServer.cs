/*
 * Runs a small ASP.NET Core server on loopback for tests of HTTP clients. Handle records what
 * arrives as a Request, asks the test's function for an Answer and sends it, late or not at all if
 * the answer says so. It runs on the server's threads, so the list of requests is also the lock
 * that guards it.
 */
using System.Text;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.Logging;

namespace Framework.Tests;

/// <summary>A real HTTP server on this machine, whose answers come from the test.</summary>
public sealed class TestServer : IDisposable
{
    private readonly WebApplication _app;
    private readonly Func<Request, Answer> _answer;
    private readonly List<Request> _requests = [];

    public TestServer(Func<Request, Answer> answer)
    {
        _answer = answer;
        var builder = WebApplication.CreateSlimBuilder();
        builder.Logging.ClearProviders();
        // Port 0 lets the system choose, so the real address is known only after the start, when
        // Url is read.
        builder.WebHost.UseUrls("http://127.0.0.1:0");
        _app = builder.Build();
        _app.Run(Handle);
        // Started on another thread. This one runs the engine: continuations that are posted to it can't run while it waits here.
        Task.Run(() => _app.StartAsync()).Wait();
        Url = _app.Urls.First();
    }

    /// <summary>Without "/" at the end.</summary>
    public string Url { get; }

    public List<Request> Requests
    {
        get
        {
            // Hands out a copy, as requests may still arrive while the test looks at it.
            lock (_requests) return [.. _requests];
        }
    }

    public void Dispose() => Task.Run(async () => await _app.DisposeAsync()).Wait();

    private async Task Handle(HttpContext context)
    {
        var body = await new StreamReader(context.Request.Body, Encoding.UTF8).ReadToEndAsync();
        var headers = context.Request.Headers.ToDictionary(header => header.Key, header => header.Value.ToString(), StringComparer.OrdinalIgnoreCase);
        Answer answer;
        // Numbering, recording and answering are one step, so Index equals the place in the list
        // and the test's function isn't run by two requests at once.
        lock (_requests)
        {
            var request = new Request(context.Request.Path.Value!.TrimStart('/'), body, headers, _requests.Count, Clock.RealTime, context.Request.QueryString.Value!);
            _requests.Add(request);
            answer = _answer(request);
        }
        // Waits outside the lock, so a slow answer doesn't hold up other requests, and stops
        // waiting when the client gives up.
        if (answer.DelayMs > 0) await Task.Delay(answer.DelayMs, context.RequestAborted);
        // Status 0 is the mark of Answer.Cut and isn't sent.
        if (answer.Status == 0)
        {
            context.Abort();
            return;
        }
        context.Response.StatusCode = answer.Status;
        context.Response.ContentType = answer.ContentType;
        context.Response.ContentLength = answer.Bytes.Length;
        await context.Response.Body.WriteAsync(answer.Bytes);
    }

    /// <param name="At">The engine's real time at the arrival.</param>
    public sealed record Request(string Path, string Body, Dictionary<string, string> Headers, int Index, float At, string Query)
    {
        public string? Header(string name) => Headers.GetValueOrDefault(name);
    }

    public sealed record Answer(byte[] Bytes, int Status = 200, string ContentType = "application/json; charset=utf-8", int DelayMs = 0)
    {
        /// <summary>Closes the connection without an answer.</summary>
        public static readonly Answer Cut = new([], 0);

        public Answer(string text, int status = 200, string contentType = "application/json; charset=utf-8", int delayMs = 0)
            : this(Encoding.UTF8.GetBytes(text), status, contentType, delayMs)
        {
        }

        /// <summary>
        /// Lets a test's function return plain JSON text as a successful answer.
        /// </summary>
        public static implicit operator Answer(string json) => new(json);

        public static Answer Error(int code) => new($$"""{"c":{{code}},"m":"refused"}""", 400);
    }
}
