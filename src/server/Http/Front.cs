/*
 * Turns each HTTP request into one answer. Answer checks where the request comes from, offers it
 * to ShowPage and, if no page matches, passes it to MakeCall, which finds the route, reads the
 * form, identifies the user and checks the signature before Run executes the handler against the
 * store. A step ends the request by throwing, and Answer turns the exception into a JSON error.
 * The Visit travels along and is filled on the way, so the log line names path and user even when
 * a later step throws.
 */
using System.Diagnostics;
using System.Text;
using Microsoft.AspNetCore.Http;

namespace GameServer;

/// <summary>Takes every request, refuses callers other than the game, and answers in the form that the game understands, errors included.</summary>
internal sealed class Front(CallTable calls, Store store, Pages pages, Signatures? signatures, ServerLog log, TimeProvider clock)
{
    /// <summary>
    /// One day. For this long a resent Once call gets its kept answer: with now at 200000, rows
    /// created after 113600 still count.
    /// </summary>
    private const int KeptCallsSeconds = 86400;

    public async Task Answer(HttpContext http)
    {
        var started = Stopwatch.GetTimestamp();
        var visit = new Visit();
        var (status, code) = (200, 0);
        byte[] body;
        http.Response.ContentType = "application/json";
        try
        {
            RefuseStrangers(http);
            var asked = http.Request.Path.Value!.TrimStart('/');
            body = ShowPage(http, asked, visit) ?? await MakeCall(http, asked, visit);
        }
        catch (OperationCanceledException) when (http.RequestAborted.IsCancellationRequested)
        {
            // The client has gone, so there is nobody to answer, and nothing is logged.
            return;
        }
        catch (Exception e)
        {
            if (e is not Refusal refusal)
            {
                log.Crash(visit.Path, e);
                refusal = new Refusal(ErrorCode.Internal, "the server failed; nothing was changed");
            }
            (status, code) = (refusal.Status, (int)refusal.Code);
            body = Json.Bytes(new { c = code, m = refusal.Message });
        }
        // Logged before sending, so the entry exists even if the connection drops while the body
        // is written.
        log.Call(visit.Path, visit.User, status, code, Stopwatch.GetElapsedTime(started));
        http.Response.StatusCode = status;
        http.Response.ContentLength = body.Length;
        await http.Response.Body.WriteAsync(body);
    }

    private long Now => clock.GetUtcNow().ToUnixTimeSeconds();

    /// <summary>Web pages are refused: one that is open in a browser on this machine can reach the port, too.</summary>
    private static void RefuseStrangers(HttpContext http)
    {
        var host = http.Request.Host;
        // A Host without a port means 80: localhost:8080 passes only on local port 8080, and plain
        // localhost only on port 80.
        var isOurs = host.Host is "127.0.0.1" or "localhost" && (host.Port ?? 80) == http.Connection.LocalPort;
        if (!isOurs || http.Request.Headers.ContainsKey("Origin"))
            throw new Refusal(ErrorCode.NotAllowed, "only the game may call");
    }

    /// <summary>
    /// Null sends the request on to MakeCall, which answers UnknownPath to anything but a POST.
    /// </summary>
    private byte[]? ShowPage(HttpContext http, string asked, Visit visit)
    {
        if (!HttpMethods.IsGet(http.Request.Method)
            || pages.Find(asked, $"http://127.0.0.1:{http.Connection.LocalPort}", http.Request.Headers.AcceptLanguage.ToString()) is not { } page)
            return null;
        visit.Path = asked;
        http.Response.ContentType = page.ContentType;
        http.Response.Headers.CacheControl = "no-store";
        return Encoding.UTF8.GetBytes(page.Text);
    }

    private async Task<byte[]> MakeCall(HttpContext http, string asked, Visit visit)
    {
        var route = HttpMethods.IsPost(http.Request.Method) ? calls.Find(asked) : null;
        if (route == null)
            throw new Refusal(ErrorCode.UnknownPath, "there is no such call");
        visit.Path = route.Path;
        var form = await Forms.Read(http);
        if (!route.Is(CallKind.Free))
            visit.User = store.Read(db => Tokens.Owner(db, http.Request.Headers.Authorization, Now));
        // Comes after the token check, because Check uses up the ruid: a call that fails earlier
        // can be sent again with the same one.
        if (!route.Is(CallKind.Unsigned))
            signatures?.Check(form, http.Request.Headers["tsign"]);
        return await Run(route, visit.User, form, http.Request.Headers["X-Call-Id"].ToString());
    }

    private async Task<byte[]> Run(CallRoute route, long user, IFormCollection form, string callId)
    {
        var now = Now;
        if (!route.Is(CallKind.Write))
            return store.Read(db => Json.Bytes(route.Run(new Call(db, user, now, form))));
        if (callId.Length > Call.IdLength)
            throw Call.Bad("X-Call-Id", "is too long");
        return await store.Write(db =>
        {
            if (!route.Is(CallKind.Once) || callId.Length == 0)
                return Json.Bytes(route.Run(new Call(db, user, now, form)));
            var (path, known) = db.Find("SELECT path, answer FROM call WHERE user_id = ?1 AND call_id = ?2 AND created > ?3",
                row => (row.GetString(0), row.GetFieldValue<byte[]>(1)), user, callId, now - KeptCallsSeconds);
            if (path != null)
                return path == route.Path ? known! : throw Call.Bad("X-Call-Id", "belongs to another call");
            // If the handler throws, the insert below is skipped, so refusals aren't kept and a
            // resent call runs again.
            var answer = Json.Bytes(route.Run(new Call(db, user, now, form)));
            // OR REPLACE lets a row that is too old for the search above give way if it holds the
            // same key.
            db.Change("INSERT OR REPLACE INTO call VALUES (?1, ?2, ?3, ?4, ?5)", user, callId, route.Path, answer, now);
            return answer;
        });
    }

    /// <summary>What the log says about a request, whether it succeeds or fails.</summary>
    private sealed class Visit
    {
        /// <summary>Only known paths reach the log.</summary>
        public string Path { get; set; } = "?";
        public long User { get; set; }
    }
}
