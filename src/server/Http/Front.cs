using System.Diagnostics;
using System.Net;
using System.Text;
using System.Text.Json;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;

namespace GameServer;

/// <summary>Takes every request, lets only the game in, and answers always in the form that the game understands.</summary>
internal sealed class Front(CallTable calls, Store store, Pages pages, Signatures? signatures, ServerLog log, TimeProvider clock)
{
    /// <summary>What is read and dropped of a body that is too large, so that its sender gets to see the answer.</summary>
    public const long DrainedBody = 64 << 20;

    private const long LargestBody = 6 << 20;
    private const int KeptCallsSeconds = 86400;

    private static readonly FormOptions Limits = new() { ValueCountLimit = 64, KeyLengthLimit = Call.IdLength, ValueLengthLimit = 4 << 20 };

    public async Task Answer(HttpContext http)
    {
        var started = Stopwatch.GetTimestamp();
        // Only known paths reach the log.
        var path = "?";
        var user = 0L;
        var status = 200;
        var code = 0;
        byte[] body;
        http.Response.ContentType = "application/json";
        try
        {
            RefuseStrangers(http);
            var asked = http.Request.Path.Value!.TrimStart('/');
            if (HttpMethods.IsGet(http.Request.Method) && pages.Find(asked, $"http://127.0.0.1:{http.Connection.LocalPort}") is { } page)
            {
                path = asked;
                http.Response.ContentType = page.ContentType;
                http.Response.Headers.CacheControl = "no-store";
                body = Encoding.UTF8.GetBytes(page.Text);
            }
            else
            {
                var route = HttpMethods.IsPost(http.Request.Method) ? calls.Find(asked) : null;
                if (route == null)
                    throw new Refusal(ErrorCode.UnknownPath, "there is no such call");
                path = route.Path;
                var form = await ReadForm(http);
                if (!route.Is(CallKind.Free))
                    user = store.Read(db => Tokens.Owner(db, http.Request.Headers.Authorization, Now));
                if (!route.Is(CallKind.Unsigned))
                    signatures?.Check(form, http.Request.Headers["tsign"]);
                body = await Run(route, user, form, http.Request.Headers["X-Call-Id"].ToString());
            }
        }
        catch (OperationCanceledException) when (http.RequestAborted.IsCancellationRequested)
        {
            return;
        }
        catch (Exception e)
        {
            var refusal = e as Refusal ?? Translate(e);
            if (refusal.Code == ErrorCode.Internal)
                log.Crash(path, e);
            (status, code) = (refusal.Status, (int)refusal.Code);
            body = Json.Bytes(new { c = code, m = refusal.Message });
        }
        log.Call(path, user, status, code, Stopwatch.GetElapsedTime(started));
        http.Response.StatusCode = status;
        http.Response.ContentLength = body.Length;
        await http.Response.Body.WriteAsync(body);
    }

    private long Now => clock.GetUtcNow().ToUnixTimeSeconds();

    /// <summary>A page in a browser on this machine can reach the port too.</summary>
    private static void RefuseStrangers(HttpContext http)
    {
        var host = http.Request.Host;
        if (http.Request.Headers.ContainsKey("Origin") || host.Host is not ("127.0.0.1" or "localhost") || (host.Port ?? 80) != http.Connection.LocalPort)
            throw new Refusal(ErrorCode.NotAllowed, "only the game may call");
    }

    private static async Task<IFormCollection> ReadForm(HttpContext http)
    {
        var request = http.Request;
        if (request.ContentLength > LargestBody)
            throw new Refusal(ErrorCode.TooLarge, "the call is too large");
        http.Features.GetRequiredFeature<IHttpMaxRequestBodySizeFeature>().MaxRequestBodySize = LargestBody;
        if (request.ContentLength is null or 0 && request.ContentType == null)
            return FormCollection.Empty;
        if (!request.HasFormContentType || request.ContentType!.StartsWith("multipart", StringComparison.OrdinalIgnoreCase))
            throw new Refusal(ErrorCode.BadField, "the body is no form");
        return await request.ReadFormAsync(Limits, http.RequestAborted);
    }

    private async Task<byte[]> Run(CallRoute route, long user, IFormCollection form, string callId)
    {
        var now = Now;
        if (!route.Is(CallKind.Write))
            return store.Read(db => Json.Bytes(route.Run(new Call(db, user, now, form))));
        if (callId.Length > Call.IdLength)
            throw Call.Bad("X-Call-Id", "is too long");
        var once = route.Is(CallKind.Once) && callId.Length > 0;
        return await store.Write(db =>
        {
            if (once && db.Find("SELECT path, answer FROM call WHERE user_id = ?1 AND call_id = ?2 AND created > ?3",
                    row => (Path: row.GetString(0), Answer: row.GetFieldValue<byte[]>(1)), user, callId, now - KeptCallsSeconds) is { Path: not null } known)
                return known.Path == route.Path ? known.Answer : throw Call.Bad("X-Call-Id", "belongs to another call");
            var answer = Json.Bytes(route.Run(new Call(db, user, now, form)));
            if (once)
                db.Change("INSERT OR REPLACE INTO call VALUES (?1, ?2, ?3, ?4, ?5)", user, callId, route.Path, answer, now);
            return answer;
        });
    }

    private static Refusal Translate(Exception e) => e switch
    {
        BadHttpRequestException { StatusCode: (int)HttpStatusCode.RequestEntityTooLarge } => new Refusal(ErrorCode.TooLarge, "the call is too large"),
        // The form reader's word for each of its limits.
        InvalidDataException => new Refusal(ErrorCode.TooLarge, "a field is too large, or there are too many"),
        BadHttpRequestException or IOException or JsonException => new Refusal(ErrorCode.BadField, "the body can't be read"),
        _ => new Refusal(ErrorCode.Internal, "the server failed; nothing was changed"),
    };
}
